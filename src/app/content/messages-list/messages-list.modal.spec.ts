/*
 * Drives the messages sheet through its rendered DOM, with the backend, login, clock and
 * navigation mocked, while reading, grouping and filtering of the messages run for real. Most
 * cases go through open(), which sets the backend's answer, creates the component and returns
 * helpers to read and tap. The case about closing builds the component itself, as it must destroy
 * it before the answer comes. The mocks are shared by the cases, so they are reset before each
 * one.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { ClockService } from '../../core/clock/clock.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { UnreadMessagesStateService } from '../../state/unread-messages/unread-messages-state.service';
import { FeedbackThanksService } from '../feedback/feedback-thanks.service';
import { MessagesListModal } from './messages-list.modal';

describe('the list of messages', () => {
  const pushNotificationList = vi.fn();
  const pushNotificationsRead = vi.fn<(ids: string[]) => Promise<unknown>>();
  const navigation = { closeAllModals: vi.fn(), openFeedbackAddModal: vi.fn() };
  const doAction = vi.fn();

  // The date also serves as id and, cut to ten characters, as text, so an expectation on the texts
  // names the days shown. Messages count as read unless a case says otherwise, and so cause no
  // report to the backend.
  const message = (created_at: string, more: object = {}) => ({
    id: created_at,
    created_at,
    read: true,
    message: created_at.slice(0, 10),
    ...more,
  });

  async function open(list: object[]) {
    // Set before the component exists, since it asks for the list as soon as it starts.
    pushNotificationList.mockResolvedValue({ list });
    const sheet = TestBed.createComponent(MessagesListModal);
    await sheet.whenStable();
    const element = sheet.nativeElement as HTMLElement;
    return {
      // A function, not a value, so that each call reads the DOM as it is after the last tap.
      texts: () => [...element.querySelectorAll('.text')].map(({ textContent }) => textContent),
      element,
      async tap(name: string) {
        const buttons = [...element.querySelectorAll('button')];
        buttons.find(({ textContent }) => textContent.trim() === name)!.click();
        await sheet.whenStable();
      },
    };
  }

  beforeEach(() => {
    vi.resetAllMocks();
    pushNotificationsRead.mockResolvedValue({});
    // The token is there because unread messages are reported only with one. The fixed clock keeps
    // the limit of the last month independent of the day on which the suite runs.
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { pushNotificationList, pushNotificationsRead } },
        { provide: AuthService, useValue: { getToken: () => 'phone', ready: async () => undefined } },
        { provide: ClockService, useValue: { now: () => new Date('2027-03-31T12:00').getTime() } },
        { provide: NavigationService, useValue: navigation },
        { provide: NavigationActionService, useValue: { doAction } },
      ],
    });
  });

  it('begins with the last three, those of one day together, then shows the month, then all', async () => {
    const { element, tap, texts } = await open([
      message('2027-03-30 10:00:00+03:00'),
      message('2027-03-29 10:00:00+03:00'),
      message('2027-03-30 09:00:00+03:00'),
      // A month ago there was no 31st, so the month begins on March 3.
      message('2027-03-03 12:01:00+03:00'),
      message('2027-03-03 11:59:00+03:00'),
    ]);
    expect(texts()).toEqual(['2027-03-30', '2027-03-30', '2027-03-29']);
    expect(element.querySelector('time')?.textContent.trim()).toBe('30 марта 2027, 10:00');
    await tap('Показать предыдущие');
    // The limit is March 3 at 12:00, so the message of 12:01 comes in and that of 11:59 waits for
    // the next tap.
    expect(texts()).toEqual(['2027-03-30', '2027-03-30', '2027-03-29', '2027-03-03']);
    await tap('Показать предыдущие');
    expect(texts()).toHaveLength(5);
    expect(element.querySelector('#show-prev-button')).toBeNull();
  });

  it('tells the backend what has been read, and still shows it as new', async () => {
    TestBed.inject(UnreadMessagesStateService).setNumOfUnreadMessages(1);
    const unread = vi.fn();
    TestBed.inject(UnreadMessagesStateService).showUnreadMessages.subscribe(unread);
    const { element } = await open([message('2027-03-30', { read: false }), message('2027-03-29')]);
    expect(pushNotificationsRead).toHaveBeenCalledWith(['2027-03-30']);
    expect(unread).toHaveBeenLastCalledWith(0);
    // The component reports the ids but leaves its own messages as they came, so the one of the
    // 30th keeps its mark.
    expect(element.querySelectorAll('.unread')).toHaveLength(1);
  });

  it('leaves messages unread that come after the list has been closed', async () => {
    let answer!: (answer: object) => void;
    pushNotificationList.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const sheet = TestBed.createComponent(MessagesListModal);
    // Runs ngOnInit, so the request is already under way when the sheet is destroyed.
    sheet.detectChanges();
    sheet.destroy();
    answer({ list: [message('2027-03-30', { read: false })] });
    // The timeout fires after the pending promise callbacks. Without it the expectation would hold
    // merely because load() hadn't yet seen the answer.
    await new Promise((later) => setTimeout(later));
    expect(pushNotificationsRead).not.toHaveBeenCalled();
  });

  it('shows a feedback that was still on its way when its form was closed', async () => {
    const { texts } = await open([message('2027-03-29')]);
    pushNotificationList.mockResolvedValue({ list: [message('2027-03-30', { rating: 4 })] });
    TestBed.inject(FeedbackThanksService).feedbackSent$.next();
    // The reload is started by the subject and can't be awaited here, hence the repeated check.
    // The new answer replaces the old one, so the 29th is gone.
    await vi.waitFor(() => expect(texts()).toEqual(['2027-03-30']));
  });

  it('closes before it does what a message asks for, which may open another sheet', async () => {
    const button = { push_button_title: 'Все акции', push_button_action_code: 'content_category' };
    const { element, tap } = await open([
      message('2027-03-30', { ...button, push_button_action_params: 'news' }),
      message('2027-03-29', { push_button_title: 'Без действия' }),
    ]);
    expect(element.textContent).not.toContain('Без действия');
    // The check runs at the moment of closing, when the order of the two calls can still be told.
    // Afterwards both mocks would simply have been called.
    navigation.closeAllModals.mockImplementation(async () => expect(doAction).not.toHaveBeenCalled());
    await tap('Все акции');
    expect(navigation.closeAllModals).toHaveBeenCalled();
    expect(doAction).toHaveBeenCalledWith({
      action: 'content_category',
      action_param: 'news',
      title: 'Все акции',
    });
  });

  it('opens another site straight from the tap: browsers refuse its window later', async () => {
    const { tap } = await open([
      message('2027-03-30', { push_button_title: 'На сайт', push_button_action_code: 'url_external' }),
    ]);
    // The reverse of the case above: by the time the sheets close, the action must already have
    // been started.
    navigation.closeAllModals.mockImplementation(async () => expect(doAction).toHaveBeenCalledOnce());
    await tap('На сайт');
    expect(navigation.closeAllModals).toHaveBeenCalledOnce();
  });

  it('shows feedback with what it was about, and planted markup as the words that it is', async () => {
    const evil = '<img src=x onerror=alert(1)>';
    // The images arrive as JSON text. One message has text that is no JSON, the other a list whose
    // entries hold no picture, and neither may keep the messages from being drawn.
    const { element } = await open([
      message('2027-03-30', {
        message: evil,
        rating: 3,
        order_type: 'delivery',
        order_code: evil,
        shipping_address: { city: 'Москва', street: 'Тверская', house: '7', building: '2', apartment: '12' },
        images: 'no list',
      }),
      message('2027-03-29', { images: '[null, {}]' }),
    ]);
    expect(element.querySelector('.order-header')?.textContent).toBe(
      `Доставка, Москва, Тверская, 7,  2, кв. 12\nЗаказ №${evil}`,
    );
    expect(element.querySelectorAll('.stars .active')).toHaveLength(3);
    expect(element.querySelector('.text')?.textContent).toBe(evil);
    // Parsed as markup, the text or the order code would have left an img element here.
    expect(element.querySelector('img')).toBeNull();
  });
});
