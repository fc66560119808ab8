/*
 * Tests which card the sheet puts into the cart and with what it closes. The open() helper fills
 * the mocked API, builds the component with its inputs and returns helpers that tap a button by
 * its text, along with the cart state from the same injector. The navigation mocks are shared by
 * all tests, so they are reset before each one.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { CartStateService } from '../../state/cart/cart-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { AcquiringCardListModal } from './acquiring-card-list.modal';

describe('AcquiringCardListModal', () => {
  const api = { ready: async () => undefined, loadAcquiringCard: vi.fn() };
  const navigation = { closeModal: vi.fn(), openAcquiringCardAddModal: vi.fn() };

  async function open(selectMode = true, selectedCardId: string | null = null) {
    api.loadAcquiringCard.mockResolvedValue({
      success: true,
      data: [{ id: 'c1', card_type: 'VISA', card_number: '411111******1111' }],
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: navigation },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ServerStateService, useValue: {} },
      ],
    });
    const sheet = TestBed.createComponent(AcquiringCardListModal);
    sheet.componentRef.setInput('$selectMode', selectMode);
    sheet.componentRef.setInput('$selectedCardId', selectedCardId);
    await sheet.whenStable();
    // Collected once, after the list has loaded. A button rendered later would not be found by tap
    // or chosen.
    const buttons = [...(sheet.nativeElement as HTMLElement).querySelectorAll('button')];
    const tap = async (text: string) => {
      buttons.find((button) => button.textContent.includes(text))!.click();
      await sheet.whenStable();
    };
    const chosen = () => buttons.find((button) => button.ariaChecked === 'true')?.textContent;
    return { tap, chosen, cart: TestBed.inject(CartStateService) };
  }

  beforeEach(() => {
    navigation.closeModal.mockReset();
    navigation.openAcquiringCardAddModal.mockReset().mockResolvedValue(undefined);
  });

  it('keeps the chosen card in the cart and says that there is one', async () => {
    const { tap, cart } = await open();
    await tap('4111 11** **** 1111');
    expect(cart.acquiringCardId).toBe('c1');
    expect(cart.newCardPayment.isActive).toBe(false);
    await tap('Применить');
    expect(navigation.closeModal).toHaveBeenCalledWith(true);
  });

  it('marks the card that pays already, and leaves the cart alone until it is chosen', async () => {
    const { tap, chosen, cart } = await open(true, 'c1');
    expect(chosen()).toContain('4111');
    // The mark comes from the input alone. The cart gets the id only in apply(), which the next
    // tap triggers.
    expect(cart.acquiringCardId).toBeFalsy();
    await tap('Применить');
    expect(navigation.closeModal).toHaveBeenCalledWith(true);
    expect(cart.acquiringCardId).toBe('c1');
  });

  it('saves a new card before it pays, and only shows saved ones where nothing is to be chosen', async () => {
    const { tap, cart } = await open(false);
    await tap('4111');
    expect(cart.acquiringCardId).toBeFalsy();
    await tap('Применить');
    // With no card chosen, apply() goes on to register a new one. The add-card modal opens some
    // asynchronous steps later, so the test polls for it. The sheet stays open afterwards because
    // $fromOrderPage is false by default.
    await vi.waitFor(() => expect(navigation.openAcquiringCardAddModal).toHaveBeenCalled());
    expect(navigation.closeModal).not.toHaveBeenCalled();
  });
});
