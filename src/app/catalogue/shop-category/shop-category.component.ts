import { Component, computed, inject, input } from '@angular/core';
import type { Category } from '../../core/api/records/category';
import { ImageService } from '../../core/image/image.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { isSafeAddress } from '../../../markup/safe-address';
import { OrgService } from '../../core/org/org.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { HighlightPipe } from '../highlight.pipe';
import { LeaveSearchDirective } from '../leave-search.directive';

/** A category of the menu: a picture, or a row of a list. It leads to what stands in it, or out of the app. */
@Component({
  selector: 'app-shop-category',
  imports: [HighlightPipe, PictureViewerComponent, WordsPipe],
  template: `
    @if (customerType() === 'list') {
      <button type="button" class="row row-link" (click)="openCategory()">
        <span class="row-text" [innerHTML]="$name() | words | highlight: search()"></span>
      </button>
    } @else {
      <button type="button" class="card" (click)="openCategory()">
        @if (!isWithoutPictures) {
          <app-picture-viewer [images]="$picture()" />
        }
        <span class="name" [innerHTML]="$name() | words | highlight: search()"></span>
      </button>
    }
  `,
  styleUrl: './shop-category.component.scss',
  hostDirectives: [{ directive: LeaveSearchDirective, inputs: ['isSearchFocus'] }],
})
export class ShopCategoryComponent {
  readonly category = input.required<Category>();
  readonly customerType = input<'retail' | 'list'>('retail');
  readonly search = input('');

  private readonly imageService = inject(ImageService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  protected readonly isWithoutPictures = inject(OrgService).isQuennivar;

  protected readonly $name = computed(() => this.category().name ?? '');
  protected readonly $picture = computed(() => {
    const url = this.category().raw_image_url;
    const picture = this.imageService.resizeCover({
      width: 200,
      height: 200,
      url,
      coefficient: 2,
      format: 'jpg',
    });
    return picture ? [picture] : [];
  });

  protected openCategory(): void {
    const { id, is_external_url, external_url } = this.category();
    if (is_external_url && isSafeAddress(external_url)) {
      void this.navigationService.externalUrl(external_url);
      return;
    }
    void this.metricaService.trackSelectedCategory({ id, name: this.$name() });
    void this.navigationService.shopProductList(id);
  }
}
