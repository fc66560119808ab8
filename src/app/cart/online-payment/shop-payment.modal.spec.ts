import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ShopPaymentModal } from './shop-payment.modal';

it('closes as soon as the bank’s page has a result, whichever', async () => {
  const closeModal = vi.fn();
  TestBed.configureTestingModule({
    providers: [{ provide: NavigationService, useValue: { closeModal, setModalIsCanDismissValue: vi.fn() } }],
  });
  const sheet = TestBed.createComponent(ShopPaymentModal, {
    bindings: [inputBinding('$url', () => 'https://bank.example/pay')],
  });
  document.body.append(sheet.nativeElement as HTMLElement);
  await sheet.whenStable();
  const { contentWindow, contentDocument } = (sheet.nativeElement as HTMLElement).querySelector('iframe')!;
  const say = (data: string, source: Window | null) =>
    window.dispatchEvent(new MessageEvent('message', { data, source }));
  say('{"height":640}', contentWindow);
  say('{"success":false}', window);
  expect(closeModal).not.toHaveBeenCalled();
  // Another page in it checks the card.
  const checker = contentDocument!.appendChild(contentDocument!.createElement('iframe'));
  say('{"success":false}', checker.contentWindow);
  expect(closeModal).toHaveBeenCalledExactlyOnceWith(true);
});
