/*
 * Draws one category as a single button, either a row of text or a card with a picture, and
 * decides where a tap leads. Its name and picture are computed from the category, so a new input
 * redraws both. Either look ends in the same handler, which goes out of the app or reports the
 * selection and opens the category's product list.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Category } from '../../core/api/records/category';
import { ImageService } from '../../core/image/image.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { isSafeAddress } from '../../../markup/safe-address';
import { OrgService } from '../../core/org/org.service';
import { AppWidthService } from '../../core/platform/app-width.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { getTextLimitByScreenWidth } from '../get-text-limit-by-screen-width';
import { LeaveSearchDirective } from '../leave-search.directive';

/** A category of the menu: a picture, or a row of a list. It leads to what stands in it, or out of the app. */
@Component({
  selector: 'app-shop-category',
  imports: [PictureViewerComponent, WordsPipe],
  template: `
    @let name = $name() | words;
    @if (customerType() === 'list') {
      <button type="button" class="row row-link" (click)="openCategory()">
        <span class="row-text" [innerHTML]="name"></span>
      </button>
    } @else {
      <button type="button" class="card" [class.quennivar-category]="isQuennivar" (click)="openCategory()">
        @if (!isQuennivar) {
          <app-picture-viewer [images]="$picture()" />
        }
        <span class="name" [innerHTML]="name"></span>
      </button>
    }
  `,
  styleUrl: './shop-category.component.scss',
  hostDirectives: [{ directive: LeaveSearchDirective, inputs: ['isSearchFocus'] }],
})
export class ShopCategoryComponent {
  readonly category = input.required<Category>();
  readonly customerType = input<'retail' | 'list'>('retail');

  private readonly appWidthService = inject(AppWidthService);
  private readonly imageService = inject(ImageService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  protected readonly isQuennivar = inject(OrgService).isQuennivar;

  /**
   * The app's width is read inside the computed, so a change of width shortens the name anew
   * without a new category.
   */
  protected readonly $name = computed(() =>
    getTextLimitByScreenWidth(this.category().name, this.appWidthService.$width()),
  );
  protected readonly $picture = computed(() => {
    const url = this.category().raw_image_url;
    const picture = this.imageService.resizeCover({
      width: 200,
      height: 200,
      url,
      coefficient: 2,
      format: 'jpg',
    });
    // The viewer takes a list, so a picture that could not be made becomes an empty list and not a
    // list with an empty entry.
    return picture ? [picture] : [];
  });

  protected openCategory(): void {
    const { id, name, is_external_url, external_url } = this.category();
    // Both the flag and the address check must hold. A category marked as external whose address
    // is refused falls through to its product list, so the tap still leads somewhere.
    if (is_external_url && isSafeAddress(external_url)) {
      void this.navigationService.externalUrl(external_url);
      return;
    }
    // Reached only by taps that stay in the app. Tracking isn't awaited, so opening the list
    // doesn't wait for it.
    void this.metricaService.trackSelectedCategory({ id, name });
    void this.navigationService.shopProductList(id);
  }
}
