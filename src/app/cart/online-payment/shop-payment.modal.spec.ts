/*
 * Checks the two ways in which the payment sheet learns its result: a message from the bank's
 * frame and the backend's status. The frame and the polling service are real, while the API and
 * navigation are mocked. A message may close with either result, but polling closes only on
 * success, because the customer may still try another card in the frame.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ShopPaymentModal } from './shop-payment.modal';

describe('the bank’s page', () => {
  const closeModal = vi.fn();
  const checkPaymentStatus = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    closeModal.mockReset();
    // By default the backend knows nothing, so polling doesn't end a test that is about messages.
    checkPaymentStatus.mockReset().mockResolvedValue({ status: 'wait' });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { checkPaymentStatus } },
        { provide: NavigationService, useValue: { closeModal } },
      ],
    });
  });
  afterEach(() => void vi.useRealTimers());

  async function open(): Promise<HTMLIFrameElement> {
    const sheet = TestBed.createComponent(ShopPaymentModal, {
      bindings: [
        inputBinding('$url', () => 'https://bank.example/pay'),
        inputBinding('$paymentId', () => 'p1'),
      ],
    });
    // The frame needs to be in the document to have the window and document that the tests use.
    document.body.append(sheet.nativeElement as HTMLElement);
    await vi.advanceTimersByTimeAsync(100);
    return (sheet.nativeElement as HTMLElement).querySelector('iframe')!;
  }

  it('closes as soon as it has a result, whichever', async () => {
    const { contentWindow, contentDocument } = await open();
    const say = (data: string, source: Window | null) =>
      window.dispatchEvent(new MessageEvent('message', { data, source }));
    // The sender is right, but there is no `success` key, so it is not taken for a result. The
    // next message has a result but comes from the app's own window.
    say('{"height":640}', contentWindow);
    say('{"success":false}', window);
    expect(closeModal).not.toHaveBeenCalled();
    // Another page in it checks the card.
    const checker = contentDocument!.appendChild(contentDocument!.createElement('iframe'));
    // A frame nested in the bank's page counts as its sender too, and `success: false` closes as
    // surely as true does.
    say('{"success":false}', checker.contentWindow);
    expect(closeModal).toHaveBeenCalledExactlyOnceWith(false);
  });

  it('closes also when only the backend hears that the order is paid, and lets him try another card', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    // Used up in order by the polls at 2500, 5000 and 7500 ms.
    checkPaymentStatus
      .mockResolvedValueOnce({ status: 'cancelled' })
      .mockRejectedValueOnce(new Error('No connection'))
      .mockResolvedValueOnce({ status: 'success' });
    await open();
    // About 5100 ms in, the cancelled status and the failed request have both passed without
    // ending the watch; 2500 ms more reach the successful poll.
    await vi.advanceTimersByTimeAsync(5000);
    expect(closeModal).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(2500);
    expect(closeModal).toHaveBeenCalledExactlyOnceWith(true);
  });
});
