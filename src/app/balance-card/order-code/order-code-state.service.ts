import { DestroyRef, Injectable, inject } from '@angular/core';
import { defer, switchMap, tap } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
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
  private readonly org = inject(OrgService);
  private readonly storage = inject(StorageService);

  constructor() {
    super({ loading: false, commonCodes: null, cardCodes: null });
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
        tap(({ list }) => {
          // A code that charges a card is for now, never for later; and whoever has logged out leaves none.
          if (list && !cardId && this.auth.isLogged) void this.storage.set(storageKey, list);
        }),
        switchMap(async ({ list, order_code = '' }): Promise<IssuedCodes> => {
          const codes = list ?? [{ order_code, type: codeType }];
          return { map: await this.drawCodes(codes), cardId: cardId || null, expiresAt: firstExpiry(codes) };
        }),
      ),
      next: (issued) => this.updateState(cardId ? 'cardCodes' : 'commonCodes', issued),
      destroyRef,
      timeCacheSeconds: 0,
      isShowLoading,
    });
  }

  async drawCodes(codes: readonly OrderCode[]): Promise<OrderCodeMap> {
    const entries = codes.map(
      async ({ type, order_code }) => [type, await this.getCodeHtmlByType(type, order_code)] as const,
    );
    return Object.fromEntries(await Promise.all(entries));
  }

  /** The markup that shows a code; nothing for a type that the app cannot draw. */
  async getCodeHtmlByType(type: number, code: string): Promise<string> {
    if (type === CodeType.NUMBERING) return code;
    // Only who shows a code needs the code to draw it.
    const { drawCode } = await import('./code-pictures');
    return drawCode(type, type === CodeType.QR && this.org.isKoppelin ? `zk_${code}` : code);
  }
}

function firstExpiry(codes: readonly OrderCode[]): number | null {
  const times = codes.map(({ expired_at }) => Date.parse(expired_at ?? '')).filter((time) => !isNaN(time));
  return times.length ? Math.min(...times) : null;
}
