import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import type { DemoOrganization } from '../../../demo-backend/organizations/organization.ts';
import { briefSalePoint } from '../../../demo-backend/organizations/sale-point.ts';
import { OrderChangesService } from '../../app/cart/order-lines/order-changes.service';
import { OrderPlacingService } from '../../app/cart/order-placing/order-placing.service';
import { ApiService } from '../../app/core/api/api.service';
import { apiInterceptors } from '../../app/core/api/interceptors';
import { NavigationService } from '../../app/core/navigation/navigation.service';
import { AlertService } from '../../app/core/overlay/alert.service';
import { PopoverControllerService } from '../../app/core/overlay/popover-controller.service';
import { PreferencesPlugin } from '../../app/core/platform/preferences.plugin';
import { SettingsService } from '../../app/core/storage/settings.service';
import { SharedCustomerService } from '../../app/core/storage/shared-customer.service';
import { AppSettingsStateService } from '../../app/state/app-settings/app-settings-state.service';
import { OrderService } from '../../app/state/order/order.service';
import { CartStorageService } from '../../app/state/shop-cart/cart-storage.service';
import { ShopSettingsStateService } from '../../app/state/shop-settings/shop-settings-state.service';
import { MemoryPreferences } from '../memory-preferences';
import type { ShakyNetwork } from './shaky-network';
import { wait } from './virtual-time';

/** What the app shows over its pages: the sheets by the names of their openers, alerts and popovers. */
export type Screen = Partial<
  Record<keyof NavigationService | keyof AlertService | keyof PopoverControllerService, unknown>
>;

/** A device on which the app is started, killed at any moment, and started again. It has all but a display. */
export class Phone {
  private run = 0;
  private readonly storage: MemoryPreferences;

  constructor(
    private readonly organization: DemoOrganization,
    private readonly network: ShakyNetwork,
    private readonly screen: Screen,
  ) {
    const { id } = organization;
    this.storage = new MemoryPreferences({ [`${id}_token`]: 'phone', [`${id}_isClientBuyerLogin`]: 'true' });
    const countries = [{ id, name: organization.region, countryCode: organization.countryCode }];
    Object.assign(window, { ORGANIZATION_ID: id, ORGANIZATIONS: JSON.stringify(countries) });
  }

  /** Neither the network nor the storage hear any more of the run that ends here. */
  kill(): void {
    this.run++;
  }

  /** As the app's start does it, and with the settings that it gets there. */
  async start(): Promise<void> {
    const run = ++this.run;
    const isOn = () => run === this.run;
    vi.stubGlobal('fetch', this.network.connect(isOn));
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        provideHttpClient(withInterceptors(apiInterceptors)),
        OrderChangesService,
        { provide: PreferencesPlugin, useValue: slowly(this.storage, isOn) },
        { provide: NavigationService, useValue: whileOn(this.screen, isOn) },
        { provide: AlertService, useValue: whileOn(this.screen, isOn) },
        { provide: PopoverControllerService, useValue: whileOn(this.screen, isOn) },
        // The run before would take this one for another tab.
        {
          provide: SharedCustomerService,
          useValue: { endChange: () => undefined, isOvertaken: () => false },
        },
      ],
    });
    await TestBed.inject(ApiService).ready();
    TestBed.inject(AppSettingsStateService).setData(this.organization.appSettings);
    TestBed.inject(ShopSettingsStateService).setSettings({
      ...this.organization.shopSettings,
      sale_points: this.organization.venues.map((venue) => briefSalePoint(venue, Date.now())),
    });
    const orderRestored = TestBed.inject(CartStorageService).init();
    TestBed.inject(OrderService).init();
    await orderRestored;
    // He looks at the app for a minute.
    if (TestBed.inject(SettingsService).get('openOrder'))
      await Promise.race([TestBed.inject(OrderPlacingService).resume(), wait(60_000)]);
  }
}

/** A write that the app does not wait for may come too late. */
function slowly(storage: MemoryPreferences, isOn: () => boolean): PreferencesPlugin {
  const write = async (change: () => Promise<void>) => {
    await wait(2);
    if (isOn()) await change();
  };
  return {
    configure: () => storage.configure(),
    get: (options) => storage.get(options),
    keys: () => storage.keys(),
    set: (options) => write(() => storage.set(options)),
    remove: (options) => write(() => storage.remove(options)),
  };
}

/** All that nobody has described does nothing; what a killed app wants to show, nobody sees. */
function whileOn(screen: Screen, isOn: () => boolean): object {
  return new Proxy(screen, {
    get: (target, name) => {
      const show = target[name as keyof Screen] as ((...details: unknown[]) => unknown) | undefined;
      if (typeof name !== 'string' || name === 'ngOnDestroy') return undefined;
      return async (...details: unknown[]) => {
        if (!isOn()) return new Promise(() => undefined);
        const answer = await show?.(...details);
        return isOn() ? answer : new Promise(() => undefined);
      };
    },
  });
}
