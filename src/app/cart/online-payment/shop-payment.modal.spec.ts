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
  const source = (sheet.nativeElement as HTMLElement).querySelector('iframe')!.contentWindow;
  const say = (data: string) => window.dispatchEvent(new MessageEvent('message', { data, source }));
  say('{"height":640}');
  expect(closeModal).not.toHaveBeenCalled();
  say('{"success":false}');
  expect(closeModal).toHaveBeenCalledTimes(1);
});
