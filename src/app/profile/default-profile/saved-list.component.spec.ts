/*
 * Plays a race between loading a list and deleting from it. The first fetch starts while "home" is
 * still stored, the removal empties the store, and the component has to fetch once more because
 * the first answer is still due. Both answers are held back and then let go in order, so the old
 * list comes in before the new one.
 */
import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../core/overlay/alert.service';
import { SavedListComponent, type SavedThings } from './saved-list.component';

it('brings back nothing that was deleted while the list was still on its way', async () => {
  const [$list, $loading] = [signal([{ id: 'home' }]), signal(false)];
  const answers: (() => void)[] = [];
  const things: SavedThings = {
    state: { $list, $loading },
    // As the backend has it at this moment.
    fetch: () => {
      // Taken when the request starts, not when it is answered; this makes the first answer
      // outdated.
      const list = stored;
      $loading.set(true);
      return new Promise((resolve) =>
        answers.push(() => {
          $list.set(list);
          $loading.set(false);
          resolve();
        }),
      );
    },
    add: vi.fn(),
    remove: async () => $list.set((stored = [])),
    forget: vi.fn(),
  };
  let stored = $list();
  TestBed.configureTestingModule({
    providers: [{ provide: AlertService, useValue: { confirm: async () => true } }],
  });
  const saved = TestBed.createComponent(SavedListComponent, {
    bindings: [
      inputBinding('things', () => things),
      ...['icon', 'emptyText', 'addText', 'question', 'addAction'].map((name) =>
        inputBinding(name, () => name),
      ),
    ],
  });
  saved.detectChanges();
  const removed = saved.componentInstance.askAndRemove('home');
  // The second fetch is the one that askAndRemove starts after the removal, on seeing $loading
  // still true.
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  for (const answer of answers) answer();
  await removed;
  expect($list()).toEqual([]);
});
