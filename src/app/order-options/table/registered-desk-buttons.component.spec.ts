/*
 * Presses the table buttons of the page header, with API, navigation and overlays replaced by
 * fakes, and checks what the guest is told. `pressFirst` sets up the module, seats the guest,
 * clicks the first button and returns the texts gathered in `seen`. Whether adding is allowed
 * decides which button comes first, so `leave` and `askForBill` differ in that flag alone. The
 * module is configured anew on each press, so a test that presses twice has to reset the TestBed
 * in between.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { RegisteredDeskButtonsComponent } from './registered-desk-buttons.component';

describe('RegisteredDeskButtonsComponent', () => {
  const closeDesk = vi.fn();
  const main = vi.fn();
  const prepaymentBill = vi.fn();
  const openPrepaymentListModal = vi.fn();
  // The faked popover's answer. It is read when a popover opens, so a test sets it before
  // pressing.
  let isSure: boolean;
  let seen: unknown[];

  const leave = (orderId: string) => pressFirst(orderId, false);
  const askForBill = (orderId: string) => pressFirst(orderId, true);

  async function pressFirst(orderId: string, isAddingAllowed: boolean): Promise<unknown[]> {
    seen = [];
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { closeDesk, prepaymentBill } },
        { provide: NavigationService, useValue: { main, openPrepaymentListModal } },
        { provide: AlertService, useValue: { alert: (_: string, text: string) => seen.push(text) } },
        {
          provide: PopoverControllerService,
          useValue: {
            createPopover: async (_: unknown, { name, detail }: { name: string; detail: string }) => {
              // A popover with a detail is noted by that text, others by their name: `exitSubmit`
              // has an empty detail and gives "exitSubmit", while `unavailableDesk` gives the
              // backend's words.
              seen.push(detail || name);
              return { data: isSure };
            },
          },
        },
        { provide: ServerStateService, useValue: { set: async () => undefined } },
      ],
    });
    const orderStateService = TestBed.inject(OrderStateService);
    // Without a desk number the template renders no buttons, and there would be nothing to click.
    orderStateService.setDeskNumber('5');
    orderStateService.setQrUrlDesk('T5');
    orderStateService.setOrderId(orderId);
    orderStateService.setIsAddOrderAllow(isAddingAllowed);
    const buttons = TestBed.createComponent(RegisteredDeskButtonsComponent);
    await buttons.whenStable();
    const [button, ...others] = (buttons.nativeElement as HTMLElement).querySelectorAll('button');
    // Where nothing may be added there is no bill to look at.
    expect(others.length).toBe(isAddingAllowed ? 1 : 0);
    button.click();
    await buttons.whenStable();
    // The click doesn't hand its promise to the test. A timer fires after the pending promise
    // callbacks, so the handler has finished with the fakes by the time `seen` is returned.
    await new Promise((resolve) => setTimeout(resolve));
    return seen;
  }

  beforeEach(() => {
    // Forgets the calls but keeps the implementations, so `closeDesk` has to be told to succeed
    // again after a test that made it reject.
    vi.clearAllMocks();
    isSure = true;
    closeDesk.mockResolvedValue({ success: true });
  });

  it('asks only who has not ordered, and stays when he says no', async () => {
    isSure = false;
    expect(await leave('')).toEqual(['exitSubmit']);
    expect(closeDesk).not.toHaveBeenCalled();
    TestBed.resetTestingModule();
    // `isSure` is still false here, so arriving at the main page shows that the guest with an
    // order wasn't asked.
    expect(await leave('order')).toEqual([]);
    expect(main).toHaveBeenCalledOnce();
    expect(TestBed.inject(OrderStateService).getIsMobileOrderActive()).toBe(false);
  });

  it('opens the bill only once there is something on it', async () => {
    expect(await askForBill('')).toEqual(['preorder']);
    TestBed.resetTestingModule();
    prepaymentBill.mockResolvedValue({ items: null });
    expect(await askForBill('order')).toEqual(['preorder']);
    expect(openPrepaymentListModal).not.toHaveBeenCalled();
    TestBed.resetTestingModule();
    prepaymentBill.mockResolvedValue({ items: [{ name: 'Чай', quantity: 1, price: 100 }] });
    expect(await askForBill('order')).toEqual([]);
    expect(openPrepaymentListModal).toHaveBeenCalledOnce();
  });

  // The first reason differs in case from the text the component compares with, and must match all
  // the same. In the second row any text that isn't blank will do, as the guest gets a general
  // message. Without an order, the question comes first and then the backend's own words.
  it.each([
    ['order', 'НЕВОЗМОЖНО закрыть стол', ['exitImpossible']],
    ['order', 'Касса не отвечает', [expect.stringMatching(/\S/)]],
    ['', 'Касса не отвечает', ['exitSubmit', 'Касса не отвечает']],
  ])('with the order %j tells why "%s" keeps him', async (orderId, error_description, told) => {
    closeDesk.mockRejectedValue({ success: false, error_description });
    expect(await leave(orderId)).toEqual(told);
    // A refused exit must leave the guest registered at his table.
    expect(TestBed.inject(OrderStateService).getQrUrlDesk()).toBe('T5');
  });
});
