/*
 * Shows a sale point's own content page, with its pictures and video, where the record carries
 * one. The page, its media and their addresses are derived from the input in a chain of computed
 * signals. On opening, the brand ids are requested from the page's full record, and the promise is
 * kept. Clicks inside the page go to MarkedElementsService, which gets the sale point, a way to
 * those ids and a way to close the sheet.
 */
import { optionalText, record } from '../../core/api/read';
import { Component, OnInit, computed, inject, input, viewChild } from '@angular/core';
import { CustomContentService } from '../../content/custom-content/custom-content.service';
import { LinkyHtmlExtPipe } from '../../content/custom-content/linky-html-ext.pipe';
import { MarkedElementsService } from '../../content/custom-content/marked-elements.service';
import { ApiService } from '../../core/api/api.service';
import type { SalePoint } from '../../core/api/records/sale-point';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { OwnCssDirective } from '../../core/style/own-css.directive';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { SalePointFactsComponent } from './sale-point-facts.component';

/**
 * Names just the one field that is needed from the nested answer. The ids themselves may be
 * absent, the records around them may not.
 */
const readOwner = record({
  item: record({ physical_sale_point: record({ organization_brand_ids: optionalText }) }),
});

/** Everything about one sale point: the page that the organisation has written for it, or else the plain facts. */
@MarketingPageVisit('sale-point-full-info-modal')
@Component({
  selector: 'app-sale-point-info',
  imports: [
    LinkyHtmlExtPipe,
    OwnCssDirective,
    PictureViewerComponent,
    SafeHtmlPipe,
    SalePointFactsComponent,
    SheetComponent,
    VarTextPipe,
    WordsPipe,
  ],
  templateUrl: './sale-point-full-info.modal.html',
  host: { '(click)': 'onCustomContentClick($event)' },
})
export class SalePointFullInfoModal implements OnInit {
  readonly salePointInfo = input.required<SalePoint>();

  private readonly apiService = inject(ApiService);
  private readonly customContentService = inject(CustomContentService);
  private readonly markedElementsService = inject(MarkedElementsService);
  private readonly sheet = viewChild.required(SheetComponent);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * Only the first item counts. Undefined when the list is missing or empty, and then neither ids
   * are requested nor clicks handled.
   */
  protected readonly $page = computed(() => this.salePointInfo().mobile_app_content_items?.at(0));
  private readonly $media = computed(() => {
    const { content_images: images = [], image_ratio, video_url } = this.$page() ?? {};
    return { images, image_ratio, video_url };
  });
  protected readonly $videoUrl = computed(() => this.customContentService.getVideoUrl(this.$media()));
  protected readonly $images = computed(() => this.customContentService.getImages(this.$media()));
  /**
   * Kept as a promise, since a click may come before the answer. Unset when there is no page.
   */
  private brandIds?: Promise<string | undefined>;

  /**
   * Not in the constructor: a required input can't be read there yet, and Angular would throw.
   */
  ngOnInit(): void {
    const { id } = this.$page() ?? {};
    // An order from here needs the café’s brand, which only its page tells. Asked for now, it is there in time.
    if (id) this.brandIds = this.learnBrandIds(id);
  }

  protected onCustomContentClick(event: Event): void {
    if (!this.$page()) return;
    void this.markedElementsService.onClick(event, {
      point: this.salePointInfo(),
      // Being async, it waits for the request begun in ngOnInit rather than starting another, and
      // gives undefined if there was none.
      getBrandIds: async () => this.brandIds,
      shopTitle: this.variablesStateService.getVariable('modal.salePointFullInfo.navigateTitle'),
      menuTitle: this.variablesStateService.getVariable('modal.salePointFullInfo.menuLabel'),
      parentMarks: ['order-delivery', 'menu', 'route'],
      leave: () => this.sheet().closeItself(),
    });
  }

  /**
   * Never rejects: a failure is logged and becomes undefined. ngOnInit doesn't wait for the
   * promise, so a rejection could go unhandled, and a later click would fail along with it.
   */
  private async learnBrandIds(id: string): Promise<string | undefined> {
    try {
      const { item } = readOwner(await this.apiService.contentItem(id, { inBackground: true }));
      return item.physical_sale_point.organization_brand_ids;
    } catch (failure) {
      console.error('[SalePointFullInfoModal] brand:', failure);
      return undefined;
    }
  }
}
