/*
 * Drives the refresher with made-up touch events on the element around it and checks the state
 * class there, the control's inline styles and the refresh events. A small host page can remove
 * the control or forbid pulling, and keeps the emitted instances so that a case can end a refresh
 * itself.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { RefresherComponent } from './refresher.component';

@Component({
  imports: [RefresherComponent],
  template: `
    <main>
      @if ($isShown()) {
        <app-refresher [allowRefresher]="$isAtTop()" (onRefresh)="refreshed.push($event.target)" />
      }
    </main>
  `,
})
class PageComponent {
  readonly $isShown = signal(true);
  readonly $isAtTop = signal(true);
  readonly refreshed: RefresherComponent[] = [];
}

async function openPage() {
  vi.useFakeTimers();
  const fixture = TestBed.createComponent(PageComponent);
  fixture.detectChanges();
  const page = fixture.componentInstance;
  const container = (fixture.nativeElement as HTMLElement).querySelector('main')!;
  const control = container.querySelector<HTMLElement>('app-refresher')!;
  const tremble = 4;
  const touch = (type: string, y = 0, x = 0) => {
    const event = Object.assign(new Event(type, { cancelable: true }), {
      changedTouches: [{ identifier: 1, screenX: x, screenY: y + tremble }],
    });
    container.dispatchEvent(event);
    return event;
  };
  const pull = (...path: number[]) => {
    // The finger comes down at 0 and its first move ends at 4, just enough to count as a pull.
    // That 4 becomes the offset, so each later y in the path equals the pulled distance.
    touch('touchstart', -tremble);
    touch('touchmove');
    return path.map((y) => touch('touchmove', y)).at(-1)!;
  };
  // Passes the 400 ms fallback in transitionEnd(); the async form also runs the promise callbacks
  // that put the control at rest.
  const transition = () => vi.advanceTimersByTimeAsync(400);
  return { fixture, page, container, control, touch, pull, transition };
}

afterEach(() => vi.useRealTimers());

it('refreshes once when it was pulled far enough, and turns until the page has loaded', async () => {
  const { page, container, control, touch, pull, transition } = await openPage();
  pull(75);
  // 75 of 150 is 0.5, cubed 0.125: an eighth of a turn is 45 degrees, and 75 / 2.5 is 30 pixels.
  expect(control.style.transform).toBe('translate(-50%, 30px) rotate(45deg)');
  expect(control.style.opacity).toBe('0.125');
  touch('touchmove', 150);
  touch('touchend', 150);
  // Ignored while refreshing: move() returns as busy, and end() matches neither branch.
  pull(200);
  touch('touchend', 200);
  expect(page.refreshed).toHaveLength(1);
  expect(container.className).toBe('pull-to-refresh--refreshing');
  expect(control.style.transform).toBe('translate(-50%, 60px)');

  page.refreshed[0].hideRefresher();
  await transition();
  expect(container.className).toBe('');
  pull(160);
  expect(container.className).toBe('pull-to-refresh--reached');
});

// The threshold is 150: 149 stays below it, going back to 100 turns 'reached' into 'pulling'
// again, and touchcancel aborts even at 170.
it.each([
  { how: 'let go too early', path: [149], end: 'touchend' },
  { how: 'pushed back', path: [170, 100], end: 'touchend' },
  { how: 'interrupted by the system', path: [170], end: 'touchcancel' },
])('does not refresh when $how', async ({ path, end }) => {
  const { page, container, touch, pull, transition } = await openPage();
  pull(...path);
  touch(end, path.at(-1));
  await transition();
  expect(page.refreshed).toEqual([]);
  expect(container.className).toBe('');
});

it('leaves scrolling to the page unless it pulls', async () => {
  const { fixture, page, container, touch, pull } = await openPage();
  touch('touchstart');
  expect(touch('touchmove', -20).defaultPrevented).toBe(false);
  expect(touch('touchmove', 20, 30).defaultPrevented).toBe(false);
  expect(pull(20).defaultPrevented).toBe(true);
  // Removal in the middle of a pull must take the state class and the touch listeners off the
  // parent, which outlives the control.
  page.$isShown.set(false);
  fixture.detectChanges();
  expect(container.className).toBe('');
  expect(pull(20).defaultPrevented).toBe(false);

  page.$isShown.set(true);
  page.$isAtTop.set(false);
  fixture.detectChanges();
  expect(pull(20).defaultPrevented).toBe(false);
});
