/*
 * Drives `AlertService` through real Ionic alerts in the page's DOM. A test asks a question
 * without awaiting it, finds the drawn alert, presses a button by its text and only then awaits
 * the answer. The promise of a question settles when its alert closes, so awaiting it before the
 * press would hang.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PATIENCE } from '../../../testing/patience';
import { AlertService } from './alert.service';

/**
 * An alert that is created but not yet presented carries `overlay-hidden`, so this finds only what
 * is drawn, or null.
 */
const shownAlert = () => document.querySelector('ion-alert:not(.overlay-hidden)');

/**
 * Fits one open alert at a time: the text must match exactly, and the last wait ends only when no
 * alert at all is shown.
 */
async function press(text: string): Promise<void> {
  const button = await vi.waitFor(() => {
    const found = [...(shownAlert()?.querySelectorAll('button') ?? [])].find(
      ({ textContent }) => textContent === text,
    );
    // The throw makes `waitFor` try again until the alert is drawn.
    if (!found) throw new Error(`no button ${text}`);
    return found;
  }, PATIENCE);
  button.click();
  await vi.waitFor(() => expect(shownAlert()).toBeNull(), PATIENCE);
}

describe('AlertService', () => {
  let alertService: AlertService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] });
    alertService = TestBed.inject(AlertService);
  });

  // Some tests leave a question open; its alert would stay in the document for the next test.
  afterEach(() => alertService.removeAllAlerts());

  // The rows take the service as a parameter because the table is built before `beforeEach` has
  // set `alertService`. Cancelling `choose` gives false, the same as its first button.
  it.each<[string, (alerts: AlertService) => Promise<unknown>, string, unknown]>([
    ['confirm', (service) => service.confirm({ message: 'Sure?' }), 'Да', true],
    ['confirm', (service) => service.confirm({ message: 'Sure?', noText: 'Later' }), 'Later', false],
    ['choose', (service) => service.choose({ firstText: 'One', secondText: 'Two' }), 'One', false],
    ['choose', (service) => service.choose({ firstText: 'One', secondText: 'Two' }), 'Two', true],
    ['choose', (service) => service.choose({ firstText: 'One', secondText: 'Two' }), 'Отменить', false],
    ['alert', (service) => service.alert('Done', 'Your card is saved'), 'OK', true],
    ['error', (service) => service.error('No connection', true), 'Попробовать снова', 'repeat'],
  ])('%s answers with the pressed button', async (_name, ask, button, answer) => {
    const asked = ask(alertService);
    await press(button);
    expect(await asked).toBe(answer);
  });

  it('keeps the second of two quick taps from the page beneath', async () => {
    const tapped = vi.fn();
    const tap = (target: Element) =>
      target.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
    const asked = alertService.confirm({ message: 'Delete?' });
    await vi.waitFor(() => expect(shownAlert()).not.toBeNull(), PATIENCE);
    tap(shownAlert()!.querySelector('button')!);
    await asked;
    // Added only after the first tap, so that `tapped` can count nothing but the second.
    document.body.addEventListener('click', tapped, { once: true });
    tap(document.body);
    expect(tapped).not.toHaveBeenCalled();
  });

  it('has an unanswered notice before that is drawn', async () => {
    const goOn = vi.fn();
    void alertService.alert('Welcome', 'You have 100 bonuses');
    // Called before the alert exists as an element: `ask` puts its promise into the list
    // synchronously, and `allAnswered` finds it there.
    void alertService.allAnswered().then(goOn);
    await vi.waitFor(() => expect(shownAlert()).not.toBeNull(), PATIENCE);
    expect(goOn).not.toHaveBeenCalled();
    await press('OK');
    await vi.waitFor(() => expect(goOn).toHaveBeenCalled(), PATIENCE);
  });

  it('gives the value of the chosen button, also when the same buttons are asked twice', async () => {
    const buttons = [
      { text: 'New order', handlerValue: 'new' },
      { text: 'Back', handlerValue: 'cancel', role: 'cancel' },
    ];
    // Both rounds share one array. `askUser` builds new button objects from it, so no handler of
    // the first round is left to answer in the second.
    for (const [text, value] of [
      ['Back', 'cancel'],
      ['New order', 'new'],
    ]) {
      const asked = alertService.askUser({ header: 'Cart', buttons });
      await press(text);
      expect(await asked).toBe(value);
    }
  });

  it('calls a button’s own function while the finger is still on it', async () => {
    // A false from a handler would keep the alert open, and `press` would then run out of
    // patience. `choose` must therefore drop what the function returns.
    const takePhoto = vi.fn(() => false);
    void alertService.choose({ firstText: 'Gallery', secondText: 'Camera', secondFunction: takePhoto });
    await press('Camera');
    expect(takePhoto).toHaveBeenCalledOnce();
  });

  it('shows the backend’s reason, and a lone header as the question itself', async () => {
    void alertService.error({ error_description: 'Ошибка авторизации' });
    // Header, message and button text run together without spaces, and no button to repeat is
    // among them.
    await vi.waitFor(() => expect(shownAlert()?.textContent).toBe('ОшибкаОшибка авторизацииOK'), PATIENCE);
    await press('OK');
    // An empty string is not undefined, so the default label stays out and just the "no" button is
    // left.
    void alertService.confirm({ header: 'Leave?', yesText: '' });
    await vi.waitFor(
      () => expect(shownAlert()?.querySelector('.alert-sub-title')?.textContent).toBe('Leave?'),
      PATIENCE,
    );
    expect(shownAlert()?.querySelectorAll('button')).toHaveLength(1);
  });

  it('takes all questions away without an answer, also one that is not drawn yet', async () => {
    const first = alertService.confirm({ message: 'Start again?' });
    await vi.waitFor(() => expect(shownAlert()).not.toBeNull(), PATIENCE);
    const second = alertService.confirm({ message: 'Leave the app?' });
    const top = await alertService.removeAllAlerts();
    // The alerts are dismissed from the top down, so the last question asked is the one returned.
    expect(top?.message).toBe('Leave the app?');
    // No handler ran, so the answers are undefined and can be told from a pressed "no", which is
    // false.
    expect(await Promise.all([first, second])).toEqual([undefined, undefined]);
    expect(shownAlert()).toBeNull();
    expect(await alertService.removeAllAlerts()).toBeUndefined();
  });
});
