/*
 * Loads menus through MainMenuService with a stubbed backend, platform and storage, and reads the
 * outcome from NavigationStateService. Storage is a map that lives outside the injector, so a test
 * can rebuild every service and still find what was saved earlier. Most tests go through load(),
 * which sets the backend's answer, asks for the menu and returns the state to look at.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { PlatformService } from '../../core/platform/platform.service';
import { StorageService } from '../../core/storage/storage.service';
import { OrderStateService } from '../order/order-state.service';
import { MainMenuService } from './main-menu.service';
import { NavigationStateService } from './navigation-state.service';

const invite = { title: 'Позвать друга', action: 'invite_friend', icon: 'friend' };
const profile = { title: 'Мой профиль', action: 'profile', icon: 'profile' };
const waiter = { title: 'Позвать', action: 'call_waiter', icon: 'dinner' };

describe('MainMenuService', () => {
  const stored = new Map<string, unknown>();
  const platform = { isAndroid: false };
  const mainMenu = vi.fn();

  beforeEach(() => {
    stored.clear();
    platform.isAndroid = false;
    mainMenu.mockReset();
    start();
  });

  // Acts as a restart of the app: the singletons are dropped, and only what was written to the
  // stored map survives.
  function start(): void {
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { mainMenu } },
        { provide: PlatformService, useValue: platform },
        {
          provide: StorageService,
          useValue: {
            get: async (key: string) => ({ value: stored.get(key) ?? null }),
            set: async (key: string, value: unknown) => stored.set(key, value),
          },
        },
      ],
    });
  }

  const load = async (answer: object, cityId?: string | null) => {
    mainMenu.mockResolvedValue({ success: true, ...answer });
    await TestBed.inject(MainMenuService).callApiMainMenu(cityId, true);
    // One turn of the event loop lets work finish that the awaited call may have left running.
    await new Promise((resolve) => setTimeout(resolve));
    return TestBed.inject(NavigationStateService);
  };

  // After the restart null is passed as the city, so the '2' in the request can only come from
  // storage. A stored value that is no id, here true, is left out of the request.
  it('asks for the menu of the chosen city, and after a restart for the same one', async () => {
    await load({});
    expect(mainMenu).toHaveBeenLastCalledWith({}, true);
    await load({}, '2');
    start();
    await load({}, null);
    expect(mainMenu).toHaveBeenLastCalledWith({ city_id: '2' }, true);
    stored.set('cityId', true);
    start();
    await load({});
    expect(mainMenu).toHaveBeenLastCalledWith({}, true);
  });

  // An icon name isn't always its class: 'map' gets the placeholder and 'user-1-' a class with
  // another prefix. An unknown name leaves the class undefined but keeps the entry.
  it('gives entries their icons', async () => {
    const icons = ['map', 'gift-2', 'user-1-', 'no such word'];
    const side_menu = icons.map((icon) => ({ title: icon, action: 'profile', icon }));
    const menus = await load({ side_menu });
    expect(menus.$leftMenuItems().map((item) => item.class)).toEqual([
      'app-icon-placeholder',
      'app-icon-gift-2',
      'icon-user',
      undefined,
    ]);
  });

  // The platform is switched between two loads of one service, so it has to be looked at on each
  // load. The bottom menu keeps the invitation even on Android.
  it('leaves the invitation out of the side menu on Android only', async () => {
    const answer = { side_menu: [invite, profile], bottom_menu: [invite] };
    expect((await load(answer)).$leftMenuItems()).toHaveLength(2);
    platform.isAndroid = true;
    const menus = await load(answer);
    expect(menus.$leftMenuItems().map(({ action }) => action)).toEqual(['profile']);
    expect(menus.$bottomMenuItems()).toHaveLength(1);
  });

  // Only the entry that doesn't suit the place is replaced, and it takes the title of the rule;
  // the other keeps the backend's title. All three rounds share the same entry objects, so a
  // replacement made in place would spoil the later ones.
  it('offers the waiter at a table and the profile elsewhere, each time from the same stored answer', async () => {
    const orderStateService = TestBed.inject(OrderStateService);
    const answer = { bottom_menu: [profile, waiter] };
    const entries = async () =>
      (await load(answer)).$bottomMenuItems().map(({ action, title }) => `${action} ${title}`);

    expect(await entries()).toEqual(['profile Мой профиль', 'profile Профиль']);
    orderStateService.setDeskNumber('7');
    expect(await entries()).toEqual(['call_waiter Официант', 'call_waiter Позвать']);
    orderStateService.clearRegisteredDesk();
    expect(await entries()).toEqual(['profile Мой профиль', 'profile Профиль']);
  });

  it('keeps the menus until new ones have come, be it after a failure', async () => {
    const menus = await load({ bottom_menu: [profile] });
    // Has to follow load(), which waits for a real timer and would hang on a fake one. The real
    // timers come back even when an expectation fails.
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    // The first request fails and the second, made without another call from the test, brings a
    // null menu. After one second the old menu still shows; it goes only when that second answer
    // has come.
    mainMenu.mockRejectedValueOnce({ success: false }).mockResolvedValueOnce({ bottom_menu: null });
    await TestBed.inject(MainMenuService).callApiMainMenu();
    await vi.advanceTimersByTimeAsync(1000);
    expect(menus.$showBottomMenu()).toBe(true);
    await vi.advanceTimersByTimeAsync(5000);
    expect(menus.$showBottomMenu()).toBe(false);
  });
});
