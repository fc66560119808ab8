import { Injectable, inject, signal } from '@angular/core';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiService } from '../../core/api/api.service';
import { hasArrived, sendOrFind } from '../../core/api/lost-answer';
import { hasEnded, isRefusal } from '../../core/api/records/api-response-envelope';
import type { BrandRatingRequest } from '../../core/api/records/request-records';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { SettingsService } from '../../core/storage/settings.service';
import { readRatings } from './feedback-list.resolver';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'sentRating';

interface SentRating {
  request: BrandRatingRequest;
  /** How many with these stars and words there were before. Only one more tells that this one has arrived. */
  alikeBefore: number;
  sentAt: number;
}

/** Sends ratings, and remembers one whose answer has not come: it may have arrived all the same, or be on its way. */
@Injectable({ providedIn: 'root' })
export class RatingService {
  private readonly answerCacheService = inject(AnswerCacheService);
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly clockService = inject(ClockService);
  private readonly settingsService = inject(SettingsService);
  private readonly $isOnItsWay = signal(false);
  /** Also true for whoever has closed the form meanwhile and opened it again. */
  readonly $isSending = this.$isOnItsWay.asReadonly();
  private readonly $isFollowing = signal(false);
  /** Before the same is sent again it has to be known what has become of it. */
  readonly $isChecking = this.$isFollowing.asReadonly();

  /** On its way from the tap on, also while its photos still are. Tells whether there was all that it needs. */
  async send(prepare: () => Promise<BrandRatingRequest | null>): Promise<boolean> {
    this.$isOnItsWay.set(true);
    try {
      const request = await prepare();
      if (!request) return false;
      await this.sendOnce(request);
      await this.settingsService.remove(storageKey);
      return true;
    } finally {
      this.$isOnItsWay.set(false);
    }
  }

  /** Tells whether this one, whose answer had not come, is there by now. */
  async hasArrived(request: BrandRatingRequest): Promise<boolean> {
    const last = this.readLast();
    if (!last || !(await this.isThere(last).catch(() => false))) return false;
    await this.settingsService.remove(storageKey);
    return isSame(last.request, request);
  }

  private async sendOnce(request: BrandRatingRequest): Promise<void> {
    const last = this.readLast();
    const isAgain = !!last && isSame(last.request, request);
    if (isAgain && (await this.follow(last))) return;
    const alikeBefore = isAgain ? last.alikeBefore : await this.countAlike(request);
    // Where the backend doesn't tell them, he can write all the same.
    if (alikeBefore === null) return this.post(request);

    const sent = { request, alikeBefore, sentAt: this.clockService.now() };
    await this.note(sent);
    try {
      await sendOrFind(
        () => this.post(request),
        () => this.isThere(sent),
      );
    } catch (failure) {
      if (isRefusal(failure)) await this.settingsService.remove(storageKey);
      // Nothing comes late any more: one look will do.
      else if (hasEnded(failure)) await this.note({ ...sent, sentAt: 0 });
      throw failure;
    }
  }

  private async post(request: BrandRatingRequest): Promise<void> {
    try {
      await this.apiService.sendBrandRating(request);
    } finally {
      // Also after a failure: only its answer may have been lost.
      await this.answerCacheService.remove('get-brand-rating-list');
    }
  }

  /** Gives whether it has arrived, once it can no longer come late. */
  private async follow(last: SentRating): Promise<boolean> {
    this.$isFollowing.set(true);
    try {
      return await hasArrived(
        last.sentAt,
        () => this.clockService.now(),
        () => this.isThere(last),
      );
    } finally {
      this.$isFollowing.set(false);
    }
  }

  private async isThere({ request, alikeBefore }: SentRating): Promise<boolean> {
    return ((await this.countAlike(request)) ?? 0) > alikeBefore;
  }

  /** The list names no ids, and may write the place and the date of an old entry in another way next time. */
  private async countAlike(request: BrandRatingRequest): Promise<number | null> {
    try {
      const { rating_list } = readRatings(await this.apiService.getBrandRatingList(true));
      const text = request.message.trim();
      return rating_list.filter(({ rating, message }) => rating === request.rating && message.trim() === text)
        .length;
    } catch (failure) {
      if (isRefusal(failure)) return null;
      throw failure;
    }
  }

  private async note(sent: SentRating): Promise<void> {
    // He may have logged out while it was on its way.
    if (this.authService.isLogged) await this.settingsService.set(storageKey, JSON.stringify(sent));
  }

  private readLast(): SentRating | null {
    return this.settingsService.getRecord<SentRating>(storageKey);
  }
}

/** Photos are sent ahead: without one of them it is still the same rating. */
const isSame = (one: BrandRatingRequest, other: BrandRatingRequest) =>
  (['salePointId', 'orderId', 'rating', 'message', 'type'] as const).every(
    (name) => one[name] === other[name],
  );
