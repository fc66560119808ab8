/*
 * Runs the sheet manager against real toolkit modals in the document, with animations off, and
 * checks both the promises it returns and the elements left on screen. `open` is the common path:
 * it starts an opening, waits until one more sheet is shown and hands back the pending result with
 * the element, so that a test can close the sheet and then await what it gave. The sheets hang in
 * the document itself, outside any fixture, so whatever a test leaves open has to be removed after
 * it.
 */
import { Component, Injectable, Type, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { ModalService, SheetOptions } from './modal.service';
import { PATIENCE } from '../../../testing/patience';

/**
 * `ModalService` is abstract, so the injector needs a concrete class to create.
 */
@Injectable({ providedIn: 'root' })
class Sheets extends ModalService {}

@Component({ selector: 'app-test-sheet', template: '{{ $title() }}, from order: {{ $isFromOrder() }}' })
class TestSheet {
  readonly $title = input('');
  readonly $isFromOrder = input<boolean>();
}

@Component({ selector: 'app-broken-sheet', template: '' })
class BrokenSheet {
  constructor() {
    throw new Error('no data');
  }
}

const component = async () => TestSheet;
const shownSheets = () => [...document.querySelectorAll('ion-modal.show-modal')] as HTMLIonModalElement[];

describe('ModalService', () => {
  let sheets: Sheets;

  async function open(name: string, options: SheetOptions = { component }, props?: object) {
    const before = shownSheets().length;
    const result = sheets.openModal(name, options, props);
    await vi.waitFor(() => expect(shownSheets()).toHaveLength(before + 1), PATIENCE);
    // The result travels inside an object: returned bare, it would make this async function wait
    // until the sheet closes. The new sheet comes last in the document, hence at the index that
    // was the count before.
    return { result, element: shownSheets()[before] };
  }

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ useSetInputAPI: true, animated: false })],
    });
    sheets = TestBed.inject(Sheets);
  });

  // Some tests end with a locked sheet still open. This removal passes over such a rule, where
  // `closeAllModals` would leave the sheet to the next test.
  afterEach(() => sheets.removeAllModals());

  it('hands plain values and getters to the inputs and gives back what the sheet was closed with', async () => {
    // `undefined` picks the default options. `title` lacks the "$" of its input and comes as a
    // getter, `$isFromOrder` has the exact name and a plain value.
    const { result, element } = await open('Order', undefined, { title: () => 'Order', $isFromOrder: false });
    expect(element.textContent).toBe('Order, from order: false');
    await sheets.closeModal('paid');
    expect(await result).toBe('paid');
  });

  it('opens one sheet of a name for a double tap, and the next one after it has closed', async () => {
    const { result } = await open('Login');
    expect(await sheets.openModal('Login', { component })).toEqual({});
    expect(shownSheets()).toHaveLength(1);
    await sheets.closeModal();
    await open('Login');
    expect(await result).toBeUndefined();
  });

  it('lets no second tap through to a sheet that is closing', async () => {
    const { element } = await open('Combo');
    // Asked for before the closing starts, or the event could pass unheard. The service asked
    // earlier still, before it presented the sheet, so its `inert` is set by the time this wait
    // ends.
    const closing = element.onWillDismiss();
    void sheets.closeModal();
    await closing;
    expect(element.firstElementChild!.hasAttribute('inert')).toBe(true);
  });

  it('lets a question wait for the open sheet, and for the one that follows it', async () => {
    const { result } = await open('Login');
    // "Order" enters the list as soon as the result of "Login" is there, ahead of the timer after
    // which `allClosed` looks again. So the question never finds the list empty between the two.
    const next = result.then(() => open('Order'));
    const ask = vi.fn();
    void sheets.allClosed().then(ask);
    await sheets.closeModal();
    await next;
    expect(ask).not.toHaveBeenCalled();
    await sheets.closeModal();
    await vi.waitFor(() => expect(ask).toHaveBeenCalled(), PATIENCE);
  });

  it('closes all sheets for what leads away from them, except for a locked one', async () => {
    const { element: payment } = await open('Payment', { component, canDismiss: async () => false });
    const { result: order } = await open('Order');
    const { result: messages } = await open('Messages');
    await sheets.closeAllModals();
    await Promise.all([order, messages]);
    expect(shownSheets()).toEqual([payment]);
  });

  it('gives the page back to screen readers when several sheets close at once', async () => {
    // Has to stand in the document before a sheet opens, for that is when the toolkit hides the
    // page from screen readers.
    const page = document.body.appendChild(document.createElement('ion-router-outlet'));
    const { result: order } = await open('Order');
    const { result: messages } = await open('Messages');
    expect(page.ariaHidden).toBe('true');
    await sheets.closeAllModals();
    await Promise.all([order, messages]);
    expect(page.ariaHidden).toBeNull();
    page.remove();
  });

  it('removes every sheet, also a locked one and one whose code is still on its way', async () => {
    const locked = await open('Payment', { component, canDismiss: false });
    const lower = await open('Cart');
    // Holds the component back until the test lets it go, so that the removal falls between the
    // tap and the arrival of the code. `openModal` calls the fetcher before its first wait, so the
    // real `resolve` is stored by the time it returns.
    let codeArrives: (code: Type<unknown>) => void = () => undefined;
    const late = sheets.openModal('Late', {
      component: () => new Promise((resolve) => (codeArrives = resolve)),
    });

    await sheets.removeAllModals();
    expect(shownSheets()).toEqual([]);
    expect(sheets.getOpenModals()).toEqual([]);
    expect(await Promise.all([locked.result, lower.result])).toEqual([undefined, undefined]);

    // A sheet opened right after the removal keeps its name, whatever the removed ones still do.
    await open('Cart');
    // The late sheet is created, finds its entry gone from the list and is dropped without being
    // shown. Entries are compared by identity and not by name, so the end of the first "Cart" does
    // not strike out the second.
    codeArrives(TestSheet);
    expect(await late).toBeUndefined();
    expect(sheets.getOpenModals()).toEqual(['Cart']);
    expect(shownSheets()).toHaveLength(1);
  });

  it('leaves nothing behind of a sheet that fails to start', async () => {
    await expect(sheets.openModal('Broken', { component: async () => BrokenSheet })).rejects.toThrow(
      'no data',
    );
    // The error of the constructor reaches the caller only after the element has been taken out
    // and the name given up, so the same sheet could be opened again.
    expect(document.querySelector('ion-modal')).toBeNull();
    expect(sheets.getIsOpenStatus()).toBe(false);
  });
});
