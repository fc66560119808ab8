/*
 * Presses the phone's back button on real toolkit overlays and checks what HardwareBackService
 * closes. Before each test the main page is open with the cutlery sheet above it. Overlays come
 * and go asynchronously, so each step waits for the document or a spy to change before the next
 * press.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { NavController } from '@ionic/angular/nav-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { PlatformService } from '../../core/platform/platform.service';
import { HardwareBackService } from './hardware-back.service';
import { MODAL_REGISTRY } from '../../core/navigation/modal-registry';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PATIENCE } from '../../../testing/patience';

@Component({ selector: 'app-test-root', imports: [IonApp], template: '<ion-app />' })
class TestRoot {}

@Component({ selector: 'app-test-notice', template: '' })
class TestNotice {}

/**
 * The toolkit keeps overlays that are not shown in the document under the class overlay-hidden, so
 * finding the element alone would prove nothing.
 */
const isShown = (overlay: string) => !!document.querySelector(`${overlay}:not(.overlay-hidden)`);
const press = () => document.dispatchEvent(new Event('backbutton'));

/** The toolkit begins to listen for the button a moment after its start. */
async function toolkitListens(): Promise<void> {
  let isHeard = false;
  document.addEventListener('ionBackButton', () => (isHeard = true), { once: true });
  // press() returns true, since this event can't be cancelled, so the wait ends with the first
  // press that the toolkit answers with ionBackButton.
  await vi.waitUntil(() => press() && isHeard, PATIENCE);
}

/**
 * Spying on the prototype covers the instance of each test's injector, and the mock remembers
 * which instance was called.
 */
const exitApp = vi.spyOn(PlatformService.prototype, 'exitApp').mockResolvedValue();
let navigationService: NavigationService;

beforeEach(async () => {
  exitApp.mockClear();
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ useSetInputAPI: true, animated: false, hardwareBackButton: true }),
      provideRouter([{ path: '**', children: [] }]),
      {
        provide: MODAL_REGISTRY,
        useValue: { CitiesListPage: async () => TestNotice, CutleryModal: async () => TestNotice },
      },
    ],
  });
  TestBed.createComponent(TestRoot);
  await toolkitListens();
  // Enabled only now, so that the presses by which toolkitListens probes don't reach this test's
  // service.
  TestBed.inject(HardwareBackService).enable();
  navigationService = TestBed.inject(NavigationService);
  await TestBed.inject(Router).navigateByUrl('/main');
  void navigationService.openCutleryModal();
  await vi.waitUntil(() => isShown('ion-modal'), PATIENCE);
});

it('closes what is on top, and the app only from its first pages', async () => {
  void TestBed.inject(AlertService).alert('Header', 'Message');
  await vi.waitUntil(() => isShown('ion-alert'), PATIENCE);

  press();
  await vi.waitUntil(() => !isShown('ion-alert'), PATIENCE);
  const answered = TestBed.inject(PopoverControllerService).createPopover(TestNotice);
  await vi.waitUntil(() => isShown('ion-popover'), PATIENCE);
  press();
  await vi.waitUntil(() => !isShown('ion-popover'), PATIENCE);
  expect((await answered).data).toBeUndefined();
  expect(isShown('ion-modal')).toBe(true);
  press();
  await vi.waitUntil(() => !isShown('ion-modal'), PATIENCE);
  expect(exitApp).not.toHaveBeenCalled();
  // With no overlay left, the press reaches the page handler, and /main is one of the pages where
  // it exits without trying to go back.
  press();
  await vi.waitFor(() => expect(exitApp).toHaveBeenCalledOnce(), PATIENCE);

  // A pop that resolves to true stands for a page beneath, so exitApp keeps its single call from
  // before. Once it resolves to false, the same press has to exit, which makes two.
  const pop = vi.spyOn(TestBed.inject(NavController), 'pop').mockResolvedValue(true);
  await navigationService.shopCategoryList();
  press();
  await vi.waitFor(() => expect(pop).toHaveBeenCalledOnce(), PATIENCE);
  expect(exitApp).toHaveBeenCalledOnce();
  // A link has opened the page, and there is none beneath.
  pop.mockResolvedValue(false);
  press();
  await vi.waitFor(() => expect(exitApp).toHaveBeenCalledTimes(2), PATIENCE);
});

it('closes the app while a city has to be chosen, and nothing else because the city is not known yet', async () => {
  // No city is set here, yet the cutlery sheet closes as usual: the exit needs both a missing city
  // and the cities list on top.
  press();
  await vi.waitUntil(() => !isShown('ion-modal'), PATIENCE);
  // The service of the test before still hears the button, too.
  const isClosed = () => exitApp.mock.contexts.includes(TestBed.inject(PlatformService));
  expect(isClosed()).toBe(false);

  void navigationService.openCitiesListModal();
  await vi.waitUntil(() => isShown('ion-modal'), PATIENCE);
  press();
  await vi.waitUntil(isClosed, PATIENCE);
  // Since exitApp is mocked the test goes on, and the sheet must still be there: without a city it
  // may not be closed.
  expect(isShown('ion-modal')).toBe(true);

  TestBed.inject(OrderSalePointStateService).setCityId('1');
  press();
  await vi.waitUntil(() => !isShown('ion-modal'), PATIENCE);
});
