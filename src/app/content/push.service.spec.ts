/*
 * Runs the push service against a mocked plugin, whose events come from a real BrowserEvents
 * emitter, so that a case can play the phone by calling notifyListeners. start() builds the
 * module, reaches the milestone of the app's start and runs init(), by which the service begins to
 * listen. The cases then look at what reaches the backend, the toast and the navigation. By
 * default the phone is an Android one that asks for permission and gets it.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../core/api/api.service';
import { AuthService } from '../core/auth/auth.service';
import { NavigationService } from '../core/navigation/navigation.service';
import { ToastControllerService } from '../core/overlay/toast-controller.service';
import { PlatformService } from '../core/platform/platform.service';
import { BrowserEvents } from '../core/platform/plugin-events';
import { PushEvents, PushNotificationsPlugin } from '../core/platform/push-notifications.plugin';
import { StartProgressService } from '../core/start/start-progress.service';
import { UnreadMessagesService } from '../state/unread-messages/unread-messages.service';
import { PushService } from './push.service';

describe('PushService', () => {
  const phone = { isIos: false, isAndroid: true, platform: 'android', version: '14' };
  const auth = { isLogged: true, suggestLoginIfUnlogged: vi.fn() };
  const addPushDevice = vi.fn();
  const openMessagesListModal = vi.fn();
  const showPushToast = vi.fn();
  const setUnreadMessages = vi.fn();
  // Made anew for each case, so that listeners of an earlier service don't hear the events of this
  // one.
  let events: BrowserEvents<PushEvents>;
  // addListener looks up the emitter at each call, because beforeEach replaces it. It is a plain
  // function, so resetting the mocks leaves it working.
  const plugin = {
    addListener: ((name, listener) => events.addListener(name, listener)) as typeof events.addListener,
    checkPermissions: vi.fn(),
    requestPermissions: vi.fn(),
    createChannel: vi.fn(),
    register: vi.fn(),
    removeAllDeliveredNotifications: vi.fn(),
  };

  async function start(isNative = true): Promise<PushService> {
    const platform = { ...phone, isNativePlatform: () => isNative, ready: async () => undefined };
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { addPushDevice } },
        { provide: AuthService, useValue: auth },
        { provide: NavigationService, useValue: { openMessagesListModal } },
        { provide: PlatformService, useValue: platform },
        { provide: PushNotificationsPlugin, useValue: plugin },
        { provide: ToastControllerService, useValue: { showPushToast } },
        { provide: UnreadMessagesService, useValue: { setUnreadMessages } },
      ],
    });
    // The service waits for this before it opens the list. If it weren't reached, the cases that
    // expect the list would find it unopened.
    TestBed.inject(StartProgressService).settled.reach();
    const pushService = TestBed.inject(PushService);
    await pushService.init();
    return pushService;
  }

  beforeEach(() => {
    vi.resetAllMocks();
    events = new BrowserEvents();
    plugin.checkPermissions.mockResolvedValue({ receive: 'prompt' });
    plugin.requestPermissions.mockResolvedValue({ receive: 'granted' });
    // The token arrives while register() is still running, so the service should be listening
    // before it registers.
    plugin.register.mockImplementation(async () =>
      events.notifyListeners('registration', { value: 'token' }),
    );
    addPushDevice.mockResolvedValue({});
    auth.suggestLoginIfUnlogged.mockResolvedValue(true);
  });

  it('registers the phone once for each token', async () => {
    const service = await start();
    await service.init();
    // The same token for the second time, after the one from register(). Together with the
    // repeated init() it must not lead to another request.
    events.notifyListeners('registration', { value: 'token' });
    events.notifyListeners('registration', { value: 'other' });
    expect(plugin.createChannel).toHaveBeenCalledOnce();
    // The arrays are compared by length, too, so a third request would fail the case.
    expect(addPushDevice.mock.calls).toMatchObject([
      [{ id: 'token', platform: 'android', version: '14' }],
      [{ id: 'other' }],
    ]);
  });

  it('leaves a browser alone, and a customer who has refused', async () => {
    await start(false);
    expect(plugin.checkPermissions).not.toHaveBeenCalled();
    // The service remembers that it was initialized, and a module in use can't be configured
    // again, so the second start needs a fresh one.
    TestBed.resetTestingModule();
    plugin.requestPermissions.mockResolvedValue({ receive: 'denied' });
    await start();
    expect(plugin.register).not.toHaveBeenCalled();
  });

  it('tells of a message while the app runs, and shows it in the list, which it opens unless it is there', async () => {
    const service = await start();
    const shown = vi.fn();
    service.messagesWanted$.subscribe(shown);
    const receive = async (role: string) => {
      showPushToast.mockResolvedValue(role);
      events.notifyListeners('pushNotificationReceived', {});
      // The listeners aren't awaited by the emitter; the timeout lets their promises finish first.
      await new Promise((later) => setTimeout(later));
    };
    await receive('timeout');
    service.isMessageComponentOpened = true;
    await receive('info');
    expect(setUnreadMessages).toHaveBeenCalledTimes(2);
    expect(openMessagesListModal).not.toHaveBeenCalled();
    // Of the two messages so far, the first toast ran out and only updated the count. The second
    // was answered with info while the list was open, so it went to messagesWanted$ and not to the
    // navigation.
    expect(shown).toHaveBeenCalledOnce();
    service.isMessageComponentOpened = false;
    await receive('info');
    expect(openMessagesListModal).toHaveBeenCalledOnce();
  });

  it('leads from a tapped notification to the list, a guest by way of the login', async () => {
    await start();
    const tap = async () => {
      events.notifyListeners('pushNotificationActionPerformed', {});
      await new Promise((later) => setTimeout(later));
    };
    auth.isLogged = false;
    // Holds for the first tap only. The second gets true from beforeEach, so the list opens on the
    // result of the login, although isLogged is still false here.
    auth.suggestLoginIfUnlogged.mockResolvedValueOnce(false);
    await tap();
    expect(openMessagesListModal).not.toHaveBeenCalled();
    await tap();
    expect(openMessagesListModal).toHaveBeenCalledWith({ fromPush: true });
  });
});
