import { Component, OnDestroy, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { ImageService } from '../../core/image/image.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PlatformService } from '../../core/platform/platform.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderService } from '../../state/order/order.service';
import { type Brand, BrandImageFormat } from '../../state/shop-settings/shop-settings';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/** Whose kitchen the customer wants to order from, where an organisation has several. */
@Component({
  selector: 'app-brands-list',
  imports: [BottomMenuComponent, IonContent, PageHeaderComponent],
  templateUrl: './brands-list.page.html',
  styleUrl: './brands-list.page.scss',
})
export class BrandsListPage implements ViewWillEnter, OnDestroy {
  protected readonly navigationService = inject(NavigationService);
  private readonly cartStore = inject(CartStore);
  private readonly started = inject(StartProgressService).started;
  private readonly imageService = inject(ImageService);
  private readonly orderService = inject(OrderService);
  private readonly platformService = inject(PlatformService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  protected readonly $isSquare = computed(
    () => this.shopSettingsStateService.$brandImageFormat() === BrandImageFormat.SQUARE,
  );
  private readonly $cityId = toSignal(inject(OrderSalePointStateService).cityId$, { requireSync: true });
  protected readonly $hasCities = computed(() => this.shopSettingsStateService.$settings().cities.length > 1);
  protected readonly $brands = computed(() =>
    this.shopSettingsStateService.getBrandListByCity(this.$cityId()).filter(({ is_active }) => is_active),
  );

  constructor() {
    // A sheet that has led here must not stay above the page.
    void this.navigationService.closeModal(ACTION_STARTED);
    void this.leaveWithoutBrands();
  }

  ionViewWillEnter(): void {
    const { brands } = this.cartStore;
    if (brands.length === 1) void this.onBrandClick(brands[0]);
  }

  /** Removes the choice, so that the next visit asks again. A filled cart still knows its brand. */
  ngOnDestroy(): void {
    void this.cartStore.setBrandId(null, true);
  }

  protected async onBrandClick({ id, is_active }: Brand): Promise<void> {
    if (!is_active) return;
    // Address and sale point of an earlier order may belong to another brand.
    if (!this.cartStore.cartBrandId) void this.cartStore.clear();
    if (await this.orderService.chooseBrand(id)) await this.navigationService.shopCategoryList();
  }

  /** A link may lead here also where the shop has one name only, and so nothing to choose. */
  private async leaveWithoutBrands(): Promise<void> {
    await this.started.ready();
    if (!this.shopSettingsStateService.$settings().isBrandsEnabled) await this.navigationService.main();
  }

  protected getPicture(url: string): string | null {
    const width = this.$isSquare() ? 200 : this.platformService.width;
    return this.imageService.resizeCover({
      url,
      width,
      height: this.$isSquare() ? width : width * 0.48,
      coefficient: 2,
    });
  }
}
