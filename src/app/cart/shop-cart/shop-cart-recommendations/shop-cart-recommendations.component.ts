/*
 * Shows the recommended dishes in the cart and reports to the metrics when they are shown, opened
 * or added. The lists come from a state service that has to be provided further up, as this
 * component does not provide it. The handlers here only report and look after the scroll position;
 * they do not change the cart.
 */
import { Component, ElementRef, Injector, afterNextRender, effect, inject, untracked } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { ProductRow } from '../../../core/api/records/product';
import { CartAddSource } from '../../../core/codes/cart-add-source';
import { MetricaService } from '../../../core/metrica/metrica.service';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { ShopProductComponent } from '../../../catalogue/shop-product/shop-product.component';
import { SuggestedProductsComponent } from '../../../catalogue/suggested-products/suggested-products.component';
import { ShopCartRecommendationsStateService } from './shop-cart-recommendations-state.service';

const SOURCE = { source_block: 'cart' };

/** Dishes to add with one tap. */
@Component({
  selector: 'app-shop-cart-recommendations',
  imports: [ShopProductComponent, SuggestedProductsComponent, VarTextPipe],
  templateUrl: './shop-cart-recommendations.component.html',
  styleUrl: './shop-cart-recommendations.component.scss',
})
export class ShopCartRecommendationsComponent {
  protected readonly shopCartRecommendationsStateService = inject(ShopCartRecommendationsStateService);
  protected readonly sources = CartAddSource;
  /**
   * Found by injection, so the component has to stand inside an ion-content, or creating it fails.
   */
  private readonly content = inject(IonContent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly metricaService = inject(MetricaService);

  constructor() {
    effect(() => {
      if (this.shopCartRecommendationsStateService.$aiProducts().length)
        untracked(() => void this.metricaService.trackRecItemShown(SOURCE));
    });
  }

  protected onOpen({ product }: ProductRow, index: number): void {
    // The index counts from zero and the reported position from one: the first tile is sent as 1.
    void this.metricaService.trackRecItemOpened({ ...SOURCE, product_id: product.id, pos: index + 1 });
  }

  protected onAdd({ product }: ProductRow, index: number): void {
    void this.metricaService.trackRecommendationAddToCart({
      ...SOURCE,
      product_id: product.id,
      pos: index + 1,
    });
    void this.holdPlace();
  }

  /** The new line above would push the tile away from the finger that may tap it again. */
  protected async holdPlace(): Promise<void> {
    const place = () => this.host.getBoundingClientRect().top;
    // Measured before the first await, as the page may be drawn anew during it.
    const before = place();
    const scroller = await this.content.getScrollElement();
    // After the await there is no injection context any more; without the injector passed along
    // this call would throw.
    afterNextRender(
      () => {
        scroller.scrollTop += place() - before;
        void this.content.scrollToBottom(300);
      },
      { injector: this.injector },
    );
  }
}
