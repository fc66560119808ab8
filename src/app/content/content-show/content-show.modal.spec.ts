/*
 * Runs the article's sheet with its real state and button services, while the API, login, alerts
 * and navigation are faked. The fakes write to one shared log, `steps`: the script sent, the
 * alert's message, the result the sheet is dismissed with and the action started. One array thus
 * checks both what happened and in which order. Each test calls `open`, which waits for the
 * article and returns a function that taps its button.
 */
import { inputBinding } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { CustomContentService } from '../custom-content/custom-content.service';
import { MarkedElementsService } from '../custom-content/marked-elements.service';
import { ContentShowModal } from './content-show.modal';

describe('ContentShowModal', () => {
  const steps: string[] = [];
  let article: ComponentFixture<ContentShowModal>;
  const contentItem = vi.fn();
  const mobileTrigger = vi.fn();
  const suggestLoginIfUnlogged = vi.fn();

  beforeEach(() => {
    steps.length = 0;
    // The words and the action bring up the button that `open` waits for, and the script id puts a
    // gift before the action.
    const item = {
      title: 'Подарок',
      text: '',
      button_text: 'Забрать',
      button_action: 'home_and_reload',
      button_script_action_id: 'gift',
    };
    contentItem.mockReset().mockResolvedValue({ item });
    // Logs the script id when the request is sent, hence 'gift' in the expected steps. Tests that
    // replace this behaviour for a call get no such entry from it.
    mobileTrigger.mockReset().mockImplementation(async (script: string) => steps.push(script));
    suggestLoginIfUnlogged.mockReset().mockResolvedValue(true);
    const doAction = ({ action }: { action: string }) => steps.push(action);
    const alert = async (_header: string, message: string) => steps.push(message);
    // `EMPTY` completes without a value, so no change of login comes in between.
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { alert } },
        { provide: ApiService, useValue: { contentItem, mobileTrigger } },
        { provide: AuthService, useValue: { suggestLoginIfUnlogged, loginChanged$: EMPTY } },
        { provide: CustomContentService, useValue: { getImages: () => [], getVideoUrl: () => null } },
        { provide: MarkedElementsService, useValue: {} },
        { provide: NavigationActionService, useValue: { doAction } },
        { provide: NavigationService, useValue: {} },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
  });

  async function open(): Promise<() => void> {
    article = TestBed.createComponent(ContentShowModal, {
      bindings: [inputBinding('itemId', () => '7')],
    });
    // Takes the place of Ionic's overlay around the component, so that closing the sheet ends in
    // the logging `dismiss` below.
    const sheet = document.createElement('ion-modal');
    // `push` returns the new length, which is at least 1, so the fake reports a successful
    // dismissal.
    sheet.dismiss = async (result: string) => !!steps.push(result);
    sheet.append(article.nativeElement as HTMLElement);
    // The button depends on the loaded article, so its presence means that loading is over and a
    // tap can follow at once.
    await vi.waitFor(() => expect(sheet.querySelector('footer button')).not.toBeNull());
    return () => sheet.querySelector<HTMLElement>('footer button')!.click();
  }

  // Two taps without a pause must leave a single 'gift' in the log. The second `open` has to ask
  // the API again, which gives two calls: the answer remembered from the first must not be used
  // after the gift.
  it('has the gift made once, then leads on, and shows the article anew next time', async () => {
    const tap = await open();
    tap();
    tap();
    await vi.waitFor(() => expect(steps).toEqual(['gift', 'isActionAndCloseModals', 'home_and_reload']));
    await open();
    expect(contentItem).toHaveBeenCalledTimes(2);
  });

  it('leads on without the gift whoever does not want to log in, and not before he has said so', async () => {
    let decline!: (isLogged: boolean) => void;
    // The promise runs its callback at once, so `decline` is set before anyone can call it. Login
    // stays undecided until the test says so.
    suggestLoginIfUnlogged.mockReturnValue(new Promise((resolve) => (decline = resolve)));
    const tap = await open();
    tap();
    tap();
    await Promise.resolve();
    // Nothing may be logged while the question is open, although the button has been tapped twice.
    expect(steps).toEqual([]);
    decline(false);
    await vi.waitFor(() => expect(steps).toEqual(['isActionAndCloseModals', 'home_and_reload']));
    expect(suggestLoginIfUnlogged).toHaveBeenCalledOnce();
  });

  // The component is destroyed between the request and its answer. The news about the balance must
  // still go out, while the empty log proves that neither a dismissal nor an action followed.
  it('shows the gift on the main page also when the sheet closes before the answer, and leads nowhere', async () => {
    let give!: () => void;
    mobileTrigger.mockReturnValue(new Promise<void>((resolve) => (give = resolve)));
    const balance = vi.fn();
    TestBed.inject(MainPageUpdateStateService).balanceMayHaveChanged$.subscribe(balance);
    const tap = await open();
    tap();
    await vi.waitFor(() => expect(mobileTrigger).toHaveBeenCalled());
    article.destroy();
    give();
    await vi.waitFor(() => expect(balance).toHaveBeenCalled());
    expect(steps).toEqual([]);
  });

  // This failure carries no `success: false`, unlike the refusal in the next test, so the gift may
  // have been made and the balance has to be asked for anew.
  it('has the balance renewed when no answer tells whether the gift was made', async () => {
    mobileTrigger.mockRejectedValueOnce({ error_description: 'Нет связи' });
    const balance = vi.fn();
    TestBed.inject(MainPageUpdateStateService).balanceMayHaveChanged$.subscribe(balance);
    const tap = await open();
    tap();
    await vi.waitFor(() => expect(balance).toHaveBeenCalled());
  });

  it('stays open and says why when the gift cannot be made, for another try', async () => {
    const reason = 'Подарок уже у вас';
    // Rejects only once: the second tap falls back to the fake from `beforeEach`, which logs
    // 'gift'.
    mobileTrigger.mockRejectedValueOnce({ success: false, error_description: reason });
    const tap = await open();
    tap();
    await vi.waitFor(() => expect(steps).toEqual([reason]));
    await Promise.resolve();
    tap();
    // The first entry is the alert's message, so the steps of the second try begin after it.
    await vi.waitFor(() =>
      expect(steps.slice(1)).toEqual(['gift', 'isActionAndCloseModals', 'home_and_reload']),
    );
  });
});
