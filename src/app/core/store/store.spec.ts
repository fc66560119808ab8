/*
 * Checks how changes travel from a dispatch to those who read the state: through `select`, through
 * a snapshot, and through a signal behind a state service. All of it happens synchronously, so no
 * test waits for anything.
 */
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderCommentState, SetComment } from '../../state/order-comment/order-comment.state';
import { action } from './define-state';
import { Store } from './store';

describe('Store', () => {
  let store: Store;
  beforeEach(() => (store = TestBed.inject(Store)));

  const comment = () => store.select(OrderCommentState, (record) => record.comment);

  it('has the change in place when a dispatch inside a listener returns', () => {
    const seenInside: string[] = [];
    const seenAfter: string[] = [];
    comment().subscribe((text) => {
      if (text !== 'first') return;
      store.dispatch(SetComment({ comment: 'second' }));
      seenInside.push(store.selectSnapshot(OrderCommentState).comment);
    });
    // Listens later, so the outer dispatch reaches it after the inner one.
    comment().subscribe((text) => seenAfter.push(text));

    // The first listener dispatches 'second' before the later one has heard of 'first'. The inner
    // dispatch gives that one 'second'; when the outer one reaches it, the snapshot still says
    // 'second', and the repeat is dropped.
    store.dispatch(SetComment({ comment: 'first' }));

    expect(seenInside).toEqual(['second']);
    expect(seenAfter).toEqual(['', 'second']);
  });

  it('calls listeners only when their own value changes', () => {
    const seen = vi.fn();
    store.select(OrderCommentState, (record) => record.requiredComment).subscribe(seen);
    store.dispatch(SetComment({ comment: 'Без лука' }));
    store.dispatch(action('[Nobody] Handles this')());
    // The one call came with the subscription. An action without a handler changes nothing and
    // throws nothing.
    expect(seen).toHaveBeenCalledTimes(1);
  });

  it('keeps a computation up to date with what it has read through a service', () => {
    const orderCommentStateService = TestBed.inject(OrderCommentStateService);
    const $length = computed(() => orderCommentStateService.comment.length);
    // This first reading caches 0, so the 8 below proves that the dispatch made the computation
    // run again.
    expect($length()).toBe(0);
    orderCommentStateService.setComment('Без лука');
    expect($length()).toBe(8);
  });
});
