import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { InviteFriendStateService } from './invite-friend-state.service';

it('never gives a customer the code of whoever was logged in before him', async () => {
  const inviteReferralCode = vi
    .fn()
    .mockResolvedValueOnce({ referral_code: 'ANNA', amount_referrals: 3 })
    .mockResolvedValueOnce({ referral_code: 'OLEG', amount_referrals: 0 });
  TestBed.configureTestingModule({
    providers: [InviteFriendStateService, { provide: ApiService, useValue: { inviteReferralCode } }],
  });
  const inviteFriendStateService = TestBed.inject(InviteFriendStateService);
  const destroyRef = TestBed.inject(DestroyRef);
  await inviteFriendStateService.fetchReferralCode(false, destroyRef);
  await inviteFriendStateService.fetchReferralCode(false, destroyRef);
  expect(inviteFriendStateService.$referralCode()).toBe('ANNA');
  TestBed.inject(AuthService).loginChanged$.next();
  await inviteFriendStateService.fetchReferralCode(false, destroyRef);
  expect(inviteFriendStateService.$referralCode()).toBe('OLEG');
});
