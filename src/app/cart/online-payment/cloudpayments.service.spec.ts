/*
 * Checks what the service hands to the payment widget and what it does with the answer. `pay`
 * builds a fake window, with or without the script, and sends one order through `createWidget`.
 * The mocked `start` decides how the widget ends; the status sheet may open after a success only,
 * and a missing script has to reject.
 */
import { TestBed } from '@angular/core/testing';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { readPaymentOptions } from './cloudpayments-widget';
import { CloudpaymentsService } from './cloudpayments.service';

describe('CloudpaymentsService', () => {
  const start = vi.fn();
  const openCpCheckStatusModalComponent = vi.fn();
  const reportError = vi.fn();

  const script = {
    CloudPayments: class {
      /**
       * Every `new CloudPayments()` gets the same mock, so tests can set its answer before the
       * service creates the widget.
       */
      start = start;
    },
  };

  function pay({ auth = false, isMiniApp = false, hasScript = true } = {}) {
    TestBed.configureTestingModule({
      providers: [
        { provide: GlobalWindowToken, useValue: hasScript ? { cp: script } : {} },
        { provide: MetricaService, useValue: { reportError } },
        { provide: NavigationService, useValue: { openCpCheckStatusModalComponent } },
        { provide: TelegramMiniAppService, useValue: { isMiniApp } },
      ],
    });
    // The real reader is used because the service takes `configuration.common` apart, and this raw
    // order has no `configuration`; passed on unread, it would throw.
    const payment_options = readPaymentOptions({
      publicId: 'terminal',
      amount: 640,
      currency: 'RUB',
      auth,
      Description: 'Заказ 12',
      invoiceId: 'p1',
    });
    return TestBed.inject(CloudpaymentsService).createWidget({ payment_options, payment_id: 'p1' });
  }

  beforeEach(() => [start, openCpCheckStatusModalComponent, reportError].forEach((mock) => mock.mockReset()));

  // The columns after the title are the arguments of `pay`, the expected schema, and the payment
  // methods to be left out. `auth: true` picks 'Dual', and a mini app excludes both listed
  // methods.
  it.each([
    ['at once', {}, 'Single', []],
    ['by holding the money first', { auth: true }, 'Dual', []],
    ['without ways that lead out of a messenger', { isMiniApp: true }, 'Single', ['TinkoffPay', 'SberPay']],
  ])(
    'lets the customer pay %s, and waits for the backend to know',
    async (_, order, paymentSchema, restrictedPaymentMethods) => {
      start.mockResolvedValue({ status: 'success' });
      await pay(order);
      // `externalId` comes from the order's `invoiceId`, whereas the status sheet below gets
      // `payment_id`; both are 'p1' here.
      expect(start).toHaveBeenCalledWith(
        expect.objectContaining({ amount: 640, externalId: 'p1', paymentSchema, restrictedPaymentMethods }),
      );
      expect(openCpCheckStatusModalComponent).toHaveBeenCalledWith({ paymentId: 'p1' });
    },
  );

  it('waits for nothing when the customer has closed the widget', async () => {
    // Any status other than 'success' makes `createWidget` give false without opening the sheet.
    start.mockResolvedValue({ status: 'cancel' });
    await pay();
    expect(openCpCheckStatusModalComponent).not.toHaveBeenCalled();
  });

  it('fails where the widget cannot be shown', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    // The error is logged and reported, then thrown again, so the caller still learns that nothing
    // was paid.
    await expect(pay({ hasScript: false })).rejects.toThrow('payment script');
    expect(reportError).toHaveBeenCalled();
  });
});
