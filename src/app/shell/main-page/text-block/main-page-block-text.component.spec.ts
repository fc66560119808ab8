/*
 * Checks the text block in a real document: how far its styles reach, what is left of its markup,
 * and which taps become actions. Both tests go through showText, which renders a block with a
 * spied tap service and hands back the box from the shadow root.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { blockProviders } from '../../../../testing/block-providers';
import type { MainPageBlock } from '../../../state/main-page/main-page.records';
import { MainPageBlockTextComponent } from './main-page-block-text.component';

async function showText(block: Partial<MainPageBlock>) {
  const tap = vi.fn();
  TestBed.configureTestingModule({ providers: blockProviders(375, { tap }) });
  const component = TestBed.createComponent(MainPageBlockTextComponent, {
    bindings: [inputBinding('block', () => ({ type: 'text', ...block }))],
  });
  await component.whenStable();
  const host = component.nativeElement as HTMLElement;
  // Computed styles need an element that is attached to the document.
  document.body.append(host);
  return { host, tap, box: host.shadowRoot!.querySelector<HTMLElement>('.box')! };
}

it('keeps the styles of its text to itself, and no code', async () => {
  // Stands outside the block, to show that the text's rule for p does not reach it.
  const paragraph = document.body.appendChild(document.createElement('p'));
  const { box } = await showText({
    style: { customCss: '.element p { opacity: 0.5 }' },
    text_content: {
      text: '<style>p { color: rgb(1, 2, 3) }</style><p>Зерно</p><img src="x" onerror="alert()">',
    },
  });
  // The text appears later than the first render, because the sanitizer is loaded on demand.
  await vi.waitFor(() => expect(box.textContent).toContain('Зерно'));
  expect(getComputedStyle(box.querySelector('p')!)).toMatchObject({ color: 'rgb(1, 2, 3)', opacity: '0.5' });
  expect(getComputedStyle(paragraph).color).not.toBe('rgb(1, 2, 3)');
  expect(box.innerHTML).not.toContain('onerror');
});

it('leads where its text does, and is a button only then', async () => {
  const { box, tap } = await showText({
    text_content: {
      text: 'Обжарочная <a href="#map">на карте</a>',
      action_code: 'content_item',
      action_params: 'roastery',
    },
  });
  // Until the link is there, the click on null throws and waitFor tries again.
  await vi.waitFor(() => box.querySelector('a')!.click());
  expect(tap).not.toHaveBeenCalled();
  box.click();
  expect(tap).toHaveBeenCalledWith('text', {
    action: 'content_item',
    param: 'roastery',
    showCaseId: undefined,
  });
  expect(box.role).toBe('button');

  // showText configures the test module anew, which is refused once the module has been used.
  TestBed.resetTestingModule();
  expect((await showText({})).box.role).toBeNull();
});
