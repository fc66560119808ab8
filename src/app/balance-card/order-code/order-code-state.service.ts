import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom, from, takeUntil } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { NetworkStateService } from '../../core/network/network-state.service';
import { OrgService } from '../../core/org/org.service';
import { StorageService } from '../../core/storage/storage.service';
import { readMoment } from '../../core/texts/backend-date';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CodeType, OrderCode, OrderCodeMap, readOrderCodes } from './order-code';

/** Codes as they were issued together. */
export interface IssuedCodes {
  readonly map: OrderCodeMap;
  /** Until when the till takes all of them, in milliseconds; for ever where they don't tell. */
  goodUntil: number;
}

interface CodeRequest {
  /** Of a code that comes without one. */
  codeType: number;
  /** The bank card that the till is to charge with the code. */
  cardId?: string | null;
  /** The customer has a code before him already. */
  inBackground?: boolean;
}

const storageKey = 'codeTemplateHtml';

/** The codes that the customer shows at the till. */
@Injectable({ providedIn: 'root' })
export class OrderCodeStateService {
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly authService = inject(AuthService);
  private readonly clockService = inject(ClockService);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly orgService = inject(OrgService);
  private readonly storageService = inject(StorageService);
  private readonly $codes = signal<IssuedCodes | null>(null);
  /** The last codes for the customer's account: they charge no card. */
  readonly $commonCodes = this.$codes.asReadonly();
  /** A code shows on the screen, and the cashier may be scanning it. */
  readonly $isOnScreen = signal(false);

  constructor() {
    // With the last customer's code, the next one's purchases would go to the wrong account.
    this.authService.loginChanged$.pipe(takeUntilDestroyed()).subscribe(() => {
      this.$codes.set(null);
      void this.storageService.remove(storageKey);
    });
  }

  /** Brings back the stored codes that are still valid, for the time until new ones come, or without a network. */
  async recallCommonCodes(): Promise<void> {
    const { value } = await this.storageService.get(storageKey);
    const stored = parseCodes(value).filter((code) => this.isGood(endOf(code)));
    const issued = stored.length ? await this.draw(stored) : null;
    this.$codes.update((codes) => (codes && this.isGood(codes.goodUntil) ? codes : issued));
  }

  /** A fresh code for the next time the network is gone. */
  async getNewOfflineOrderCode(): Promise<void> {
    await this.getCodeHtml({ codeType: this.appSettingsStateService.common_code_type, inBackground: true });
  }

  async getCodeHtml({ codeType, cardId, inBackground }: CodeRequest): Promise<IssuedCodes> {
    const body = cardId ? { card_payment: true, card_id: cardId } : { card_payment: false };
    const request = from(this.apiService.generateCode(body, true, { inBackground }));
    // Dropped when the customer logs out before the answer.
    const answer = await firstValueFrom(request.pipe(takeUntil(this.authService.loginChanged$)));
    const { list, order_code } = readOrderCodes(answer);
    // A single code comes beside the list, which is missing or empty then.
    const codes = (order_code && !list.length ? [{ order_code, type: 0 }] : list).map((code) => ({
      ...code,
      // A code without a type is shown in figures, which can be typed in.
      type: code.type || codeType || CodeType.NUMBERING,
    }));
    const issued = await this.draw(codes);
    if (!this.isGood(issued.goodUntil)) {
      // Without a network, this is the last answer again, whose code has expired.
      if (this.networkStateService.status === NetworkStatus.Error) throw new Error('The code has run out');
      // A new code that seems to have expired means that the phone's clock is wrong.
      issued.goodUntil = Infinity;
    }
    const isShown = Object.values(issued.map).some(Boolean);
    // A code that charges a card is never stored.
    if (!cardId) {
      this.$codes.set(isShown ? issued : null);
      void this.storageService.set(storageKey, codes);
    }
    if (!isShown) throw new Error('The answer holds no code that the app can show');
    return issued;
  }

  /** The markup that shows a code; nothing for a type that the app cannot draw. */
  async getCodeHtmlByType(type: number, code: string): Promise<string> {
    if (type === CodeType.NUMBERING) return code;
    // Only who shows a code needs the code to draw it.
    const { drawCode } = await import('./code-pictures');
    return drawCode(type, type === CodeType.QR && this.orgService.isKoppelin ? `zk_${code}` : code);
  }

  private isGood(goodUntil: number): boolean {
    return goodUntil > this.clockService.now();
  }

  private async draw(codes: readonly OrderCode[]): Promise<IssuedCodes> {
    const entries = codes.map(
      async ({ type, order_code }) => [type, await this.getCodeHtmlByType(type, order_code)] as const,
    );
    return {
      map: Object.fromEntries(await Promise.all(entries)),
      goodUntil: Math.min(...codes.map(endOf)),
    };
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

const endOf = ({ expired_at }: OrderCode): number => readMoment(expired_at)?.getTime() ?? Infinity;
