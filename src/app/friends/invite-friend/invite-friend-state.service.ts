/*
 * Loads the customer's referral code and the number of friends into signals that a page can show.
 * The base class runs the loading; this class hands it the request, the step that stores the
 * result and the test for content already shown. An answer passes through the reader before it
 * reaches the state, and one without a code is dropped from the kept answers on the way.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, number, record, text } from '../../core/api/read';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { CustomerMemoryService } from '../../state/customer-memory/customer-memory.service';

const readReferralCode = record({ referral_code: text, amount_referrals: number });

/**
 * The empty code also means that nothing is shown yet, because the loading tests it for being
 * empty.
 */
export const InviteFriendStateDefaults = {
  loading: false,
  isErrorResponse: false,
  referralCode: '',
  amountReferrals: 0,
};

/** The customer's own code, and how many friends have come with it. */
@Injectable()
export class InviteFriendStateService extends ApiSignalStateBase<typeof InviteFriendStateDefaults> {
  private readonly answerCacheService = inject(AnswerCacheService);
  private readonly apiService = inject(ApiService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $referralCode = this.getComputedProp('referralCode');
  readonly $amountReferrals = this.getComputedProp('amountReferrals');

  constructor() {
    super(InviteFriendStateDefaults);
    // Injecting it is enough to have it created; nothing here calls it.
    inject(CustomerMemoryService);
  }

  async fetchReferralCode(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    return this.loadContent({
      source$: async () => {
        const answer = await this.apiService.inviteReferralCode();
        // The reader gives an object of its own fields, so the raw answer stays at hand for the
        // call that forgets it.
        const referral = readReferralCode(answer);
        // An answer without a code isn't kept: the customer may get one soon, and would not see it for an hour.
        if (!referral.referral_code) void this.answerCacheService.forget(answer);
        return referral;
      },
      next: (referral) => this.handleSuccessFetchReferralCode(referral),
      // A function, so that the code is looked up when the loading asks. The number of friends
      // doesn't count: 0 is a proper value.
      isShown: () => !!this.$referralCode(),
      destroyRef,
      isForceCache,
      cacheId: CacheKey.INVITE_REFERRAL_CODE,
    });
  }

  handleSuccessFetchReferralCode({ referral_code, amount_referrals }: ReadBy<typeof readReferralCode>): void {
    this.updateState('referralCode', referral_code);
    this.updateState('amountReferrals', amount_referrals);
  }
}
