import { Directive, Signal, computed, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ImageService } from '../core/image/image.service';
import { NavigationService } from '../core/navigation/navigation.service';
import { OrgService } from '../core/org/org.service';
import { AppWidthService } from '../core/platform/app-width.service';
import { GlobalWindowToken } from '../core/start/tokens';
import { cssUrl } from '../core/style/css-url';
import { InlineStyleComponentBase } from '../core/style/inline-style-component.base';
import { StyleStateService } from '../core/style/style-state.service';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import type { MainPageBlock, MainPageData } from '../state/main-page/main-page.records';
import type { CardData } from './card-view';
import type { PaymentCodeOptions } from './order-code/order-code';

interface Size {
  width: number;
  height: number;
}

/** A picture of the brand that is as wide as the card and as high as that makes it. */
export interface FittedPicture extends Size {
  /** Name of the brand's file, when it is not the picture's own. */
  file?: string;
  /** Times that the card's side margin is taken off the app's width. */
  margins?: number;
  /** Part of the card's width that it takes. */
  share?: number;
  /** Stands for a side margin of 0. */
  fallbackMargin?: number;
  /** Pixels of the picture for each pixel on the screen. */
  coefficient?: number;
  /** Proportions after which the picture is asked for, when they are not those of its place. */
  askedSize?: Size;
  /** Shows the whole picture where its place has other proportions, rather than fill the place. */
  contained?: boolean;
}

export interface CardStyle {
  'background-image': string | null;
  height: string;
  width?: string;
  'background-size'?: string;
}

/** Style of a card that reaches the screen's edges, whatever distance the organisation gives its card. */
export const edgeToEdge = `#main-page-block-balance { margin: 0; --card-radius: 0px; --card-edge: var(--space-16); }`;

/** What every loyalty card has: the customer's data, the brand's pictures and the ways that lead on. */
@Directive({ host: { style: 'display: block' } })
export abstract class CardBlockBase extends InlineStyleComponentBase {
  readonly data = input.required({
    // Backends answer null for what they don't know, or leave it out.
    transform: (data: MainPageData): CardData => ({
      ...data,
      name: data.name ?? '',
      phone: data.phone ?? '',
      group: data.group ?? '',
    }),
  });
  readonly block = input.required<MainPageBlock>();
  readonly $inlineCss: Signal<string> = signal('');
  readonly pictures: Readonly<Record<string, FittedPicture>> = {};
  readonly $cardStyle = computed<Record<string, CardStyle>>(() =>
    Object.fromEntries(
      Object.entries(this.pictures).map(([name, picture]) => [name, this.fit(name, picture)]),
    ),
  );

  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly appWidthService = inject(AppWidthService);
  protected readonly imageService = inject(ImageService);
  protected readonly navigationService = inject(NavigationService);
  private readonly orgService = inject(OrgService);
  private readonly globalWindow = inject(GlobalWindowToken);
  protected readonly $style = toSignal(inject(StyleStateService).styleState$, { requireSync: true });

  login(): void {
    void this.navigationService.openLoginModal();
  }

  profile(): void {
    void this.navigationService.profileView();
  }

  orders(): void {
    void this.navigationService.purchaseList();
  }

  showPaymentCode(params?: MainPageBlock['params'], cardPaymentSelected?: boolean): void {
    const options: PaymentCodeOptions = {
      cardPaymentEnabled: params?.balance_card_payment_code,
      commonCodeEnabled: params?.balance_generate_code,
      cardPaymentSelected,
      codeTypeCommon: this.appSettingsStateService.common_code_type,
      codeTypePayment: this.appSettingsStateService.card_payment_code_type,
    };
    if (this.orgService.isKetto || this.orgService.isTulvessa)
      void this.navigationService.openOrderCodeTypePage(options);
    else if (this.orgService.isVaskeline) this.profile();
    else void this.navigationService.openOrderCodeModal(options);
  }

  /** Address of a picture of the brand's own. */
  brandFile({ file, width, height }: Size & { file: string }): string {
    const { BRAND_FILES_URL = 'https://images.brolt.example/brand', ORGANIZATION_ID } = this.globalWindow;
    return `${BRAND_FILES_URL}/${ORGANIZATION_ID}/${file}-${width}x${height}.svg`;
  }

  private fit(name: string, picture: FittedPicture): CardStyle {
    const {
      file = name,
      margins = 1,
      share = 1,
      fallbackMargin = 0,
      coefficient = 2,
      askedSize = picture,
    } = picture;
    const margin = this.$style().blockBalanceHorizontalMargin || fallbackMargin;
    const width = (this.appWidthService.$width() - margins * margin) * share;
    const heightOf = (size: Size) => (size.height * width) / size.width;
    const address = this.imageService.resizeCoverH({
      url: this.brandFile({ ...picture, file }),
      height: heightOf(askedSize),
      coefficient,
    });
    const image = address && cssUrl(address);
    const style = { 'background-image': image, height: `${heightOf(picture)}px` };
    // Behind it the same picture fills the place, so that no bare edge is left.
    const whole = { 'background-image': `${image}, ${image}`, 'background-size': 'contain, cover' };
    return image && picture.contained ? { ...style, ...whole } : style;
  }
}
