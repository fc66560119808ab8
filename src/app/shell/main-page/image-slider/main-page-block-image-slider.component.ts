/*
 * Prepares the slides of a block once at the start, with resized pictures and shortened names, and
 * then turns clicks into taps, product cards or events for the parent. Two flags tell where the
 * slider stands, and they steer the options, the length of names and the way a click takes. A
 * click runs through onSlideClick, and through onRootSlideClick as well if it hit the picture or
 * came from a keyboard. In the cart the first opens the product card itself and the second does
 * nothing; elsewhere both report to the tap service. The component doesn't change the cart but
 * emits what to add.
 */
import { Component, OnInit, computed, inject, input, output } from '@angular/core';
import { CartAddSource } from '../../../core/codes/cart-add-source';
import { ImageService } from '../../../core/image/image.service';
import { MetricaIdDirective } from '../../../core/metrica/metrica-id.directive';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { PlatformService } from '../../../core/platform/platform.service';
import { BlockActionCode } from '../../../core/start/block-action-code';
import { confineCss } from '../../../core/style/confine-css';
import { InlineStyleComponentBase } from '../../../core/style/inline-style-component.base';
import { PricePipe } from '../../../core/texts/price.pipe';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { BlockTapService } from '../../../page/block-tap/block-tap.service';
import { CarouselComponent } from '../../../page/carousel/carousel.component';
import { LibraryFunctionService } from '../../../state/library/library-function.service';
import type { MainPageBlock, MainPageSlide } from '../../../state/main-page/main-page.records';
import { aspectOf, frameCss, pictureSize, px } from '../block-frame';
import { SliderOptions } from './slider-options';

interface PreparedSlide {
  file: string | null;
  /** Lets an organisation's own styles reach a single picture. */
  id: string;
  /**
   * Cut to 45 characters among recommendations and to 17 elsewhere; the full name stays in data.
   */
  name: string;
  /** The slide as the server sent it. */
  data: MainPageSlide;
}

/** Banners of the main page, and products that are suggested there and in the cart. */
@Component({
  selector: 'main-page-block-image-slider',
  imports: [CarouselComponent, MetricaIdDirective, PricePipe, VarTextPipe],
  templateUrl: './main-page-block-image-slider.component.html',
  styleUrl: './main-page-block-image-slider.component.scss',
})
export class MainPageBlockImageSliderComponent extends InlineStyleComponentBase implements OnInit {
  readonly block = input.required<MainPageBlock>();
  readonly isFromCart = input(false);
  readonly isFromMainRecommendation = input(false);
  readonly putInCart = output<{ productId?: string; sliderId?: string }>();
  readonly onSlide = output<Partial<MainPageSlide>>();
  /** The customer went on from the slide's content to another page. */
  readonly closeSliderModal = output<void>();

  /**
   * Keeps its defaults of one slide and no gap when the block brings no slider_options.
   */
  protected readonly options = new SliderOptions();
  protected slides: PreparedSlide[] = [];
  protected readonly $hasProducts = computed(() => this.isFromCart() || this.isFromMainRecommendation());
  /**
   * A side border takes the place of the side margin: with any borderWidthHorizontal other than 0,
   * --margin becomes 0. The organisation's customCss comes last, so that it wins over the rules
   * above it at equal specificity.
   */
  readonly $inlineCss = computed(() => {
    const { style = {}, image_param } = this.block();
    return confineCss(`${frameCss(style)}
    .element {
      border: solid ${style.borderColor};
      border-width: 0 ${px(style.borderWidthHorizontal)};
      --picture-aspect: ${aspectOf(image_param)};
      --margin: ${px(style.borderWidthHorizontal ? 0 : style.marginHorizontal)};
    }
    ${style.customCss ?? ''}`);
  });

  private readonly imageService = inject(ImageService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly navigationService = inject(NavigationService);
  private readonly platformService = inject(PlatformService);
  private readonly blockTapService = inject(BlockTapService);

  /**
   * The required block can't be read before Angular has set the inputs, so this work can't move to
   * the constructor or to a field.
   */
  ngOnInit(): void {
    const block = this.block();
    const { slider_options, slider_content = [] } = block;
    const isOneSlide = slider_content.length === 1;
    if (slider_options) {
      // A lone product in the cart fills the row: 2 slides with an offset of 20 become 1 with 0,
      // and it doesn't move by itself. A lone slide elsewhere keeps the block's width settings.
      const isAlone = isOneSlide && this.isFromCart();
      this.options.fillData(
        isAlone
          ? { ...slider_options, slides_per_view: 1, slides_offset: 0, autoplay: false }
          : slider_options,
        this.isFromCart(),
        this.isFromMainRecommendation(),
        isOneSlide,
      );
    }
    // Must come after fillData, because the size of a picture is worked out from the options as
    // well.
    const size = pictureSize(this.platformService.width, block, this.options);
    // The id joins action and parameter, so 'shop_product' with '42' gives 'shop_product-_-_-42'.
    // A slide without an action gets an empty id, and slides with the same action and parameter
    // share one.
    this.slides = slider_content.map((data) => ({
      file: this.imageService.resizeCover({ ...size, url: data.file, coefficient: 2 }),
      id: data.action_code ? `${data.action_code}-_-_-${data.action_params ?? ''}` : '',
      name: this.libraryFunctionService.cutText(data.name, this.isFromMainRecommendation() ? 45 : 17),
      data,
    }));
  }

  /** Products and catalogue groups open wherever the slide is tapped, everything else by its picture. */
  protected onClick({ target, detail }: MouseEvent, slide: MainPageSlide): void {
    // Runs for every click, also for one on the picture, so outside the cart a picture sends two
    // taps, 'slide' and then 'slidePicture'.
    void this.onSlideClick(slide);
    // A keyboard, which clicks no point of the slide, must be able to do all that a finger can.
    if (detail === 0 || (target as Element).closest('.picture')) void this.onRootSlideClick(slide);
  }

  private async onSlideClick(slide: MainPageSlide): Promise<void> {
    // An empty showcase id falls through to the next one too, because of || instead of ??.
    const { action_code: action, action_params, title } = slide;
    // What the till suggests names the showcase of the product itself.
    const showCaseId = slide.upper_block_product_showcase_id || slide.showcase_id;
    const isFromCart = this.isFromCart();
    const fromMainRecommendation = this.isFromMainRecommendation();
    // The cart's own source needs both flags; a slide in the cart that isn't a recommendation
    // still counts as MAIN_DEFAULT.
    const product = {
      productId: action_params,
      showCaseId,
      fromMainRecommendation,
      cartAddSource:
        isFromCart && fromMainRecommendation
          ? CartAddSource.CART_RECOMMENDATION_DEFAULT
          : CartAddSource.MAIN_DEFAULT,
    };
    // The cart goes round the tap service and opens the card directly, so it has to ask mayOpen
    // itself. If the answer is no, the click ends here without any effect.
    if (isFromCart) {
      if (await this.blockTapService.mayOpen(action ?? '', showCaseId)) {
        await this.navigationService.openShopProductViewModal({ ...product, fromCart: true });
      }
      return;
    }
    // A product travels as a record with its showcase and source, anything else as the bare
    // parameter, such as 'breakfast'.
    const param = action === BlockActionCode.SHOP_PRODUCT ? product : action_params;
    await this.blockTapService.tap('slide', { action, param, title, showCaseId });
  }

  private async onRootSlideClick({ action_code: action, action_params }: MainPageSlide): Promise<void> {
    // Without this a touch of the picture in the cart would act a second time, after onSlideClick
    // has already dealt with it.
    if (this.isFromCart()) return;
    const { title } = this.block();
    // The title is that of the whole block, unlike in onSlideClick, and an empty parameter is sent
    // as null.
    const outcome = await this.blockTapService.tap('slidePicture', {
      action,
      param: action_params || null,
      title,
    });
    // Other outcomes leave the modal open, and so does a tap that fails, since the emit is then
    // not reached.
    if (outcome === 'closeSheets') this.closeSliderModal.emit();
  }

  protected addToCart({ action_params: productId, parent_slider_id: sliderId }: MainPageSlide): void {
    this.putInCart.emit({ productId, sliderId });
  }

  /**
   * An index without a slide, as in an empty slider, emits an empty record instead of undefined.
   */
  protected reactOnChange(index: number): void {
    this.onSlide.emit(this.slides[index]?.data ?? {});
  }
}
