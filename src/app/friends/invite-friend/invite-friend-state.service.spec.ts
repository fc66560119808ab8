/*
 * Tests when the referral state asks for the code again: after a change of login, and after an
 * answer that had no code. Both tests provide the state themselves, since it belongs to no root
 * injector, and replace the API by a function whose answers they control.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { InviteFriendStateService } from './invite-friend-state.service';

it('never gives a customer the code of whoever was logged in before him', async () => {
  // The answers are used up in order, so the code on show tells how many requests were made.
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
  // With a code already shown, this call must not use up the second answer; otherwise the next
  // line would find OLEG.
  await inviteFriendStateService.fetchReferralCode(false, destroyRef);
  expect(inviteFriendStateService.$referralCode()).toBe('ANNA');
  // The change of login has to empty the state, or the third fetch would again count the old code
  // as shown and ask nobody.
  TestBed.inject(AuthService).loginChanged$.next();
  await inviteFriendStateService.fetchReferralCode(false, destroyRef);
  expect(inviteFriendStateService.$referralCode()).toBe('OLEG');
});

it('asks the backend again after an answer without a code, which the device has kept', async () => {
  const backend = vi.fn<() => Promise<object>>().mockResolvedValue({ referral_code: 'ANNA' });
  // Looks among the kept answers first and asks the backend only when nothing is found there, so
  // ANNA can come through only once the kept answer is gone.
  const inviteReferralCode = async () =>
    (await TestBed.inject(AnswerCacheService).find('referral-code-invite'))?.response ?? backend();
  TestBed.configureTestingModule({
    providers: [
      InviteFriendStateService,
      { provide: ApiService, useValue: { inviteReferralCode } },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
    ],
  });
  const answerCacheService = TestBed.inject(AnswerCacheService);
  answerCacheService.timeToLive = 60;
  // This answer has neither a code nor a number of friends. The first fetch gets it, shows no
  // error and has it forgotten.
  await answerCacheService.store('referral-code-invite', undefined, { success: true });
  const inviteFriendStateService = TestBed.inject(InviteFriendStateService);
  const destroyRef = TestBed.inject(DestroyRef);
  await inviteFriendStateService.fetchReferralCode(false, destroyRef);
  expect(inviteFriendStateService.$isErrorResponse()).toBe(false);
  await inviteFriendStateService.fetchReferralCode(true, destroyRef);
  expect(inviteFriendStateService.$referralCode()).toBe('ANNA');
});
