import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { PromocodePage } from './promocode.page';

it('leaves a customer alone who has gone on before his code was accepted', async () => {
  let accept!: (answer: object) => void;
  const activatePromocode = () => new Promise<object>((resolve) => (accept = resolve));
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
  accept({});
  await vi.waitFor(() => expect(balance).toHaveBeenCalled());
  expect(alert).toHaveBeenCalled();
  expect(main).not.toHaveBeenCalled();
});
