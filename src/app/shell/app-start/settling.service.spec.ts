/*
 * Runs SettlingService.settle once for each way in which the customer's city can be settled, and
 * compares the visible steps in their order. The stubs for the cart and the navigation write into
 * one shared list, while the others stay silent or return just enough for settle to get through.
 * The services for the network state and the order's sale point are not stubbed, so the real ones
 * take part.
 */
import { type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AcceptNotificationsService } from '../../login/accept-notifications/accept-notifications.service';
import { LoginRegistrationUtilsService } from '../../login/login-registration-utils.service';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { VkIdService } from '../../login/vk-id/vk-id.service';
import { RegisteredDeskLogoutService } from '../../order-options/table/registered-desk-logout.service';
import { OfflineStageService } from '../../state/acquiring-cards/offline-stage.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { SettlingService } from './settling.service';

// Each row holds a title, the shop's cities, the city that the backend remembers and the expected
// steps. In the last row '3' is not among '1' and '2', so the choice is cleared first and the
// question follows; in the third, '2' is found and nothing happens.
it.each([
  ['takes the only city', ['1'], null, ['chosen 1']],
  ['asks which of several', ['1', '2'], null, ['asked']],
  ['keeps the last one', ['1', '2'], '2', []],
  ['asks anew when the shop has left it', ['1', '2'], '3', ['chosen null', 'asked']],
])('%s', async (_, cityIds, last, expected) => {
  // Filled by two different stubs, so that the order between clearing the city and asking is
  // checked as well.
  const steps: string[] = [];
  const done = async () => undefined;
  // Takes any object as the value, so a stub needs only the members that this path touches.
  const stub = <Service>(provide: Type<Service>, useValue: object) => ({ provide, useValue });
  TestBed.configureTestingModule({
    providers: [
      stub(AcceptNotificationsService, {}),
      stub(ApiService, {}),
      stub(AuthService, { isLogged: false }),
      stub(CartStore, { setCityId: (id: string | null) => steps.push(`chosen ${id}`) }),
      stub(LoginRegistrationUtilsService, { finishLastLogin: done }),
      stub(MainMenuService, { callApiMainMenu: done, prepareCityId: done }),
      stub(NavigationService, { openCitiesListModal: () => steps.push('asked') }),
      stub(OfflineStageService, {}),
      stub(OrderCodeStateService, {}),
      stub(OrderStateService, { getOrderState$: () => of({ deskNumber: '' }) }),
      stub(RegisteredDeskLogoutService, {}),
      stub(ServerStateService, { get: async () => ({ city_id: last }) }),
      stub(ShopSettingsStateService, {
        // With several cities switched off, settleCity would return before it chooses or asks, and
        // the rows that expect steps would fail.
        $settings: () => ({ cities: cityIds.map((id) => ({ id })), isMultiCitiesEnabled: true }),
        updateOrderTypes: () => undefined,
      }),
      stub(TelegramMiniAppService, { auth: done }),
      stub(VkIdService, { isReturning: false }),
    ],
  });
  await TestBed.inject(SettlingService).settle();
  expect(steps).toEqual(expected);
});
