/*
 * Opens the page of a post task with stubbed services and a stubbed browser window, and taps its
 * buttons as a customer would. The helper open() sets all this up and returns the login and post
 * buttons. One test loses the answer to a post, the other runs where the window cannot be watched.
 * The api, alert and navigation stubs are shared, so they are reset before each test.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { AnswerCacheService } from '../../core/api/answer-cache.service';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { BrowserWindowPlugin } from '../../core/platform/browser-window.plugin';
import { SocialEarnBonusItemPage } from './social-earn-bonus-item.page';
import { SocialEarnBonusItemLoaderTarget } from './social-earn-bonus-item.resolver';

describe('a task in a social network', () => {
  const api = { socialVkGetToken: vi.fn(), socialVkPost: vi.fn(), socialEarnBonusList: vi.fn() };
  const alert = { alert: vi.fn(), error: vi.fn() };
  const navigation = { backTo: vi.fn() };

  async function open(canWatch = true) {
    const browserWindow = {
      canWatch: async () => ({ canWatch }),
      open: async () => undefined,
      close: async () => undefined,
      // The customer allows the login at once.
      addListener: async (name: string, listener: (event: { url: string }) => void) => {
        // Put off with a timer, so the page has its listener handle before the event comes. The
        // address carries the code "abc", which ends the login.
        if (name === 'loadstart') setTimeout(() => listener({ url: 'https://vk.example/#code=abc' }));
        return { remove: async () => undefined };
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ActivatedRoute, useValue: { snapshot: { data: {} } } },
        { provide: AlertService, useValue: alert },
        { provide: AnswerCacheService, useValue: { remove: vi.fn() } },
        { provide: ApiService, useValue: api },
        { provide: BrowserWindowPlugin, useValue: browserWindow },
        { provide: NavigationService, useValue: navigation },
      ],
    });
    // The flag makes it a VK task, and the 30 comes back in the text of the success alert.
    const data = Object.assign(new SocialEarnBonusItemLoaderTarget(), { is_type_vk: true, post_bonus: 30 });
    const page = TestBed.createComponent(SocialEarnBonusItemPage, {
      bindings: [
        inputBinding('data', () => data),
        inputBinding('type', () => 'post'),
        inputBinding('id', () => '7'),
      ],
    });
    await page.whenStable();
    const element = page.nativeElement as HTMLElement;
    // Taken by position: the first button in the list logs in, the second posts.
    const [login, post] = element.querySelectorAll<HTMLButtonElement>('li button');
    return { element, login, post };
  }

  // A reset also drops the prepared answers, so each test has to set those that it needs.
  beforeEach(() => vi.resetAllMocks());

  it('posts once for two quick taps, and finds out when only the answer was lost', async () => {
    api.socialVkGetToken.mockResolvedValue({ token: 'key' });
    const lost = { error_description: 'Нет связи', url: '' };
    // Rejects on each call, so the success below can only come from the task list.
    api.socialVkPost.mockRejectedValue(lost);
    // The list has the id as the number 7 while the page was given the text "7", and the two have
    // to be matched.
    api.socialEarnBonusList.mockResolvedValue({ groups: [], posts: [{ post_id: 7, done: true }] });
    const { login, post } = await open();
    expect(post.disabled).toBe(true);
    login.click();
    // The post button opens up only after the login has brought its key.
    await vi.waitUntil(() => !post.disabled);
    expect(login.disabled).toBe(true);
    post.click();
    // No wait between the two clicks, so the second comes before the page could be rendered as
    // busy.
    post.click();
    await vi.waitFor(() => expect(navigation.backTo).toHaveBeenCalled());
    // Comparing the whole list of calls also proves that there was just one.
    expect(api.socialVkPost.mock.calls).toEqual([[{ post_id: '7', token: 'key' }]]);
    expect(alert.alert).toHaveBeenCalledWith('Поздравляем!', 'Начислено +30 бонусов в подарок');
  });

  it('says so where nobody can learn what happens in the network', async () => {
    const { element, login } = await open(false);
    expect(element.textContent).toContain('Здесь это задание не выполнить');
    expect(login.disabled).toBe(true);
  });
});
