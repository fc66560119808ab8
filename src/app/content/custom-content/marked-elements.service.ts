import { Injectable, inject } from '@angular/core';
import type { GeoPoint } from '../../core/api/records/sale-point';
import { TextLinksService } from '../../core/navigation/text-links.service';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { CustomContentService } from './custom-content.service';

/** What a text belongs to, and in what the screens that show such texts differ. */
export interface TextPlace {
  /** The text's sale point: where routes and taxis lead. */
  point: Partial<GeoPoint>;
  /** Whose dishes can be ordered there, as the backend writes it: "{12,34}". */
  getBrandIds: () => Promise<string | null | undefined>;
  shopTitle: string;
  menuTitle: string;
  /** Classes that also count on the parent of what was tapped, as of an icon in a button. */
  parentMarks: readonly string[];
  /** Takes the text away before a page of the app opens. */
  leave?: () => Promise<unknown>;
  /** Classes that only this screen knows. */
  ownMarks?: Readonly<Record<string, () => unknown>>;
}

/**
 * Organisations write texts with links, and with elements that do something in the app: their class says what.
 * The screen hands every click on such a text over to this.
 */
@Injectable({ providedIn: 'root' })
export class MarkedElementsService {
  private readonly customContentService = inject(CustomContentService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly platformService = inject(PlatformService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly textLinksService = inject(TextLinksService);
  private isOrdering = false;

  async onClick(event: Event, place: TextPlace): Promise<void> {
    const element = event.target as Element;
    const link = this.textLinksService.take(event);
    const marks = this.readMarks(element, place.parentMarks);
    if (marks.has('order-delivery')) return this.orderHere(place);
    const actions = { ...this.getActions(element, place), ...place.ownMarks };
    const wanted = Object.entries(actions).filter(([mark]) => marks.has(mark));
    for (const [, run] of wanted) run();
    if (link && !wanted.length) await this.textLinksService.open(link, place.leave);
  }

  /** For organisations whose texts know only marks of their own. Of several on one element the first one counts. */
  async onOwnClick(
    event: Event,
    actions: Readonly<Record<string, () => unknown>>,
    leave?: TextPlace['leave'],
  ): Promise<void> {
    const link = this.textLinksService.take(event);
    const { classList } = event.target as Element;
    const wanted = Object.entries(actions).find(([mark]) => classList.contains(mark));
    if (wanted) await wanted[1]();
    else if (link) await this.textLinksService.open(link, leave);
  }

  /** An element without any class is plain text, wherever it stands. */
  private readMarks({ classList, parentElement }: Element, parentMarks: readonly string[]): Set<string> {
    if (!classList.length) return new Set();
    return new Set([...classList, ...parentMarks.filter((mark) => parentElement?.classList.contains(mark))]);
  }

  private getActions(element: Element, { point, menuTitle }: TextPlace): Record<string, () => unknown> {
    const menu = menuAddress(element);
    return {
      booking: () => this.navigationActionService.doAction({ action: MenuAction.SIGNUP, action_param: '' }),
      ...(menu && {
        menu: () =>
          this.navigationActionService.doAction({
            action: MenuAction.URL_INTERNAL,
            action_param: menu,
            title: menuTitle,
          }),
      }),
      route: () => point.latitude && point.longitude && this.openRoute(point.latitude, point.longitude),
      'yandex-taxi': () => this.customContentService.openOrderTaxi(point),
    };
  }

  private openRoute(latitude: number, longitude: number): Promise<void> {
    // In a browser, too: on Apple's devices only their own maps open by this address.
    const isApple =
      this.platformService.isIos || /iPhone|iPad|Macintosh/.test(this.globalWindow.navigator.userAgent);
    return this.customContentService.openRoute(isApple, latitude, longitude);
  }

  private async orderHere({ getBrandIds, leave, shopTitle }: TextPlace): Promise<void> {
    // A second tap would close the sheet below as well.
    if (this.isOrdering) return;
    this.isOrdering = true;
    try {
      const brandIds = ((await getBrandIds()) ?? '').replace(/[{}]/g, '').split(',').filter(Boolean);
      const { brandId } = this.orderSalePointStateService;
      const wanted = brandIds.find((id) => id === brandId) ?? brandIds.at(0);
      // The shop takes the brand over with its showcase, and asks before a cart of another one is given up.
      const showCaseId = wanted && this.shopSettingsStateService.getShowCaseIdByBrandId(wanted);
      await leave?.();
      this.navigationActionService.doAction({
        action: MenuAction.SHOP,
        action_param: showCaseId,
        title: shopTitle,
      });
    } finally {
      this.isOrdering = false;
    }
  }
}

/** The third class of a menu's element, or of the button that an icon belongs to. Without one it is a mere link. */
function menuAddress({ classList, parentElement }: Element): string | undefined {
  return [classList[2], parentElement?.classList[2]].find((name) => /^https?:/i.test(name ?? ''));
}
