/*
 * Opens a small sheet through `NavigationService` and pulls it with imitated touches, to check
 * when `ModalSwipeToCloseDirective` closes it and how far it follows the finger. The visible
 * height is fixed, so the distances in the tests can be compared with exact triggers.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { ReplaySubject } from 'rxjs';
import { MODAL_REGISTRY } from '../navigation/modal-registry';
import { NavigationService } from '../navigation/navigation.service';
import { ModalSwipeToCloseDirective } from './modal-swipe-to-close.directive';
import { PATIENCE } from '../../../testing/patience';

@Component({
  selector: 'app-test-sheet',
  imports: [ModalSwipeToCloseDirective],
  template: `
    <div class="sheet-content" appModalSwipeToClose [viewWillEnterEvent]="viewWillEnter"><ul></ul></div>
    <footer class="sheet-footer"></footer>
  `,
})
class TestSheet {
  /**
   * Replays its last event, so the directive learns of the entering even if it subscribes
   * afterwards.
   */
  protected readonly viewWillEnter = new ReplaySubject<void>(1);
  ionViewWillEnter(): void {
    this.viewWillEnter.next();
  }
}

const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));

/**
 * Moves from 0 to `distance` in two halves and calls `onMove` after each, while the finger is
 * still down.
 */
async function pull(element: Element, distance: number, onMove?: (movedBy: number) => void): Promise<void> {
  const touch = (type: string, clientY: number) => {
    const event = new Event(type, { bubbles: true });
    element.dispatchEvent(Object.assign(event, { changedTouches: [{ clientX: 100, clientY }] }));
  };
  touch('touchstart', 0);
  // The toolkit takes a touch for a pull only after its first few pixels.
  touch('touchmove', 20);
  for (const share of [0.5, 1]) {
    touch('touchmove', distance * share);
    // The toolkit hands moves on once per frame; without this wait `onMove` would read the old
    // position.
    await frame();
    onMove?.(distance * share);
  }
  touch('touchend', distance);
}

describe('A sheet with 500 px of visible content', () => {
  let sheet: HTMLIonModalElement;
  let content: HTMLElement;
  let wrapper: HTMLElement;

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ useSetInputAPI: true, animated: false }),
        { provide: MODAL_REGISTRY, useValue: { CutleryModal: async () => TestSheet } },
      ],
    });
    void TestBed.inject(NavigationService).openCutleryModal();
    sheet = await vi.waitUntil(
      () => document.querySelector<HTMLIonModalElement>('ion-modal.show-modal:not(.overlay-hidden)'),
      PATIENCE,
    );
    content = sheet.querySelector<HTMLElement>('.sheet-content') as HTMLElement;
    wrapper = sheet.shadowRoot?.querySelector('.modal-wrapper') as HTMLElement;
    // With the default `triggerDeltaY` of 20 percent, a pull on the content has to exceed 100 px.
    Object.defineProperty(content, 'clientHeight', { value: 500 });
    // The directive sets up its gesture in a timeout and after an await, so a pull made at once
    // would meet no gesture.
    await new Promise((resolve) => setTimeout(resolve, 50));
  });

  afterEach(() => TestBed.inject(NavigationService).removeAllModals());

  // On the content 60 px stays below the trigger of 100 and 110 passes it; on the footer the limit
  // is a fixed 50 px.
  it.each([
    ['.sheet-content', 60, false],
    ['.sheet-content', 110, true],
    ['.sheet-footer', 40, false],
    ['.sheet-footer', 55, true],
  ])('pulled down on its %s by %i px closes: %s', async (part, distance, isClosed) => {
    // A pull on the footer counts even while the content is scrolled down.
    if (part === '.sheet-footer') content.scrollTop = 200;
    await pull(sheet.querySelector(part) as Element, distance);
    if (isClosed) await vi.waitUntil(() => !sheet.isConnected, PATIENCE);
    else await new Promise((resolve) => setTimeout(resolve, 100));
    expect(sheet.isConnected).toBe(!isClosed);
    expect(wrapper.style.translate).toBe('');
  });

  it('follows the finger only from the top of all that scrolls, and not at all while it is locked', async () => {
    const places: string[] = [];
    const follow = () => places.push(wrapper.style.translate);
    content.scrollTop = 200;
    await pull(content, 50, (movedBy) => {
      // At 25 px this brings the content to its top, 200 - 8 * 25 = 0. The pull counts from there,
      // so at 50 px the sheet has moved by 25.
      content.scrollTop = 200 - 8 * movedBy;
      follow();
    });
    const list = content.querySelector('ul')!;
    // The content is at its top by now, but the list under the finger is not, and that alone holds
    // the sheet.
    list.scrollTop = 40;
    await pull(list, 300, follow);
    sheet.canDismiss = false;
    await pull(content, 300, follow);
    expect(places.filter(Boolean)).toEqual(['0px 25px']);
  });
});
