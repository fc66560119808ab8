/*
 * Opens the outer sheet component with ready-made groups and checks the text and marks that reach
 * the DOM through the inner ones. Only navigation is mocked, and the groups bypass the service
 * that normally prepares them. Covered are the subscription texts, the toggling of one entry's
 * rules, and the limit on stamp groups together with the way to the sale points.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../../core/navigation/navigation.service';
import type { ShtampType, ShtampsModalEntry } from '../shtamps.records';
import { ShtampsMoreModalComponent } from './shtamps-more-modal.component';

const navigation = { salePointList: vi.fn().mockResolvedValue(undefined), closeModal: vi.fn() };

async function open(
  type: ShtampType,
  groups: { salePoint: string | null; entry: Partial<ShtampsModalEntry> }[],
): Promise<HTMLElement> {
  TestBed.configureTestingModule({ providers: [{ provide: NavigationService, useValue: navigation }] });
  // The entry is spread last, so a test can override the maximum of 5, and what it leaves out,
  // such as value, is really absent.
  const data = groups.map(({ salePoint, entry }) => ({
    salePoint,
    data: [{ maxValue: 5, openedShtamps: [0, 1, 2, 3, 4], ...entry }],
  }));
  const sheet = TestBed.createComponent(ShtampsMoreModalComponent, {
    bindings: [inputBinding('$type', () => type), inputBinding('$data', () => data)],
  });
  await sheet.whenStable();
  return sheet.nativeElement as HTMLElement;
}

const cards = (sheet: Element) => [...sheet.querySelectorAll('li')];

it('shows what is left of each subscription, until when and where', async () => {
  const sheet = await open('subscription', [
    { salePoint: 'Арбат', entry: { value: 2, expire_at: '2024-12-30T12:00:00' } },
    { salePoint: null, entry: { value: 0 } },
    { salePoint: null, entry: {} },
    { salePoint: null, entry: { value: 5 } },
  ]);
  expect(cards(sheet).map((card) => card.querySelector('.count')?.textContent)).toEqual([
    '2/5',
    '0/5',
    '5/5',
    '5/5',
  ]);
  // Marks count used visits: 2 left of 5 gives 3, and 0 left gives 5. A missing value counts as
  // unused, so the third card matches the fourth, which has all 5 left.
  expect(cards(sheet).map((card) => card.querySelectorAll('.stamp-icon-buyed').length)).toEqual([3, 5, 0, 0]);
  const [first, second] = cards(sheet).map(({ textContent }) => textContent);
  expect(first).toContain('30.12.2024');
  expect(first).toContain('Арбат');
  expect(second).toContain('Бессрочный');
  expect(second).toContain('Подпиской можно воспользоваться на любой точке');
});

it('opens and closes the rules of one subscription only', async () => {
  const description = 'Обед по будням';
  // Both entries have the same description, so only the state of each card can tell them apart.
  const sheet = await open('subscription', [
    { salePoint: null, entry: { description } },
    { salePoint: null, entry: { description } },
  ]);
  const openCards = () => cards(sheet).map((card) => card.textContent.includes(description));
  const button = cards(sheet)[1].querySelector('button')!;
  button.click();
  // The view is refreshed after the click and not within it, hence the waiting.
  await vi.waitFor(() => expect(openCards()).toEqual([false, true]));
  expect(button.textContent).toContain('Свернуть');
  button.click();
  await vi.waitFor(() => expect(openCards()).toEqual([false, false]));
});

it('keeps to three sale points of stamps, and leads to all of them', async () => {
  const sheet = await open(
    'shtamp',
    ['1', '2', '3', '4'].map((salePoint) => ({ salePoint, entry: {} })),
  );
  expect(cards(sheet).map((card) => card.querySelector('.count')?.textContent)).toEqual([
    '0/5',
    '0/5',
    '0/5',
  ]);
  sheet.querySelector<HTMLElement>('.places')!.click();
  // Right after the click the handler still awaits salePointList, so closeModal must not have run
  // yet. This proves the order of the two calls, and it holds only while no earlier test closes
  // the sheet.
  expect(navigation.closeModal).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(navigation.closeModal).toHaveBeenCalled());
});
