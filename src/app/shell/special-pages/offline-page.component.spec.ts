/*
 * Checks what the page without a connection offers: a stored order code if one is still valid, and
 * a button that starts the app anew. Each test opens the page through open() with its own stored
 * text, while the network and the navigation are fakes.
 */
import { TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { EMPTY } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkPlugin } from '../../core/platform/network.plugin';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { OfflinePageComponent } from './offline-page.component';

describe('OfflinePageComponent', () => {
  const navigation = { removeAllModals: vi.fn(), mainWithReload: vi.fn() };
  // A day in milliseconds: 24 * 60 * 60 * 1000.
  const day = 86_400_000;
  // A moment that many days from now; at(-1) was yesterday, so a code with it has expired.
  const at = (days: number) => new Date(Date.now() + days * day).toISOString();
  // The fake network reads it at each call, so a test can change the connection while the page is
  // open.
  let connected: boolean;

  // Takes the stored text as it is, not a list, so that broken JSON can be tried as well.
  async function open(codes: string): Promise<HTMLElement> {
    const preferences = new MemoryPreferences({ codeTemplateHtml: codes });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: AuthService, useValue: { loginChanged$: EMPTY } },
        { provide: IonRouterOutlet, useValue: {} },
        { provide: NavigationService, useValue: navigation },
        { provide: NetworkPlugin, useValue: { getStatus: async () => ({ connected }) } },
        { provide: PreferencesPlugin, useValue: preferences },
      ],
    });
    const page = TestBed.createComponent(OfflinePageComponent);
    await page.whenStable();
    // The stored codes come after the page.
    await new Promise((resolve) => setTimeout(resolve));
    // The codes change the page after it was first stable, so it has to settle a second time
    // before the test looks at it.
    await page.whenStable();
    return page.nativeElement as HTMLElement;
  }

  it('shows the newest code that the till still takes', async () => {
    const page = await open(
      JSON.stringify([
        { type: 1, order_code: '1111', expired_at: at(1) },
        { type: 1, order_code: '2222', expired_at: at(1) },
        { type: 1, order_code: '3333', expired_at: at(-1) },
        { type: 1, order_code: '4444' },
      ]),
    );
    // 1111 and 2222 are both valid, and the later one in the list wins. 3333 has expired, and 4444
    // names no end, so neither is shown although they come later still.
    expect(page.querySelector('app-order-code-template')?.textContent).toContain('2222');
  });

  // In turn: an empty text, a JSON null, JSON that breaks off, a list with a null in it, and an
  // expired entry without a code. None may keep the page from showing its button.
  it.each(['', 'null', '[{"type"', '[null]', JSON.stringify([{ type: 1, expired_at: at(-1) }])])(
    'offers another try without codes, too: %j',
    async (codes) => {
      const page = await open(codes);
      expect(page.querySelector('app-order-code-template')).toBeNull();
      expect(page.textContent).toContain('Обновить');
    },
  );

  it('starts anew only with a connection', async () => {
    const button = (await open('')).querySelector('button')!;
    const isWorking = () => button.getAttribute('aria-busy') === 'true';
    connected = false;
    button.click();
    // Waits for the busy state to come and then to go. Without the first wait the second could
    // pass before the try has begun, and the check below would prove nothing.
    await vi.waitUntil(isWorking, PATIENCE);
    await vi.waitUntil(() => !isWorking(), PATIENCE);
    expect(navigation.mainWithReload).not.toHaveBeenCalled();
    // The same button on the same page is used again, so a failed try must leave it working.
    connected = true;
    button.click();
    await vi.waitUntil(() => navigation.mainWithReload.mock.calls.length > 0, PATIENCE);
  });
});
