/*
 * Checks how each tap source treats an action, by sending taps through BlockTapService with its
 * own rules table. Only the services at the edges are mocked; the start gate and the cart state
 * are the provided ones, so the waiting and the brand taken from a tap are tested as they run.
 * Most tests send one action from all sources in turn and compare the list of sources that reached
 * a given call.
 */
import { TestBed } from '@angular/core/testing';
import { WidgetService } from '../../core/marketing/widget.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { DeliveryOverrideService } from '../../state/delivery-override/delivery-override.service';
import { OrderService } from '../../state/order/order.service';
import { NavigationActionService } from '../navigation-action/navigation-action.service';
import { BlockTapService } from './block-tap.service';
import { TapSource } from './tap-source';

describe('BlockTapService', () => {
  const doAction = vi.fn();
  const openContentShowModal = vi.fn();
  const show = vi.fn();
  const findDeliveryType = vi.fn();
  const tapped = { param: '7', title: 'Пицца', showCaseId: '3' };
  // The order of the keys in TapSource, which is also the order in the expected lists below.
  const sources = Object.values(TapSource);

  beforeEach(() => {
    // Drops the calls and the answers of the test before, so the two default answers have to be
    // set after it.
    vi.resetAllMocks();
    show.mockResolvedValue(false);
    findDeliveryType.mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: NavigationActionService, useValue: { doAction } },
        { provide: NavigationService, useValue: { openContentShowModal } },
        { provide: WidgetService, useValue: { show } },
        { provide: DeliveryOverrideService, useValue: { findDeliveryType } },
        { provide: OrderService, useValue: {} },
        { provide: CartStore, useValue: {} },
      ],
    });
  });

  // Opens the gate that catalogue and cart actions wait for. A tap with such an action does not
  // end before this is called.
  const restoreOrder = () => TestBed.inject(StartProgressService).settled.reach();

  const tap = (source: TapSource, action: string, isRestored = true) => {
    if (isRestored) restoreOrder();
    return TestBed.inject(BlockTapService).tap(source, { ...tapped, action });
  };

  /** The sources for which a tap with this action ended in a call of that function. */
  async function reachedFrom(action: string, call: typeof doAction): Promise<TapSource[]> {
    const reached: TapSource[] = [];
    for (const source of sources) {
      // Forgets earlier calls but keeps the mocked answer, so a call counted below belongs to this
      // source alone. The taps must run one after another for the same reason.
      call.mockClear();
      await tap(source, action);
      if (call.mock.calls.length > 0) reached.push(source);
    }
    return reached;
  }

  it('opens content in a sheet, or on its page from banner buttons and the side menu', async () => {
    const sheets = await reachedFrom('content_item', openContentShowModal);
    expect(sheets).toEqual(['image', 'text', 'buttonRow', 'slidePicture', 'bottomMenu']);
    expect(await reachedFrom('content_item', doAction)).toEqual(['imageButton', 'sideMenu']);
    // The first loop cleared this mock before its last source, which opens no sheet. The calls
    // seen here come from the second loop, which clears only doAction.
    expect(openContentShowModal).toHaveBeenCalledWith({ itemId: '7' });
  });

  it('passes on that a sheet opened from a slide wants all sheets closed', async () => {
    openContentShowModal.mockResolvedValue('isActionAndCloseModals');
    expect(await tap('slidePicture', 'content_item')).toBe('closeSheets');
  });

  it('shows widgets from blocks; for slides and menus they are unknown actions', async () => {
    expect(await reachedFrom('tavik_widget', show)).toEqual(['image', 'imageButton', 'text', 'buttonRow']);
    // The widget service answers false by default, and the block is then told nothing. Only true
    // becomes 'widgetShown'.
    expect(await tap('image', 'tavik_widget')).toBeUndefined();
    show.mockResolvedValue(true);
    expect(await tap('image', 'tavik_widget')).toBe('widgetShown');
    expect(await reachedFrom('tavik_widget', doAction)).toEqual(['slidePicture', 'bottomMenu', 'sideMenu']);
  });

  it('opens products and groups from the whole slide, once, and the rest from its picture', async () => {
    for (const action of ['shop_product', 'shop_group', 'shop', 'url_external']) {
      await tap('slide', action);
      await tap('slidePicture', action);
    }
    // Eight taps give four calls: the slide answers the product and the group, its picture the
    // shop and the link.
    expect(doAction).toHaveBeenCalledTimes(4);
  });

  it.each([
    ['shop', '3', ['image', 'imageButton']],
    ['shop_product', '7', ['image', 'imageButton', 'buttonRow', 'slide']],
    ['content_category', '7', []],
  ])('%s from a banner leads to %s; the brand follows %j', async (action, param, takenFrom) => {
    await tap('image', action);
    // The tapped param travels as action_param. The undefined param only cancels the one spread
    // from tapped, as the matcher treats an undefined key like a missing one.
    expect(doAction).toHaveBeenCalledWith({ ...tapped, param: undefined, action, action_param: param });
    const cartStateService = TestBed.inject(CartStateService);
    const taken: TapSource[] = [];
    for (const source of sources) {
      // Reset before each tap, or a code left by an earlier source would count for this one too.
      cartStateService.setActionFromBtn('');
      await tap(source, action);
      if (cartStateService.actionFromBtn === action) taken.push(source);
    }
    expect(taken).toEqual(takenFrom);
  });

  it('opens the shop once the order of the last time is back, and the till code at once', async () => {
    // Not awaited here: the tap hangs until restoreOrder runs, so waiting for it now would block
    // the test.
    const shop = tap('bottomMenu', 'shop', false);
    await tap('bottomMenu', 'ident_code', false);
    expect(doAction).toHaveBeenCalledOnce();
    restoreOrder();
    await shop;
    expect(doAction).toHaveBeenCalledTimes(2);
  });

  it('stops where the showcase refuses, except for links of banner buttons', async () => {
    findDeliveryType.mockResolvedValue(false);
    // The image, the text and the button row ask and are refused. The slide is missing because it
    // does not answer links at all.
    expect(await reachedFrom('url_external', doAction)).toEqual([
      'imageButton',
      'slidePicture',
      'bottomMenu',
      'sideMenu',
    ]);
  });
});
