/*
 * Runs the real MetricaService over the web form of the plug-in and catches what that writes to
 * the console, so that each call to the plug-in becomes one entry of `written`. Every case begins
 * with `start()`, which empties the list, sets up the providers and creates the service. The first
 * entry is the activation whenever there is a key, which is why most cases compare what follows
 * it. The last case puts GlobalErrorHandler in front of the same service.
 */
import { TestBed } from '@angular/core/testing';
import { ApiCachedService } from '../api/api-cached.service';
import { BuyerInfo } from '../api/records/buyer-info';
import { AuthService } from '../auth/auth.service';
import { OrderType } from '../codes/order-type';
import { AppMetricaPlugin, AppMetricaWeb } from '../platform/app-metrica.plugin';
import { DeviceIdService } from '../platform/device-id.service';
import { PlatformService } from '../platform/platform.service';
import { PreviewContextService } from '../start/preview-context.service';
import { StartProgressService } from '../start/start-progress.service';
import { VariablesStateService } from '../texts/variables-state.service';
import { GlobalErrorHandler } from './global-error-handler';
import { MetricaService } from './metrica.service';

describe('analytics', () => {
  const started = { ready: () => Promise.resolve() };
  let written: unknown[][];

  // The default key has blanks around it on purpose, to show that they are cut off. A buyer of
  // null means that the device holds no profile.
  function start({
    key = ' key ',
    buyer = { id: '5' },
  }: { key?: string; buyer?: BuyerInfo | null } = {}): MetricaService {
    // The spy below writes to whichever list `written` holds at that moment, so a new list here
    // keeps the entries of an earlier case out.
    written = [];
    vi.spyOn(console, 'log').mockImplementation((...line: unknown[]) => void written.push(line));
    TestBed.configureTestingModule({
      providers: [
        { provide: AppMetricaPlugin, useClass: AppMetricaWeb },
        { provide: PlatformService, useValue: started },
        { provide: StartProgressService, useValue: { started } },
        { provide: PreviewContextService, useValue: started },
        { provide: VariablesStateService, useValue: { getVariable: () => key } },
        { provide: AuthService, useValue: { isLogged: true } },
        { provide: ApiCachedService, useValue: { buyerInfo: async () => buyer } },
        { provide: DeviceIdService, useValue: { getUniqueDeviceId: async () => 'device' } },
      ],
    });
    return TestBed.inject(MetricaService);
  }

  it('starts with the key of the organisation and keeps earlier events until then', async () => {
    await start().trackStart('icon');
    // The order matters as much as the values: the event is asked for right after the service is
    // made, yet it has to come after the activation.
    expect(written).toEqual([
      ['activate plug', { apiKey: 'key', sessionTimeout: 10 }],
      ['reportEvent plug', { name: 'Запуск', value: { device_id: 'device', user_id: '5', source: 'icon' } }],
    ]);
  });

  it('reports nothing for an organisation without a key', async () => {
    // A single blank is trimmed to nothing, so the plug-in is not even activated. Both calls still
    // have to finish, or the case would hang here.
    const metrica = start({ key: ' ' });
    await metrica.event('Событие');
    await metrica.buyItems([]);
    expect(written).toEqual([]);
  });

  // The title goes by how the address begins, the customer by the whole address. So "/main?x=1"
  // gets the title of "/main" but no user_id, and the empty address gets the main title without a
  // customer as well. "/profile/view#cards" begins with two known addresses and takes the longer
  // one, while "#other" falls back to the shorter.
  it.each([
    ['', 'Раздел - Главная страница', undefined],
    ['/main', 'Раздел - Главная страница', { user_id: '5' }],
    ['/main?x=1', 'Раздел - Главная страница', undefined],
    ['/profile/view', 'Раздел - Просмотр профиля', { user_id: '5' }],
    ['/profile/view#cards', 'Раздел - Профиль - мои карты', undefined],
    ['/profile/view#other', 'Раздел - Просмотр профиля', undefined],
    ['/shop/category-list/12', 'Раздел - Список категорий', undefined],
    ['/sale_point/list?openList=true', 'Раздел - Список торговых точек', undefined],
  ])('names the page "%s"', async (url, name, value) => {
    await start().trackOpenPage(url);
    expect(written.slice(1)).toEqual([['reportEvent plug', { name, value }]]);
  });

  // Each row holds a description, the call and the event expected from it; undefined means that
  // nothing may be reported after the activation.
  it.each<[string, (metrica: MetricaService) => Promise<void>, object | undefined]>([
    ['an unknown page', (metrica) => metrica.trackOpenPage('/stub'), undefined],
    ['no name', (metrica) => metrica.event(''), { name: 'Неизвестное событие' }],
    [
      'an online payment',
      (metrica) => metrica.trackChangePaymentType('400'),
      { name: 'Событие - Смена типа оплаты', value: { payment_method: 'Картой онлайн' } },
    ],
    [
      'take-away',
      (metrica) => metrica.trackChangeOrderTypeEvent(new OrderType(20)),
      { name: 'Событие - Смена типа заказа', value: { order_type: 'Самовывоз' } },
    ],
    [
      'a type without a title',
      (metrica) => metrica.trackChangeOrderTypeEvent(new OrderType(50)),
      { name: 'Событие - Смена типа заказа', value: { order_type: undefined } },
    ],
    [
      'a customer whose profile is not on the device',
      (metrica) => metrica.trackOpenQr(),
      { name: 'Событие - Открытие QR или штрих-кода', value: { user_id: undefined } },
    ],
  ])('reports %s', async (_, track, event) => {
    await track(start({ buyer: null }));
    expect(written.slice(1)).toEqual(event ? [['reportEvent plug', event]] : []);
  });

  it('reports an uncaught error, but not a series of the same, and writes each to the console', async () => {
    const shown = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    start();
    // The handler asks for its injector while it is being made, so it has to be created inside an
    // injection context.
    const handler = TestBed.runInInjectionContext(() => new GlobalErrorHandler());
    // The ResizeObserver message is neither reported nor remembered. "first" differs from the
    // empty memory in name and message and is reported. "second" has the name Error again and is
    // held back. "third" differs in both, and so does undefined, which has neither name nor
    // message.
    handler.handleError(new Error('ResizeObserver loop completed with undelivered notifications.'));
    handler.handleError(new Error('first'));
    handler.handleError(new Error('second'));
    handler.handleError(new TypeError('third'));
    handler.handleError(undefined);
    // The handler does not wait for its reports, so the case polls until the activation and three
    // reports are there.
    await vi.waitFor(() => expect(written).toHaveLength(4));
    expect(written.slice(1)).toEqual([
      ['reportError plug', { name: 'Error', error: 'first' }],
      ['reportError plug', { name: 'TypeError', error: 'third' }],
      ['reportError plug', { name: undefined, error: undefined }],
    ]);
    // All five calls reach the console, including the two that are not reported.
    expect(shown).toHaveBeenCalledTimes(5);
  });
});
