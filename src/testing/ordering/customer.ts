/*
 * Plays a seeded customer who orders through the app's own services from a demo backend, and keeps
 * what is needed to compare both sides. For each order he fills the cart, picks payment and place,
 * waits for a price, notes what he sees in `wanted` and presses the button, while requests may
 * fail and the phone may be killed. The app answers through the `screen` callbacks, which set
 * `lastWord`. Services are taken from TestBed anew in each step, because a restart of the phone
 * replaces them.
 */
import { TestBed } from '@angular/core/testing';
import { endPayment } from '../../../demo-backend/customers/payments.ts';
import { Catalogue } from '../../../demo-backend/menu/catalogue.ts';
import { fullStock } from '../../../demo-backend/menu/menus.ts';
import { coffee } from '../../../demo-backend/organizations/coffee.ts';
import { briefSalePoint } from '../../../demo-backend/organizations/sale-point.ts';
import { type Manner, World } from '../../../demo-backend/world.ts';
import { OrderChangesService } from '../../app/cart/order-lines/order-changes.service';
import { OpenOrderService } from '../../app/cart/order-placing/open-order.service';
import { OrderPlacingService } from '../../app/cart/order-placing/order-placing.service';
import type { OrderResult } from '../../app/cart/order-placing/place-order';
import { reasonOf } from '../../app/core/api/records/api-response-envelope';
import { readProduct } from '../../app/core/api/records/product';
import { readSalePoint } from '../../app/core/api/records/sale-point';
import { ProductType, RecalcCartLocation } from '../../app/core/codes/app-codes';
import { OrderType } from '../../app/core/codes/order-type';
import { PaymentTypeCode } from '../../app/core/codes/payment';
import { ChooseAddressService } from '../../app/order-options/choose-address/choose-address.service';
import { CartStore } from '../../app/state/cart-store/cart-store';
import { CartStateService } from '../../app/state/cart/cart-state.service';
import { OrderCartStateService } from '../../app/state/order-cart/order-cart-state.service';
import { OrderCommentStateService } from '../../app/state/order-comment/order-comment-state.service';
import { OrderSalePointStateService } from '../../app/state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../app/state/order-type/order-type-state.service';
import { isService } from '../../app/state/shop-cart/change-cart';
import { ShopCartStateService } from '../../app/state/shop-cart/shop-cart-state.service';
import { Phone, type Screen } from './phone';
import { Random } from './random';
import { ShakyNetwork } from './shaky-network';
import { wait } from './virtual-time';

/** What he has before his eyes when he presses the button, and what the kitchen must get. */
export interface Order {
  type: string | undefined;
  /**
   * The address id for a delivery, otherwise the id of the sale point.
   */
  place: string | null | undefined;
  /**
   * Quantities by dish name, since the name is what the cart and the kitchen's lines are both read
   * by.
   */
  dishes: Record<string, number>;
  sum: number | undefined;
}

/** The app's last word on an order: when the customer heard "failed", there must be none. */
export type Outcome = 'accepted' | 'failed' | 'unknown';

const simpleDishes = Object.values(
  new Catalogue(
    coffee.menu,
    { brand: coffee.brand, venueIds: coffee.venues.map(({ id }) => id), stock: fullStock(coffee.menu) },
    { venue: 0, hour: 13 },
  ).everything(),
)
  .flatMap(({ products }) => Object.values(products))
  .filter(({ type, modifiers, kit, children, features, price_factor }) => {
    // Only a product and a count are handed to the cart later, so dishes that come with choices or
    // parts are left out.
    const isPlain = !modifiers && !kit && !children && !features && !price_factor;
    return isPlain && type === ProductType.PRODUCT;
  })
  // What every café has all day, however many are ordered.
  .filter(({ active, available_today, stock_count, allowed_physical_sale_points }) => {
    // Only an explicit `false` rules a dish out; a missing flag counts as offered.
    const isOffered = active !== false && available_today !== false;
    return isOffered && !stock_count && !allowed_physical_sale_points?.length;
  })
  .map(readProduct);

/** Orders again and again over a bad network, on a phone that kills the app now and then. */
export class Customer {
  readonly world = new World();
  /** By the comment under which each of them was sent. */
  readonly wanted = new Map<string, Order>();
  /**
   * One entry for each order, however often the button was pressed; its index is the number before
   * the dot in the comment.
   */
  readonly outcomes: Outcome[] = [];
  /** Ids of all orders that a result sheet has told of. */
  readonly confirmed = new Set<string>();
  readonly network: ShakyNetwork;
  /**
   * Field initialisers run from top to bottom, so this has to stay below `world`.
   */
  readonly buyer = this.world.buyersOf(coffee)[0];
  /**
   * Shared with the network: one more draw in either place can change everything that follows for
   * the same seed.
   */
  private readonly random: Random;
  private readonly phone: Phone;
  private lastWord: Outcome = 'failed';
  private hasPaid = false;
  /** Ids of the dishes of an order that he has given up. */
  private givenUp: string[] = [];

  private readonly screen: Screen = {
    // The id is noted before the pause, so an order counts as confirmed even if the app is killed
    // while he reads.
    openShopOrderResultModal: async ({ result }: { result: OrderResult }) => {
      this.confirmed.add(result.order_id);
      await this.read('accepted');
      await TestBed.inject(OpenOrderService).forget();
    },
    error: (error: unknown) => {
      // The Russian words decide: a text that speaks of something unknown or not confirmed gives
      // 'unknown', any other 'failed'.
      const text = typeof error === 'string' ? error : reasonOf(error);
      return this.read(/неизвестно|не подтвердил/.test(text) ? 'unknown' : 'failed');
    },
    alert: () => this.read('failed'),
    // Gives `true` for 'success' and 'declined' alike, and `undefined` for 'silent' and 'closed',
    // so the sheet alone doesn't tell the app whether money was taken.
    openShopPaymentModal: async ({ paymentId }: { paymentId: string }) =>
      ['success', 'declined'].includes(await this.payAtBank(paymentId)) || undefined,
    // Answers by the latest payment: yes after 'success' and 'silent', no after 'declined' and
    // 'closed'.
    confirm: () => this.hasPaid,
    openCpCheckStatusModalComponent: () => wait(3000),
  };

  constructor(seed: number, manner: Manner) {
    this.random = new Random(seed);
    this.world.manner = manner;
    // A copy, so that the way of paying drawn here doesn't leak into the shared `coffee`.
    const organization = { ...coffee, paysIn: this.random.pick(['page', 'widget'] as const) };
    this.network = new ShakyNetwork(this.world, organization, this.random);
    this.phone = new Phone(organization, this.network, this.screen);
    // 'phone' is also the token that `Phone` puts into its storage; the two must match for the app
    // to be known as this buyer.
    this.world.session(coffee.id, 'phone').buyer = this.buyer;
    this.buyer.presents = [];
    // Differs from the first address in nothing but its id, which is what `place` compares.
    this.buyer.addresses.push({ ...this.buyer.addresses[0], id: 'office' });
    const pay = async ({ externalId }: { externalId: string }) => ({
      status: await this.payAtBank(externalId),
    });
    // Set on the global window, so the customer built last handles the widget's payments for all.
    Object.assign(window, {
      cp: {
        CloudPayments: class {
          start = pay;
        },
      },
    });
  }

  async orderAgainAndAgain(times: number): Promise<void> {
    await this.phone.start();
    for (let number = 0; number < times; number++) this.outcomes.push(await this.order(number));
    // In the end he hears of everything that has stayed open.
    this.network.shakiness = 0;
    // A start also resumes an open order, for up to a minute. What is told now can still reach
    // `confirmed`, but adds nothing to `outcomes`.
    await this.phone.start();
  }

  /** What has reached the kitchen, the first order first. */
  getCookedOrders() {
    return this.buyer.purchases.toReversed().flatMap(({ order, salePointId, lines, paid }) => {
      // A purchase without an order, or one whose request the network doesn't hold, is skipped as
      // well.
      const request = order && this.network.orders.get(order.id);
      // The kitchen makes what is paid for.
      if (!request || order.isUnpaid) return [];
      const comment = request.text('comment');
      const { id, code, kind, address } = order;
      const dishes = Object.fromEntries(lines.map(({ name, quantity }) => [name, quantity]));
      const place = kind === 'delivery' ? address?.id : salePointId;
      const cooked: Order = { type: kind, place, dishes, sum: paid };
      // `parseInt` stops at the dot: the comments "12.0" and "12.1" both give number 12, two
      // presses for one order.
      return [{ id, code, comment, number: parseInt(comment, 10), order: cooked }];
    });
  }

  /** Of the orders that money was taken for. */
  getPaidCodes(): string[] {
    // Relies on the payment's title ending with the order's code after a space.
    return [...this.world.payments.values()]
      .filter(({ status }) => status === 'paid')
      .map(({ title }) => title.split(' ').at(-1)!);
  }

  /**
   * Ends when the cart is empty or he gives up. Otherwise he presses again with the same cart,
   * under a new comment: "3.0", then "3.1".
   */
  private async order(number: number): Promise<Outcome> {
    this.chooseDishes();
    this.choosePayment();
    await this.choosePlace();
    for (let press = 0; ; press++) {
      const cartStore = TestBed.inject(CartStore);
      while (cartStore.isAddressEmpty) await this.choosePlace();
      if (!(await this.waitForPrice())) return this.lastWord;
      this.look(`${number}.${press}`);
      const word = await this.press();
      // The sheet may have told of an earlier order.
      if (word === 'accepted' && !TestBed.inject(OrderCartStateService).count) return word;
      if (this.random.chance(0.1)) {
        // Read before the cart is cleared, or the list would be empty. It holds for all later
        // orders until he gives up another.
        this.givenUp = Object.keys(TestBed.inject(OrderCartStateService).products);
        TestBed.inject(ShopCartStateService).clearProducts();
        return word;
      }
      await wait(this.random.between(500, 20_000));
      // He has heard of it while he still thought about it.
      if (!TestBed.inject(OrderCartStateService).count) return this.lastWord;
    }
  }

  private chooseDishes(): void {
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    // The same again could not be told from what he has given up, should that come after all.
    const dishes = simpleDishes.filter(({ id }) => !this.givenUp.includes(id));
    for (let dish = this.random.between(1, 3); dish > 0; dish--) {
      shopCartStateService.handleAddItem({
        product: this.random.pick(dishes),
        count: this.random.between(1, 3),
      });
    }
  }

  private choosePayment(): void {
    const cartStore = TestBed.inject(CartStore);
    const cartStateService = TestBed.inject(CartStateService);
    const [savedCard] = this.buyer.cards;
    const way = this.random.pick(['cash', 'courier', 'saved card', 'new card', 'new card'] as const);
    const { CASH, CARD_COURIER, CARD_ONLINE } = PaymentTypeCode;
    cartStateService.setPaymentType(
      way === 'cash' ? CASH : way === 'courier' ? CARD_COURIER : CARD_ONLINE,
      true,
    );
    cartStore.setActiveValueForNewCard(way === 'new card');
    // Null also removes the saved card that an earlier order may have left.
    cartStore.setAcquiringCardId(way === 'saved card' ? savedCard.id : null);
    cartStateService.setPromocode(this.random.pick(['', 'ВКУСНО']));
    cartStateService.setWriteOffBonus(this.random.pick([0, 10]));
  }

  private async choosePlace(): Promise<void> {
    const orderChangesService = TestBed.inject(OrderChangesService);
    const chooseAddressService = TestBed.inject(ChooseAddressService);
    const code = this.random.pick([
      OrderType.TYPE_DELIVERY,
      OrderType.TYPE_TAKE_AWAY,
      OrderType.TYPE_PREORDER,
    ]);
    // The type comes first, then the address or sale point that fits it, and `changePlace` last,
    // when both are set.
    await orderChangesService.changeOrderType(new OrderType(code), RecalcCartLocation.ORDER);
    if (code === OrderType.TYPE_DELIVERY) {
      await chooseAddressService.setDeliveryAddress(this.random.pick(this.buyer.addresses));
    } else {
      await chooseAddressService.setSalePoint(
        readSalePoint(briefSalePoint(this.random.pick(coffee.venues.slice(0, 2)), Date.now())),
      );
    }
    await orderChangesService.changePlace(RecalcCartLocation.ORDER);
  }

  /** Without one the button does not work. Gives false when the café has got the order after all. */
  private async waitForPrice(): Promise<boolean> {
    const cartStateService = TestBed.inject(CartStateService);
    while (cartStateService.loading || !cartStateService.calcedCart.canOrder) {
      // An empty cart is right only if the app has told of an accepted order; otherwise the run
      // stops with an error.
      if (!TestBed.inject(OrderCartStateService).count) {
        if (this.lastWord === 'accepted') return false;
        throw new Error('A cart was lost that nobody has got');
      }
      await TestBed.inject(ShopCartStateService).shopOrderConfirmation();
      await wait(500);
    }
    return true;
  }

  private look(comment: string): void {
    const { type } = TestBed.inject(OrderTypeStateService);
    const orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    TestBed.inject(OrderCommentStateService).setComment(comment);
    // Must happen before the press, since an accepted order empties the cart. The comment goes out
    // with the order and later leads from the kitchen's order back to this entry.
    this.wanted.set(comment, {
      type: type?.value,
      place: type?.isDelivery
        ? orderSalePointStateService.deliveryAddressId
        : orderSalePointStateService.orderSalePoint?.id,
      dishes: Object.fromEntries(
        Object.values(TestBed.inject(OrderCartStateService).products)
          .filter(({ product }) => !isService(product))
          .map(({ product, count }): [string, number] => [product.name ?? '', count]),
      ),
      sum: TestBed.inject(CartStateService).calcedCart.paymentAmount,
    });
  }

  private async press(): Promise<Outcome> {
    // Stays so if the app says nothing more, for instance because it is killed first.
    this.lastWord = 'unknown';
    this.network.shakiness = 0.3;
    // Not awaited yet, so that a change of place or a kill can fall into the middle of it.
    const placing = TestBed.inject(OrderPlacingService).placeOrder(true);
    // He goes back to the menu, and wants the next order to go elsewhere.
    const changing = this.random.chance(0.15)
      ? wait(this.random.between(0, 5000)).then(() => this.choosePlace())
      : undefined;
    if (this.random.chance(0.7)) {
      await placing;
    } else {
      // After the kill `placing` may never settle, because the screen of an ended run gives
      // promises that stay open. So nothing waits for it again.
      await Promise.race([placing, wait(this.random.between(0, 20_000))]);
      this.phone.kill();
      await wait(this.random.between(1000, 60_000));
      await this.phone.start();
    }
    this.network.shakiness = 0.1;
    // Otherwise the change of place could run on into the next press.
    await changing;
    return this.lastWord;
  }

  private async read(word: Outcome): Promise<true> {
    // Set before the pause, so that `order` sees the word while he is still reading.
    this.lastWord = word;
    await wait(this.random.between(500, 5000));
    return true;
  }

  private async payAtBank(paymentId: string): Promise<string> {
    const payment = this.world.payments.get(paymentId)!;
    const end = this.random.pick(['success', 'success', 'silent', 'declined', 'closed'] as const);
    await wait(this.random.between(1000, 30_000));
    this.hasPaid = end === 'success' || end === 'silent';
    // 'closed' leaves the payment open. The other ends mark it over now, but the backend hears
    // only after `newsMs`: with 'silent' as with 'success' that it was paid, with 'declined' that
    // it was not.
    if (end !== 'closed') {
      payment.isOver = true;
      setTimeout(() => endPayment(payment, end !== 'declined', Date.now()), payment.newsMs);
    }
    return end;
  }
}
