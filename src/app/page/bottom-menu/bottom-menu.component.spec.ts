/*
 * Tests the bottom menu as rendered, with three entries: a plain one, a raised picture and one
 * that opens content. The tap service and the platform are replaced, while the menu items and the
 * brand's style go through their own state services, as in the app. Each test builds the menu with
 * show, changes the style or the keyboard, and waits for the menu to be stable before it looks at
 * the elements.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { MetricaService } from '../../core/metrica/metrica.service';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { BrowserEvents } from '../../core/platform/plugin-events';
import { StyleSettings } from '../../core/style/style-settings';
import { StyleStateService } from '../../core/style/style-state.service';
import { MenuItem } from '../../state/menus/menu-item';
import { NavigationStateService } from '../../state/menus/navigation-state.service';
import { BlockTapService } from '../block-tap/block-tap.service';
import { BottomMenuComponent } from './bottom-menu.component';

describe('BottomMenuComponent', () => {
  const tap = vi.fn();
  // Lets a test raise keyboard events itself, through the same object on which the component
  // registers its listeners.
  const keyboard = new BrowserEvents<Record<string, object>>();
  // Shares its action with the first entry, so only is_unusual_icon can keep it from being marked
  // as the current page.
  const raised: MenuItem = {
    title: 'Карта',
    action: 'home',
    is_unusual_icon: true,
    unusual_img: 'card.png',
    unusual_border_width: 2,
    unusual_border_color: 'red',
    unusual_border_radius: 12,
  };
  const items: MenuItem[] = [
    { title: 'Главная', action: 'home', icon: 'home', class: 'app-icon-home' },
    raised,
    { title: 'Акция', action: 'content_item', action_param: '7' },
  ];

  async function show(isNative = false) {
    TestBed.configureTestingModule({
      providers: [
        { provide: ActivatedRoute, useValue: { snapshot: { data: { menuAction: 'home' } } } },
        { provide: BlockTapService, useValue: { tap } },
        { provide: KeyboardPlugin, useValue: keyboard },
        { provide: MetricaService, useValue: {} },
        { provide: PlatformService, useValue: { isNativePlatform: () => isNative } },
      ],
    });
    TestBed.inject(NavigationStateService).setBottomMenuItems(items);
    const menu = TestBed.createComponent(BottomMenuComponent);
    await menu.whenStable();
    const element = menu.nativeElement as HTMLElement;
    // The buttons are matched to the items by position, so the order of items matters.
    const [home, card, offer] = element.querySelectorAll('button');
    return { menu, home, card, offer, picture: element.querySelector('img')! };
  }

  it('marks the entry of the page, but never a picture', async () => {
    const { home, card, offer } = await show();
    expect([home, card, offer].map((button) => button.ariaCurrent)).toEqual(['page', null, null]);
    offer.click();
    expect(tap).toHaveBeenCalledWith('bottomMenu', { action: 'content_item', param: '7', title: 'Акция' });
  });

  it('takes the look that the brand sends after the page has been built', async () => {
    const { menu, home, picture } = await show();
    expect(home.className).toContain('icon-top');
    expect(picture.style).toMatchObject({ border: '2px solid red', borderRadius: '12px', bottom: '10px' });

    // Style changes reach the page through signals, so the elements are up to date only after the
    // wait.
    const dress = async (style: Partial<StyleSettings>) => {
      TestBed.inject(StyleStateService).setStyle(style);
      await menu.whenStable();
    };
    // The component looks for "bottom" only between unusual-icon and the next closing brace. The
    // rule for the link lies behind that brace, so the picture keeps its own 10px.
    await dress({ bottomMenu: { icon_type: 'left' }, customCss: '.unusual-icon { top: 0 } a { bottom: 0 }' });
    expect(home.className).toContain('icon-end');
    expect(picture.style.bottom).toBe('10px');
    // Now the rule of the icon itself holds "bottom", and the inline value gives way to it.
    await dress({ bottomMenu: { icon_type: 'only' }, customCss: '.unusual-icon { bottom: 24px }' });
    expect(home.className).toContain('label-hide');
    expect(picture.style.bottom).toBe('');
  });

  it('keeps raised pictures off the field above a phone keyboard', async () => {
    // Must be native, since the component adds keyboard listeners on no other platform.
    const { menu, picture } = await show(true);
    keyboard.notifyListeners('keyboardWillShow', {});
    await menu.whenStable();
    expect(picture.hidden).toBe(true);
    keyboard.notifyListeners('keyboardDidHide', {});
    await menu.whenStable();
    expect(picture.hidden).toBe(false);
  });
});
