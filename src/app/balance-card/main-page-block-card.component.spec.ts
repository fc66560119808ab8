/*
 * Checks which card the main page block shows for an organisation, and that the block's margins
 * come from the style. The helper renders the block for a guest, attaches it to the document and
 * waits until a button appears. A failed fetch of an organisation's own card must end in the
 * default one.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { cardProviders } from '../../testing/card-providers';
import { PATIENCE } from '../../testing/patience';
import { organizationIds } from '../core/org/organization-ids';
import { StyleStateService } from '../core/style/style-state.service';
import { brandCards } from './brand-cards';
import { MainPageBlockCard } from './main-page-block-card.component';

async function showCard(organizationId: string) {
  TestBed.configureTestingModule({ providers: cardProviders(organizationId) });
  // Set before the component is created; the vertical 12 and horizontal 16 are expected back as
  // "12px 16px".
  TestBed.inject(StyleStateService).setStyle({
    blockBalanceVerticalMargin: 12,
    blockBalanceHorizontalMargin: 16,
  });
  const data = { success: true, blocks: [], logo: null, isLoggedIn: false };
  const fixture = TestBed.createComponent(MainPageBlockCard, {
    bindings: [inputBinding('data', () => data), inputBinding('block', () => ({ type: 'balance' }))],
  });
  const host = fixture.nativeElement as HTMLElement;
  // Computed styles are resolved for elements in the document, and the margin test reads them.
  document.body.append(host);
  // The card arrives asynchronously, so the presence of a button serves as the sign that it has
  // been rendered.
  await vi.waitFor(() => expect(host.querySelector('button')).not.toBeNull(), PATIENCE);
  return host;
}

it.each([
  ['bastiloy', organizationIds.bastiloy[0], 'block-card-bastil'],
  // Known for other things than a card.
  ['ambrisov', organizationIds.ambrisov[0], 'block-card-default'],
  ['any other', 'another', 'block-card-default'],
])('shows the card of the organisation: %s', async (_, organizationId, selector) => {
  const host = await showCard(organizationId);
  // Comparing the full list of children also proves that no second card is shown beside the
  // expected one.
  expect([...host.querySelector('div')!.children].map(({ localName }) => localName)).toEqual([selector]);
  expect(getComputedStyle(host).margin).toBe('12px 16px');
});

it('shows the default card rather than none when the own one cannot be fetched', async () => {
  // Rejecting this loader imitates a lost connection, and the silenced console keeps the expected
  // error out of the test output.
  vi.spyOn(brandCards, 'isKetto').mockRejectedValue(new Error('offline'));
  vi.spyOn(console, 'error').mockReturnValue();
  const host = await showCard(organizationIds.ketto[0]);
  expect(host.querySelector('block-card-default')).not.toBeNull();
});
