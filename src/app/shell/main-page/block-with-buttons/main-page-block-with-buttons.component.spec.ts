/*
 * Renders a block of two picture buttons on a screen 800 pixels wide and checks layout, picture
 * size, spoken names and the tap that is passed on. One button matches a menu entry and the other
 * doesn't, which covers both ways of naming.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { blockProviders } from '../../../../testing/block-providers';
import { NavigationStateService } from '../../../state/menus/navigation-state.service';
import { MainPageBlockWithButtonsComponent } from './main-page-block-with-buttons.component';

it('shows its buttons side by side, each leading its own way', async () => {
  const tap = vi.fn();
  TestBed.configureTestingModule({ providers: blockProviders(800, { tap }) });
  // Shares the action catalog with the first button, which is therefore called by this title
  // instead of the block's.
  TestBed.inject(NavigationStateService).setLeftMenuItems([{ title: 'Меню', action: 'catalog' }]);
  const row = TestBed.createComponent(MainPageBlockWithButtonsComponent, {
    bindings: [
      inputBinding('block', () => ({
        type: 'block_with_buttons',
        title: 'Быстрый вход',
        style: { marginHorizontal: 16, borderWidthHorizontal: 1 },
        block_options: true,
        block_content: [
          { file: 'https://cdn/menu.png', action_code: 'catalog' },
          {
            file: 'https://cdn/tea.png',
            action_code: 'shop_group',
            action_params: 'tea',
            upper_block_product_showcase_id: 'evening',
          },
        ],
      })),
    ],
  });
  await row.whenStable();
  const host = row.nativeElement as HTMLElement;
  // Computed styles, including custom properties, need the element to be in the document.
  document.body.append(host);
  expect(getComputedStyle(host).getPropertyValue('--buttons-per-view')).toBe('2');
  // The frame leaves 800 - 2 * 16 - 2 * 1 = 766 pixels. Without image_param the aspect is 2, so
  // the height is 383, and the coefficient 2 doubles both to 1532x766.
  expect(host.querySelector('img')!.src).toContain('/1532x766/https://cdn/menu.png');

  const buttons = [...host.querySelectorAll('button')];
  expect(buttons.map(({ ariaLabel }) => ariaLabel)).toEqual(['Меню', 'Быстрый вход, 2 из 2']);
  // The second button carries all the optional fields, so the tap shows each one under its new
  // name.
  buttons[1].click();
  expect(tap).toHaveBeenCalledWith('buttonRow', {
    action: 'shop_group',
    param: 'tea',
    title: 'Быстрый вход',
    showCaseId: 'evening',
  });
});
