/*
 * Checks when the offline page opens and what it offers then. The page is rendered for real over
 * preferences held in memory, and the tests drive it through the signals and the network state
 * that OfflineService combines. Two ways lead to the open page: a lost start, which counts at
 * once, and a lost network, which has to last 3000 ms and gives way to a code on the screen.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { OfflinePageComponent } from './offline-page.component';
import { OfflineService } from './offline.service';

describe('OfflinePageComponent', () => {
  const day = 86_400_000;
  // A time that many days from now: at(-1) is yesterday, and so already expired.
  const at = (days: number) => new Date(Date.now() + days * day).toISOString();

  // The codes are laid into the preferences as raw text before the page is created, so that a test
  // can also store broken JSON.
  async function open(codes = ''): Promise<HTMLElement> {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: AuthService, useValue: { loginChanged$: EMPTY } },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences({ codeTemplateHtml: codes }) },
      ],
    });
    const page = TestBed.createComponent(OfflinePageComponent);
    await page.whenStable();
    return page.nativeElement as HTMLElement;
  }
  // Opens the page without any wait, as a lost start skips the network timer.
  const loseStart = () => TestBed.inject(OfflineService).isStartLost.set(true);

  it('shows the newest code that the till still takes', async () => {
    // 3333 ran out a day ago; 4444 comes last and has no expiry, which counts as still valid.
    const page = await open(
      JSON.stringify([
        { type: 1, order_code: '1111', expired_at: at(1) },
        { type: 1, order_code: '2222', expired_at: at(1) },
        { type: 1, order_code: '3333', expired_at: at(-1) },
        { type: 1, order_code: '4444' },
      ]),
    );
    loseStart();
    await vi.waitUntil(() => page.querySelector('app-order-code-template'), PATIENCE);
    expect(page.querySelector('app-order-code-template')?.textContent).toContain('4444');
  });

  // Among the stored texts are JSON that breaks off, a list holding null and a list whose one code
  // has expired. None of them may keep the page from offering its button.
  it.each(['', 'null', '[{"type"', '[null]', JSON.stringify([{ type: 1, expired_at: at(-1) }])])(
    'offers another try without codes, too: %j',
    async (codes) => {
      const page = await open(codes);
      loseStart();
      await vi.waitUntil(() => page.textContent.includes('Обновить'), PATIENCE);
      expect(page.querySelector('app-order-code-template')).toBeNull();
    },
  );

  it('covers no code that is before the cashier', async () => {
    const page = await open();
    const { $isOnScreen } = TestBed.inject(OrderCodeStateService);
    // Installed before the network goes, so that the 3000 ms timer runs on the fake clock.
    vi.useFakeTimers();
    $isOnScreen.set(true);
    TestBed.inject(NetworkStateService).updateNetworkStatus(false, false);
    // Twenty times the wait, so it is the code on the screen that keeps the dialog shut.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(page.querySelector('dialog')!.open).toBe(false);
    $isOnScreen.set(false);
    // The loss has long been established, so no second wait begins; 100 ms are enough to draw the
    // dialog.
    await vi.advanceTimersByTimeAsync(100);
    expect(page.querySelector('dialog')!.open).toBe(true);
    vi.useRealTimers();
  });

  it('lies over an app in use once the network is gone for more than a moment, and goes with its return', async () => {
    const page = await open();
    const isOpen = () => page.querySelector('dialog')!.open;
    vi.useFakeTimers();
    TestBed.inject(AppLoadingStateService).setIsSplashScreenVisible(false);
    const networkStateService = TestBed.inject(NetworkStateService);
    networkStateService.updateNetworkStatus(false, false);
    // 2000 ms are short of the 3000 ms limit; the next 2000 make 4000 and pass it.
    await vi.advanceTimersByTimeAsync(2000);
    expect(isOpen()).toBe(false);
    await vi.advanceTimersByTimeAsync(2000);
    expect(isOpen()).toBe(true);
    // The return is passed on without a delay, unlike the loss.
    networkStateService.updateNetworkStatus(true, false);
    await vi.advanceTimersByTimeAsync(100);
    expect(isOpen()).toBe(false);
    vi.useRealTimers();
  });
});
