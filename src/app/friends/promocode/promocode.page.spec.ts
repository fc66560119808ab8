/*
 * Covers two promo codes whose usual course is broken off: the page is gone before the answer
 * comes, or the answer is lost although the bonuses have arrived. The first test works the page
 * itself with stubbed services, the second calls OneTimeBonusService directly over a stubbed
 * ApiService.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { OneTimeBonusService } from '../../core/api/one-time-bonus.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { PromocodePage } from './promocode.page';

it('leaves a customer alone who has gone on before his code was accepted', async () => {
  // Kept outside the promise, so the test can destroy the page first and let the backend answer
  // afterwards.
  let accept!: (answer: object) => void;
  const activatePromocode = vi.fn(() => new Promise<object>((resolve) => (accept = resolve)));
  const alert = vi.fn().mockResolvedValue(true);
  const main = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AlertService, useValue: { alert } },
      { provide: ApiService, useValue: { activatePromocode } },
      { provide: NavigationService, useValue: { main } },
    ],
  });
  const balance = vi.fn();
  TestBed.inject(MainPageUpdateStateService).balanceMayHaveChanged$.subscribe(balance);
  const page = TestBed.createComponent(PromocodePage);
  await page.whenStable();
  const element = page.nativeElement as HTMLElement;
  const input = element.querySelector('input')!;
  input.value = '123456789';
  input.dispatchEvent(new Event('input'));
  await page.whenStable();
  element.querySelector<HTMLButtonElement>('.button-main')!.click();
  page.destroy();
  await vi.waitFor(() => expect(activatePromocode).toHaveBeenCalled());
  accept({});
  // applyPromocode reports the balance as its last step, after the place where it would open the
  // main page. Once this has been seen, the check that main was not called means something.
  await vi.waitFor(() => expect(balance).toHaveBeenCalled());
  expect(alert).toHaveBeenCalled();
  expect(main).not.toHaveBeenCalled();
});

it('reads as accepted when the bonuses have come without an answer', async () => {
  const lost = { error_description: 'Нет связи', url: '' };
  const used = { success: false, error_description: 'Промокод уже использован' };
  const activatePromocode = vi.fn().mockRejectedValueOnce(lost).mockRejectedValueOnce(used);
  const balance = { balance_total: 100 };
  // The balance reads 100 at first, then cannot be read once, and is 200 from then on.
  const currentBuyer = vi.fn().mockResolvedValueOnce(balance).mockRejectedValueOnce(lost);
  currentBuyer.mockResolvedValue({ balance_total: 200 });
  TestBed.configureTestingModule({
    providers: [{ provide: ApiService, useValue: { activatePromocode, currentBuyer } }],
  });
  const oneTimeBonusService = TestBed.inject(OneTimeBonusService);
  const claim = () => oneTimeBonusService.claim('123', activatePromocode);
  await expect(claim()).rejects.toBe(lost);
  // Must resolve although the backend now calls the code used: the rise from 100 to 200 shows that
  // the first try had worked.
  await claim();
  expect(activatePromocode).toHaveBeenCalledTimes(2);
});
