/*
 * Plays the age question through as a guest meets it, with faked timeouts and preferences held in
 * memory. Each call of `open` stands for a new start of the app: the component is built afresh,
 * and only the preferences passed in carry the earlier answer over.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { AuthService } from '../../core/auth/auth.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { CheckAgeOverlayComponent } from './check-age-overlay.component';

describe('CheckAgeOverlayComponent', () => {
  // Shared by the cases and changed by the last one, so a case added after it would begin with a
  // logged-in customer.
  const auth = { isLogged: false, ready: () => Promise.resolve() };

  async function open(
    preferences: MemoryPreferences,
  ): Promise<{ text: () => string; press: (name: string) => Promise<void> }> {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: auth },
        { provide: PreferencesPlugin, useValue: preferences },
      ],
    });
    const overlay = TestBed.createComponent(CheckAgeOverlayComponent);
    const page = overlay.nativeElement as HTMLElement;
    const settle = async () => {
      // Lets the promises behind `ngOnInit` and the stored answer settle before the page is read.
      await vi.advanceTimersByTimeAsync(1);
      await overlay.whenStable();
    };
    await settle();
    return {
      text: () => page.textContent,
      press: async (name) => {
        // The label must match exactly; without such a button nothing is clicked and no error is
        // raised.
        [...page.querySelectorAll('button')].find(({ textContent }) => textContent === name)?.click();
        await settle();
      },
    };
  }

  beforeEach(() => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
  afterEach(() => vi.useRealTimers());

  // `dispatchEvent` returns false when a listener has prevented the default, so false means that
  // Escape was intercepted.
  const pressEscape = () =>
    document.body.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }),
    );

  it('asks a guest once and lets him in', async () => {
    const preferences = new MemoryPreferences();
    const first = await open(preferences);
    expect(first.text()).toContain('что мне 18');
    expect(pressEscape()).toBe(false);
    await first.press('Да');
    expect(first.text()).toContain('спасибо');
    // As long as the thanks stay on screen before the overlay closes by itself.
    await vi.advanceTimersByTimeAsync(5000);
    expect(first.text()).toBe('');
    expect(pressEscape()).toBe(true);
    expect((await open(preferences)).text()).toBe('');
  });

  it('keeps out whoever is too young, also after a restart, until he logs in', async () => {
    const preferences = new MemoryPreferences();
    await (await open(preferences)).press('Нет');
    const second = await open(preferences);
    expect(second.text()).toContain('вам недоступно');
    expect(second.text()).not.toContain('Да');

    // Like every customer he is known only when the device's settings have been read.
    auth.ready = async () => void (auth.isLogged = true);
    expect((await open(preferences)).text()).toBe('');
  });
});
