/*
 * Shows one sale point in a sheet: the pictures of its first content item, its facts, and a single
 * button. Which button that is gets settled once, when the card is created, from the modals open
 * at that moment. One button hands the point to ChooseAddressService and then closes the card or
 * shows an error; the other opens the detailed modal and then closes the card. Both paths wait
 * before closing, so both first ask whether the card still exists.
 */
import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ImageService } from '../../core/image/image.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ChooseAddressService } from '../choose-address/choose-address.service';
import { SalePointFactsComponent } from './sale-point-facts.component';

/** What a mark on the map stands for: enough to choose it, or to want to know more. */
@MarketingPageVisit('sale-point-short-info-modal')
@Component({
  selector: 'sale-point-short-info-modal',
  imports: [PictureViewerComponent, SalePointFactsComponent, SheetComponent, VarTextPipe],
  template: `
    <app-sheet [label]="currentPoint().name">
      @if ($images().length) {
        <div class="sheet-picture"><app-picture-viewer [data]="$page() ?? {}" [images]="$images()" /></div>
      }
      <app-sale-point-facts [point]="currentPoint()" [isNameShown]="isNameShown" />
      <footer>
        @if (canChoose) {
          <button
            type="button"
            class="button button-main"
            [attr.aria-busy]="$isApplying()"
            (click)="choose()"
          >
            {{ 'global.selectLabel' | var_text }}
          </button>
        } @else {
          <button type="button" class="button button-main" (click)="showDetails()">
            {{ 'global.showDetails' | var_text }}
          </button>
        }
      </footer>
    </app-sheet>
  `,
})
export class SalePointShortInfoModal {
  readonly currentPoint = input.required<SalePoint>();

  private readonly alertService = inject(AlertService);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly imageService = inject(ImageService);
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Over the list of places for an order; elsewhere the card only tells. */
  protected readonly canChoose = this.navigationService.getOpenModals().includes('OrderSalePointListModal');
  /**
   * Read once, when the card is created: a later change of the settings does not reach an open
   * card.
   */
  protected readonly isNameShown = inject(ShopSettingsStateService).$settings().showInstitutionNameInSlider;
  /**
   * Undefined when the point has no content items or an empty list of them; the template then
   * passes an empty object on.
   */
  protected readonly $page = computed(() => this.currentPoint().mobile_app_content_items?.at(0));
  /**
   * An address that resizes to null is dropped. When nothing is left, the template leaves out the
   * whole picture block.
   */
  protected readonly $images = computed(() =>
    (this.$page()?.content_images ?? [])
      .map((url) => this.imageService.resizeCoverW({ url, coefficient: 2 }))
      .filter((url) => url !== null),
  );
  protected readonly $isApplying = signal(false);

  /**
   * A falsy answer from setSalePoint means that the point was not taken: the card stays open under
   * the error, so that the customer can read on or close it.
   */
  protected async choose(): Promise<void> {
    // The button is only marked as busy, not disabled, so a second tap still arrives here and has
    // to be turned away.
    if (this.$isApplying()) return;
    this.$isApplying.set(true);
    const isApplied = await this.chooseAddressService.setSalePoint(this.currentPoint());
    this.$isApplying.set(false);
    // Whoever has closed the card meanwhile must not lose the sheet below it.
    if (this.destroyRef.destroyed) return;
    if (isApplied) await this.navigationService.closeModal('isClosed');
    else
      await this.alertService.error(
        this.variablesStateService.getVariable('modal.orderSalePointList.notServedError'),
      );
  }

  /**
   * The point goes along as it is, and the card closes only once the promise of the opening has
   * resolved.
   */
  protected async showDetails(): Promise<void> {
    await this.navigationService.openSalePointAllInfoModal({ salePointInfo: this.currentPoint() });
    if (!this.destroyRef.destroyed) await this.navigationService.closeModal();
  }
}
