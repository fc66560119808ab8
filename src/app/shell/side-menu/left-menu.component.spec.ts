/*
 * Checks the order of drawer and navigation after a tap on a menu entry. The drawer is a fake that
 * closes when the test says so, and time is faked for the second half, so the pause can be
 * measured to the millisecond.
 */
import { TestBed } from '@angular/core/testing';
import { MenuController } from '@ionic/angular/menu-controller';
import { MetricaService } from '../../core/metrica/metrica.service';
import { PlatformService } from '../../core/platform/platform.service';
import { BlockTapService } from '../../page/block-tap/block-tap.service';
import { NavigationStateService } from '../../state/menus/navigation-state.service';
import { LeftMenuComponent } from './left-menu.component';

it('opens an outside page straight from the tap, all else once the drawer has closed', async () => {
  const tap = vi.fn();
  let closed = (): void => undefined;
  // The promise stays open until the test calls closed(), as a real drawer takes its time.
  const close = () => new Promise<void>((done) => (closed = done));
  TestBed.configureTestingModule({
    providers: [
      { provide: BlockTapService, useValue: { tap } },
      { provide: MenuController, useValue: { close } },
      { provide: MetricaService, useValue: {} },
      { provide: PlatformService, useValue: { isIos: true } },
    ],
  });
  TestBed.inject(NavigationStateService).setLeftMenuItems([
    { title: 'О нас', action: 'content_item' },
    { title: 'Наш сайт', action: 'url_external' },
  ]);
  const menu = TestBed.createComponent(LeftMenuComponent);
  await menu.whenStable();

  const [page, outsidePage] = (menu.nativeElement as HTMLElement).querySelectorAll('button');
  outsidePage.click();
  // Nothing is awaited between click and check: the tap must have gone out within the click
  // itself.
  expect(tap).toHaveBeenCalledTimes(1);
  tap.mockClear();

  // Only now, as whenStable above ran on real time.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  page.click();
  // However long the drawer takes, nothing may open before it has closed.
  await vi.advanceTimersByTimeAsync(1000);
  closed();
  // On iOS the pause is 300 ms, counted from the closing: nothing at 299, the tap one millisecond
  // later.
  await vi.advanceTimersByTimeAsync(299);
  expect(tap).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(tap).toHaveBeenCalledWith('sideMenu', { action: 'content_item', param: undefined, title: 'О нас' });
});
