import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer, switchMap } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { OrgService } from '../../core/org/org.service';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { StorageService } from '../../core/storage/storage.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CodeType, OrderCode, OrderCodeMap, OrderCodeResponse } from './order-code';

/** Codes as they were issued: for the customer's account, or for one of his bank cards. */
export interface IssuedCodes {
  readonly map: OrderCodeMap;
  /** The bank card that the till charges with these codes. */
  readonly cardId: string | null;
  /** When the first of them runs out, in milliseconds; null when none says so. */
  readonly expiresAt: number | null;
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

/** The codes that the customer shows at the till. */
@Injectable({ providedIn: 'root' })
export class OrderCodeStateService extends ApiSignalStateBase<OrderCodeState> {
  readonly $loading = this.getComputedProp('loading');
  readonly $commonCodes = this.getComputedProp('commonCodes');
  readonly $cardCodes = this.getComputedProp('cardCodes');
  private readonly api = inject(ApiService);
  private readonly appSettings = inject(AppSettingsStateService);
  private readonly auth = inject(AuthService);
  private readonly clock = inject(ClockService);
  private readonly org = inject(OrgService);
  private readonly storage = inject(StorageService);

  constructor() {
    super({ loading: false, commonCodes: null, cardCodes: null });
    // Another customer may hold the phone now, and his purchases are not for the last one's account.
    this.auth.loginChanged$.pipe(takeUntilDestroyed()).subscribe(() => this.forgetCodes());
  }

  /** The till takes them. Codes that don't say how long they last may be of any age. */
  areValid(codes: IssuedCodes | null): boolean {
    return (codes?.expiresAt ?? 0) > this.clock.now();
  }

  /** The codes on the device that the till still takes. */
  async readStoredCodes(): Promise<IssuedCodes | null> {
    const { value } = await this.storage.get(storageKey);
    const valid = parseCodes(value).filter(
      ({ expired_at }) => Date.parse(expired_at ?? '') > this.clock.now(),
    );
    return valid.length ? this.draw(valid, null) : null;
  }

  /** Has the customer's common code at hand before a new one comes, if he has one that is still good. */
  async recallCommonCodes(): Promise<void> {
    if (this.areValid(this.$commonCodes())) return;
    const stored = await this.readStoredCodes();
    // A new one may have been faster.
    if (stored && !this.areValid(this.$commonCodes())) this.updateState('commonCodes', stored);
  }

  /** A fresh code for the next time the network is gone. */
  getNewOfflineOrderCode(destroyRef: DestroyRef): Promise<void> {
    return this.getCodeHtml({
      codeType: Number(this.appSettings.common_code_type),
      destroyRef,
      isShowLoading: false,
    });
  }

  getCodeHtml({ codeType, destroyRef, cardId, isShowLoading }: CodeRequest): Promise<void> {
    // Whoever has a code on the screen waits for nothing.
    const inBackground = isShowLoading === false;
    const body = cardId ? { card_payment: true, card_id: cardId } : { card_payment: false };
    return this.runObservable({
      source$: defer(() => this.api.generateCode<OrderCodeResponse>(body, true, { inBackground })).pipe(
        switchMap(({ list = [], order_code }) => {
          // Beside a single code the list is missing or empty.
          if (order_code && !list.length) return this.draw([{ order_code, type: codeType }], cardId || null);
          // A code that charges a card is for now, never for later; and whoever has logged out leaves none.
          if (!cardId && this.auth.isLogged) void this.storage.set(storageKey, list);
          return this.draw(list, cardId || null);
        }),
      ),
      next: (issued) => this.updateState(cardId ? 'cardCodes' : 'commonCodes', issued),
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
    return drawCode(type, type === CodeType.QR && this.org.isKoppelin ? `zk_${code}` : code);
  }

  private async draw(codes: readonly OrderCode[], cardId: string | null): Promise<IssuedCodes> {
    const entries = codes.map(
      async ({ type, order_code }) => [type, await this.getCodeHtmlByType(type, order_code)] as const,
    );
    return { map: Object.fromEntries(await Promise.all(entries)), cardId, expiresAt: firstExpiry(codes) };
  }

  private forgetCodes(): void {
    this.updateState('commonCodes', null);
    this.updateState('cardCodes', null);
    void this.storage.remove(storageKey);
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

function firstExpiry(codes: readonly OrderCode[]): number | null {
  const times = codes.map(({ expired_at }) => Date.parse(expired_at ?? '')).filter((time) => !isNaN(time));
  return times.length ? Math.min(...times) : null;
}
