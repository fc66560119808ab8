/*
 * Renders the default block with real arithmetic and a mocked navigation, then reads the counts
 * and icons back from the DOM. The table covers the choice between one promotion with its icons
 * and several cards; the last test covers what a tap hands to the sheet. The two builders make
 * items of either kind with 5 as the visible maximum.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import type { MainPageBlock } from '../../state/main-page/main-page.records';
import { BlockShtampsUtilsService } from './block-shtamps-utils.service';
import { DefaultRedesignedBlockShtampsComponent } from './default-redesigned-block-shtamps.component';

const openShtampsModal = vi.fn();

/**
 * max_value is 6 because the gift counts as the last purchase, so these cards show a total of 5.
 */
const stamps = (promotion_title: string, value: number): MainPageBlock => ({
  type: 'shtamps',
  title: 'Подарки',
  shtamps_options: { promotion_title, logo: 'coffee', surprise_logo: 'surprise1' },
  counter: { max_value: 6 },
  counter_value: [{ value }],
});
const subscription = (promotion_title: string, value: number, expire_at: string): MainPageBlock => ({
  type: 'shtamps',
  title: 'Абонементы',
  shtamps_options: { promotion_title, logo: 'lunch' },
  subscription: { init_value: 5 },
  subscription_value: [{ value, expire_at }],
});

async function show(...data: MainPageBlock[]): Promise<HTMLElement> {
  // The service is not provided in root, so it has to be listed here when the component is created
  // without its parent.
  TestBed.configureTestingModule({
    providers: [BlockShtampsUtilsService, { provide: NavigationService, useValue: { openShtampsModal } }],
  });
  const block = TestBed.createComponent(DefaultRedesignedBlockShtampsComponent, {
    bindings: [inputBinding('block', () => ({ type: 'shtamps', data }))],
  });
  await block.whenStable();
  return block.nativeElement as HTMLElement;
}

const counters = (element: Element) => [...element.querySelectorAll('.count')].map((one) => one.textContent);
/**
 * Gives one character for each icon, in DOM order. The gift has a shtamps-icon- class too, so 2
 * stamps of 5 read as xx---- with six characters.
 */
const marks = (element: Element) =>
  [...element.querySelectorAll('[class*="shtamps-icon-"]')]
    .map((icon) => (icon.classList.contains('stamp-icon-buyed') ? 'x' : '-'))
    .join('');

it.each([
  {
    of: 'one promotion: its stamps and the gift',
    data: [stamps('Кофе', 2)],
    shown: ['2/5'],
    icons: 'xx----',
  },
  { of: 'an earned gift', data: [stamps('Кофе', 5)], shown: ['5/5'], icons: 'xxxxxx' },
  {
    of: 'the subscription that ends first, with the used visits marked',
    data: [subscription('Ужины', 5, '2027-01-01'), subscription('Обеды', 2, '2026-01-01')],
    shown: ['2/5'],
    icons: 'xxx--',
  },
  {
    of: 'the last three of many promotions',
    data: [stamps('1', 1), stamps('2', 2), stamps('3', 3), stamps('4', 4)],
    shown: ['2/5', '3/5', '4/5'],
    icons: '---',
  },
  {
    of: 'the best stamp card beside the first subscription',
    data: [stamps('1', 1), subscription('Обеды', 2, '2026-01-01'), stamps('4', 4)],
    shown: ['4/5', '2/5'],
    icons: '--',
  },
  { of: 'nothing without a promotion', data: [{ type: 'shtamps' }], shown: [], icons: '' },
])('shows $of', async ({ data, shown, icons }) => {
  const element = await show(...data);
  expect(counters(element)).toEqual(shown);
  expect(marks(element)).toBe(icons);
});

it('opens the sheet of the kind that was tapped, under its own title', async () => {
  const element = await show(stamps('Кофе', 1), subscription('Обеды', 2, '2026-01-01'));
  // Each click reaches the mock before the first await of clickShtampEvent, so both calls are
  // recorded when the loop ends. The mock is shared by the whole file, and this exact list of
  // calls relies on no other test tapping.
  for (const button of element.querySelectorAll('button')) button.click();
  expect(openShtampsModal.mock.calls).toMatchObject([
    [{ title: 'Подарки', type: 'shtamp', data: [{ data: [{ value: 1 }] }] }],
    [{ title: 'Абонементы', type: 'subscription', data: [{ data: [{ value: 2 }] }] }],
  ]);
});
