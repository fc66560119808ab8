import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer, switchMap } from 'rxjs';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrgService } from '../../core/org/org.service';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { StorageService } from '../../core/storage/storage.service';
import { readMoment } from '../../core/texts/backend-date';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CodeType, OrderCode, OrderCodeMap, readOrderCodes } from './order-code';

/** Codes as they were issued: for the customer's account, or for one of his bank cards. */
export interface IssuedCodes {
  readonly map: OrderCodeMap;
  /** The bank card that the till charges with these codes. */
  readonly cardId: string | null;
  /** Until when the till takes all of them, in milliseconds. */
  readonly goodUntil: number;
}

interface OrderCodeState {
  loading: boolean;
  commonCodes: IssuedCodes | null;
  cardCodes: IssuedCodes | null;
}

interface CodeRequest {
  codeType: number;
  destroyRef: DestroyRef;
  cardId?: string | null;
  /** False where the old code stays on the screen until the new one is there. */
  isShowLoading?: boolean;
}

const storageKey = 'codeTemplateHtml';
/** How long a code is trusted that looks expired the moment it comes: the phone's clock may be wrong. */
const FRESH_MS = 60_000;
/** How long a code is trusted that doesn't say how long it lasts: about a visit to the till. */
const VISIT_MS = 5 * 60_000;
/** Time that a code must still have for a scanner to read it. */
const SCAN_MS = 1000;
/** Longest time that a timer can be set for: beyond it, it goes off at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

/** The codes that the customer shows at the till. Ask `dropOldCodes` first: time passes without a sign. */
@Injectable({ providedIn: 'root' })
export class OrderCodeStateService extends ApiSignalStateBase<OrderCodeState> {
  readonly $loading = this.getComputedProp('loading');
  readonly $commonCodes = this.getComputedProp('commonCodes');
  readonly $cardCodes = this.getComputedProp('cardCodes');
  private readonly answerCacheService = inject(AnswerCacheService);
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly authService = inject(AuthService);
  private readonly clockService = inject(ClockService);
  private readonly orgService = inject(OrgService);
  private readonly storageService = inject(StorageService);
  private requests = 0;
  /** The request behind the codes that are there. The answer to an earlier one comes too late. */
  private newest = { commonCodes: 0, cardCodes: 0 };

  constructor() {
    super({ loading: false, commonCodes: null, cardCodes: null });
    // Another customer may hold the phone now, and his purchases are not for the last one's account.
    this.authService.loginChanged$.pipe(takeUntilDestroyed()).subscribe(() => this.forgetCodes());
  }

  /** None is better than one that the cashier tries in vain. */
  dropOldCodes(): void {
    if (this.isOver(this.$commonCodes()?.goodUntil)) this.updateState('commonCodes', null);
    if (this.isOver(this.$cardCodes()?.goodUntil)) this.forgetCardCodes();
  }

  /** For a timer, in milliseconds. It stands still while the app is in the background. */
  timeLeft({ goodUntil }: IssuedCodes): number {
    return Math.min(goodUntil - this.clockService.now(), LONGEST_TIMER_MS);
  }

  /** The codes on the device that the till still takes. */
  async readStoredCodes(): Promise<IssuedCodes | null> {
    const { value } = await this.storageService.get(storageKey);
    return this.draw(
      parseCodes(value).filter((code) => !this.isOver(expiryOf(code))),
      null,
    );
  }

  /** Has the customer's common code at hand before a new one comes, if he has one that is still good. */
  async recallCommonCodes(): Promise<void> {
    this.dropOldCodes();
    if (this.$commonCodes()) return;
    const stored = await this.readStoredCodes();
    // A new one may have been faster.
    if (stored && !this.$commonCodes()) this.updateState('commonCodes', stored);
  }

  /** A fresh code for the next time the network is gone. */
  getNewOfflineOrderCode(destroyRef: DestroyRef): Promise<void> {
    return this.getCodeHtml({
      codeType: Number(this.appSettingsStateService.common_code_type),
      destroyRef,
      isShowLoading: false,
    });
  }

  forgetCardCodes(): void {
    this.updateState('cardCodes', null);
  }

  getCodeHtml({ codeType, destroyRef, cardId, isShowLoading }: CodeRequest): Promise<void> {
    // Whoever has a code on the screen waits for nothing.
    const inBackground = isShowLoading === false;
    const body = cardId ? { card_payment: true, card_id: cardId } : { card_payment: false };
    const kind = cardId ? 'cardCodes' : 'commonCodes';
    const request = ++this.requests;
    const askedAt = this.clockService.now();
    const isLate = () => request < this.newest[kind];
    return this.runObservable({
      source$: defer(() => this.apiService.generateCode(body, true, { inBackground })).pipe(
        switchMap(async (answer) => {
          const { list, order_code } = readOrderCodes(answer);
          // Beside a single code the list is missing or empty.
          const sent = order_code && !list.length ? [{ order_code, type: 0 }] : list;
          // One without a type is of the organisation's usual one.
          const codes = sent.map((code) => ({ ...code, type: code.type || codeType }));
          const issued = await this.draw(codes, cardId || null);
          if (!issued) throw new Error('The answer holds no code that the app can show');
          // A code that charges a card is for now, never for later; and whoever has logged out leaves none.
          if (!cardId && list.length && this.authService.isLogged && !isLate()) {
            void this.storageService.set(storageKey, codes);
          }
          if (!this.isOver(issued.goodUntil)) return issued;
          if (this.answerCacheService.isOld(answer)) throw new Error('The code on the device has run out');
          // No answer takes so long, unless the phone has slept: then the code has really run out.
          const isNew = this.clockService.now() - askedAt < FRESH_MS;
          return isNew ? { ...issued, goodUntil: this.clockService.now() + FRESH_MS } : issued;
        }),
      ),
      next: (issued) => {
        if (isLate()) return;
        this.newest[kind] = request;
        this.updateState(kind, issued);
      },
      destroyRef,
      timeCacheSeconds: 0,
      isShowLoading,
    });
  }

  /** The markup that shows a code; nothing for a type that the app cannot draw. */
  async getCodeHtmlByType(type: number, code: string): Promise<string> {
    if (type === CodeType.NUMBERING) return code;
    // Only who shows a code needs the code to draw it.
    const { drawCode } = await import('./code-pictures');
    return drawCode(type, type === CodeType.QR && this.orgService.isKoppelin ? `zk_${code}` : code);
  }

  private isOver(time = Infinity): boolean {
    return time < this.clockService.now() + SCAN_MS;
  }

  /** Nothing without a code that can be shown. */
  private async draw(codes: readonly OrderCode[], cardId: string | null): Promise<IssuedCodes | null> {
    const entries = codes.map(
      async ({ type, order_code }) => [type, await this.getCodeHtmlByType(type, order_code)] as const,
    );
    const map = Object.fromEntries(await Promise.all(entries));
    const expiry = Math.min(...codes.map(expiryOf).filter(Boolean));
    const goodUntil = isFinite(expiry) ? expiry : this.clockService.now() + VISIT_MS;
    return Object.values(map).some(Boolean) ? { map, cardId, goodUntil } : null;
  }

  private forgetCodes(): void {
    const next = this.requests + 1;
    this.newest = { commonCodes: next, cardCodes: next };
    this.updateState('commonCodes', null);
    this.forgetCardCodes();
    void this.storageService.remove(storageKey);
  }
}

/** Nothing where no code was ever stored, or where it was stored by half. */
function parseCodes(text: unknown): OrderCode[] {
  try {
    const codes: unknown = JSON.parse(String(text));
    return Array.isArray(codes) ? (codes as OrderCode[]).filter(Boolean) : [];
  } catch {
    return [];
  }
}

/** In milliseconds; 0 where the code doesn't tell. */
const expiryOf = ({ expired_at }: OrderCode): number => readMoment(expired_at)?.getTime() ?? 0;
