/*
 * Collects a rating, words, photos and the visit or order they are about, and sends them as one
 * request. Loading purchases only suggests a subject: the form can be used meanwhile, and a tab
 * that the customer has chosen outweighs the suggestion. The signals feed one another from type to
 * order to place, and the request is read from them at the moment of sending. Sending waits for
 * the purchases and the photos, and a lock keeps a second tap from repeating it.
 */
import { Component, ElementRef, OnInit, computed, inject, input, signal, viewChild } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { sendOrFind } from '../../core/api/lost-answer';
import type { BrandRatingRequest } from '../../core/api/records/request-records';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { readMoment } from '../../core/texts/backend-date';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ValidateService } from '../../core/validation/validate.service';
import type { PurchaseRecord } from '../../history/history-records';
import { loadAllPurchases } from '../../history/load-all-purchases';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { readRatings } from './feedback-list.resolver';
import { FeedbackPhotosService } from './feedback-photos.service';
import {
  type FeedbackType,
  type RatedPlace,
  feedbackTypes,
  likelySubjects,
  placeOf,
} from './feedback-subject';
import { FeedbackThanksService } from './feedback-thanks.service';
import { PhotoSourceService } from './photo-source.service';

const MAX_LENGTH = 1000;
/**
 * Also what is sent when the customer leaves the stars alone.
 */
const DEFAULT_RATING = 5;
/**
 * The age in milliseconds from which an entry in the list no longer counts as the feedback just
 * sent.
 */
const DAY_MS = 86_400_000;

/** Texts of the tabs, and their marks for tools outside the app. */
const TABS: Readonly<Record<FeedbackType, { titleKey: string; mark: string }>> = {
  restaurant: { titleKey: 'rating-write-message.shop-type', mark: 'point' },
  takeAway: { titleKey: 'order.type.takeaway', mark: 'pickup' },
  delivery: { titleKey: 'order.type.delivery', mark: 'delivery' },
};

/** Lets the customer rate a visit or an order, with words and photos for the café that it was about. */
@MarketingPageVisit('feedback-add-modal')
@Component({
  selector: 'app-feedback-add',
  imports: [DatexPipe, PricePipe, RadioGroupDirective, SheetComponent, VarTextPipe],
  providers: [FeedbackPhotosService],
  templateUrl: './feedback-add.modal.html',
  styleUrl: './feedback-add.modal.scss',
})
export class FeedbackAddModal implements OnInit {
  /** The purchase to begin with. */
  readonly orderFromPurchase = input<string>();

  /**
   * Provided by the component itself, so each form has an instance, and thereby photos, of its
   * own.
   */
  protected readonly feedbackPhotosService = inject(FeedbackPhotosService);
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);
  private readonly navigationService = inject(NavigationService);
  private readonly photoSourceService = inject(PhotoSourceService);
  private readonly $shop = inject(ShopSettingsStateService).$settings;
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly feedbackThanksService = inject(FeedbackThanksService);
  private readonly validateService = inject(ValidateService);
  private readonly sheet = viewChild.required(SheetComponent);
  private readonly fileInput = viewChild<ElementRef<HTMLInputElement>>('file');

  protected readonly readMoment = readMoment;
  protected readonly tabs = TABS;
  protected readonly stars = [1, 2, 3, 4, 5];
  protected readonly isBrandVaskeline = inject(OrgService).isVaskeline;
  protected readonly showTextArea = inject(AppSettingsStateService).is_feedback_text_enable;
  protected readonly isFeedbackEnabled = computed(() => !this.$shop().isFeedbackDisabled);

  /**
   * Kept so that `send` can wait for it. A failed loading is caught inside and does not reject it,
   * so it cannot block the sending.
   */
  private loaded?: Promise<void>;
  protected readonly $isLoading = signal(true);
  protected readonly $isSending = signal(false);
  /**
   * A suggestion from the purchases, kept apart from the customer's choice so that its late
   * arrival cannot overwrite that.
   */
  private readonly $likelyType = signal<FeedbackType>('restaurant');
  /** The customer's choice. Purchases that come later no longer change it. */
  protected readonly $chosenType = signal<FeedbackType | null>(null);
  protected readonly $type = computed(() => this.$chosenType() ?? this.$likelyType());
  /**
   * The café for a visit, and the fallback for an order type without an order. Its id stays null
   * until purchases or the customer name one.
   */
  protected readonly $salePoint = signal<RatedPlace>({ id: null, name: null });
  /**
   * One signal for each kind of order, so switching tabs back and forth loses neither choice.
   */
  private readonly $deliveryOrder = signal<PurchaseRecord | null>(null);
  private readonly $takeAwayOrder = signal<PurchaseRecord | null>(null);
  protected readonly $rating = signal(DEFAULT_RATING);
  protected readonly $message = signal('');

  /**
   * A visit has no order, even while orders are remembered for the other two tabs.
   */
  protected readonly $order = computed(() => {
    const type = this.$type();
    return type === 'restaurant' ? null : type === 'delivery' ? this.$deliveryOrder() : this.$takeAwayOrder();
  });
  /** The café of the order, or without one the café that the customer names. */
  protected readonly $place = computed(() => {
    // An order brings its own café, which wins over the one chosen by hand. With the delivery tab
    // open, no order and "cafe" in `$salePoint`, the place is "cafe".
    const order = this.$order();
    return order ? placeOf(order) : this.$salePoint();
  });
  protected readonly $feedbackTypes = computed(() => feedbackTypes(this.$shop()));

  ngOnInit(): void {
    this.loaded = this.loadPurchases();
  }

  protected async selectAddress(): Promise<void> {
    const point = await this.navigationService.openSalePointListModal<SalePoint>({
      currentSalePointId: this.$salePoint().id,
    });
    // A list closed without a choice leaves the café as it was.
    if (point?.id) this.$salePoint.set({ id: point.id, name: point.name ?? null });
  }

  /**
   * `isDelivery` decides both which orders are offered and which signal takes the answer, so the
   * two cannot be mixed up.
   */
  protected async selectOrder(isDelivery: boolean): Promise<void> {
    const order = await this.navigationService.openOrderListModal<PurchaseRecord>({ isDelivery });
    if (order?.id) (isDelivery ? this.$deliveryOrder : this.$takeAwayOrder).set(order as PurchaseRecord);
  }

  protected write({ target }: Event): void {
    const field = target as HTMLTextAreaElement;
    const text = this.validateService.validateMaxLength(field.value, MAX_LENGTH);
    // Written back only when it was cut, since that moves the cursor to the end.
    if (text !== field.value) field.value = text;
    // Takes the text after the limit was applied, so that the field and the request hold the same
    // words.
    this.$message.set(text);
  }

  protected async onAddPhotoClick(): Promise<void> {
    // Asked before a source is offered, so the customer does not pick a photo that has no room.
    if (this.feedbackPhotosService.$isFull()) {
      await this.alertService.alert(
        '',
        this.variablesStateService.getVariable('modal.feedbackAdd.alertPhoto.maxPhotoError'),
      );
      return;
    }
    // A photo can come in two ways: directly through `add`, or through the page's file input,
    // whose change event then leads to `fileChangeHandler`.
    await this.photoSourceService.choose({
      add: (photo) => this.feedbackPhotosService.add(photo),
      chooseFile: (isFromCamera) => this.chooseFile(isFromCamera),
    });
  }

  protected fileChangeHandler({ target }: Event): void {
    // One file at a time. Without a selection `item(0)` is null and nothing is added.
    const file = (target as HTMLInputElement).files?.item(0);
    if (file) this.feedbackPhotosService.add(file);
  }

  protected async save(): Promise<void> {
    if (this.$isSending()) return;
    // Set before the first `await`, so a second tap in the same moment already finds the lock. It
    // is released only when sending failed; after a success the form stays locked while it closes.
    this.$isSending.set(true);
    if (await this.send()) {
      // Busy until it has gone, or a second tap would send it again.
      await this.sheet().closeItself('success');
      // Comes after the sheet has gone, so the thanks do not compete with it. The rating decides
      // what else is asked: the store is mentioned from four stars on.
      await this.feedbackThanksService.thank(this.$rating());
    } else this.$isSending.set(false);
  }

  /**
   * Resolves to whether the feedback counts as delivered. A failed request is shown here and
   * becomes false, so `save` has just to unlock the form, with words and stars still in place.
   */
  private async send(): Promise<boolean> {
    // Waits for the café and the photos that belong to it.
    await this.loaded;
    // Must precede reading the request, which takes over the ids of the photos as they are at that
    // moment.
    if (!(await this.feedbackPhotosService.settled())) return false;
    // The getter builds a new record at each reading. Reading it once makes sure that the search
    // below looks for exactly what was sent.
    const { request } = this;
    try {
      // The second function is for a sending whose answer got lost. If it finds the feedback, the
      // failure is dropped and this counts as success; otherwise the failure goes on to the
      // `catch`.
      await sendOrFind(
        () => this.apiService.sendBrandRating(request),
        () => this.hasArrived(request),
      );
      return true;
    } catch (failure) {
      await this.alertService.error(failure);
      return false;
    }
  }

  /** The list of feedbacks has no ids, so this one is found by its words. */
  private async hasArrived({ rating, message }: BrandRatingRequest): Promise<boolean> {
    // Both sides are trimmed before they are compared, so outer blanks make no difference. A
    // feedback without words cannot be recognised: the empty text makes the condition below false
    // for every entry.
    const text = message.trim();
    const { rating_list } = readRatings(await this.apiService.getBrandRatingList(true));
    return rating_list.some((entry) => {
      // An entry of two hours ago has an age of 7,200,000 and may be this one. One of 25 hours ago
      // has 90,000,000, which is over `DAY_MS`, so equal words from an earlier day are not
      // mistaken for it.
      const age = this.clockService.now() - Number(readMoment(entry.date));
      return text && entry.message.trim() === text && entry.rating === rating && age < DAY_MS;
    });
  }

  private get request(): BrandRatingRequest {
    return {
      salePointId: this.$place().id,
      orderId: this.$order()?.id ?? null,
      rating: this.$rating(),
      message: this.$message(),
      type: this.$type(),
      images: this.feedbackPhotosService.imageIds,
    };
  }

  /**
   * Fills the suggestions and leaves `$chosenType` alone. After a failure they keep their initial
   * values: a visit, no café and no orders.
   */
  private async loadPurchases(): Promise<void> {
    try {
      const purchases = await loadAllPurchases(this.apiService);
      const { type, place, delivery, takeAway } = likelySubjects(purchases, this.orderFromPurchase());
      this.$likelyType.set(type);
      this.$salePoint.set(place);
      this.$deliveryOrder.set(delivery);
      this.$takeAwayOrder.set(takeAway);
    } catch (failure) {
      // The customer can still choose by himself.
      console.error('[FeedbackAddModal] purchases', failure);
    } finally {
      // Reached after a failure too, or the form would show its loading state for good.
      this.$isLoading.set(false);
    }
  }

  /** Phones open their camera for a file that has to be captured; other devices have no such thing. */
  private chooseFile(isFromCamera: boolean): void {
    const chooser = this.fileInput()?.nativeElement;
    // One input serves both ways, so the attribute has to be taken off again. Otherwise a camera
    // chosen earlier would also open for a file from the gallery.
    if (isFromCamera) chooser?.setAttribute('capture', 'environment');
    else chooser?.removeAttribute('capture');
    // Comes last, since the attribute has to be in place when the chooser opens.
    chooser?.click();
  }
}
