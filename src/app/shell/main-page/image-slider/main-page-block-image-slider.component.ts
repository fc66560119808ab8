import { Component, input, output } from '@angular/core';
import type { MainPageBlock, MainPageSlide } from '../main-page.records';

@Component({ selector: 'main-page-block-image-slider', template: '' })
export class MainPageBlockImageSliderComponent {
  readonly block = input.required<MainPageBlock>();
  readonly isFromCart = input(false);
  readonly isFromItemPage = input(false);
  readonly isFromMainRecommendation = input(false);
  readonly putInCart = output<{ productId?: string; sliderId?: string }>();
  readonly onSlide = output<Partial<MainPageSlide>>();
  readonly closeSliderModal = output<void>();
}
