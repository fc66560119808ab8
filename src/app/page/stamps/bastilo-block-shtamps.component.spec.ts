/*
 * Renders RedesignedBlockShtampsComponent for an organisation with isBastiloy set, clicks its
 * button and records where that leads. The sheet and the general action are stubs that write into
 * one list, so a case shows which of them was called and with what.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { NavigationActionService } from '../navigation-action/navigation-action.service';
import { RedesignedBlockShtampsComponent } from './redesigned-block-shtamps.component';

it.each([
  { link: 'content_item', link_params: '7', opened: ['sheet', { itemId: '7' }] },
  { link: 'catalog', link_params: '', opened: ['action', { action: 'catalog', action_param: '' }] },
  { link: '', link_params: '7', opened: undefined },
])("counts on the brand's picture and leads to its link: $link", async ({ opened, ...shtamps_options }) => {
  const calls: unknown[] = [];
  const openContentShowModal = (props: object) => calls.push(['sheet', props]);
  const doAction = (request: object) => calls.push(['action', request]);
  TestBed.configureTestingModule({
    providers: [
      { provide: OrgService, useValue: { isBastiloy: true } },
      { provide: NavigationService, useValue: { openContentShowModal } },
      { provide: NavigationActionService, useValue: { doAction } },
    ],
  });
  // Two values, so that the expected 3 can be neither the larger 5 nor the sum 8.
  const counter_value = [{ value: 3 }, { value: 5 }];
  const block = TestBed.createComponent(RedesignedBlockShtampsComponent, {
    bindings: [inputBinding('block', () => ({ type: 'shtamps', shtamps_options, counter_value }))],
  });
  await block.whenStable();
  const banner = (block.nativeElement as HTMLElement).querySelector('button')!;
  expect(banner.textContent.trim()).toBe('3');
  banner.click();
  // The row with an empty link still has link_params, which must not open anything by themselves.
  expect(calls).toEqual(opened ? [opened] : []);
});
