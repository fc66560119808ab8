/*
 * Translates a block's slider settings into carousel options, with a default for each missing
 * value and with bullets and movement dropped where they don't fit.
 */
import type { CarouselOptions } from '../../../page/carousel/carousel-options';
import type { BlockSliderOptions } from '../../../state/main-page/main-page.records';

/** The settings of a slider, as its block asks for them. */
export class SliderOptions implements CarouselOptions {
  slidesPerView = 1;
  spaceBetween = 0;
  pager = true;
  freeMode = false;
  loop = false;
  autoplay?: { delay: number };
  pagination?: { clickable: boolean } | boolean;

  fillData(
    data: BlockSliderOptions,
    isFromCart: boolean,
    isFromMainRecommendation: boolean,
    isOneSlide: boolean,
  ): void {
    const hasBullets = !isFromCart && !isFromMainRecommendation;
    // The fraction is cut off before the offset is added as hundredths: 2 and 20 give 2.2, while
    // 0.5 becomes 0 and then 1.
    this.slidesPerView = (Math.trunc(data.slides_per_view ?? 0) || 1) + (data.slides_offset ?? 0) / 100;
    this.spaceBetween = data.space_between ?? 0;
    this.pager = hasBullets && !!data.pager;
    this.freeMode = !!data.free_mode;
    this.loop = !isOneSlide && !!data.loop;
    this.autoplay = !isOneSlide && data.autoplay ? { delay: 4000 } : undefined;
    // Reads this.pager, which must be set before. The block's own pagination goes first.
    this.pagination = hasBullets && (data.pagination || (this.pager && { clickable: true }));
  }
}
