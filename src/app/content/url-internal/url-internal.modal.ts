/*
 * Keeps the state of a sheet that shows a foreign address inside the app. What the template needs
 * is derived from the address, so a new address changes it at once; two flags are set apart from
 * it, for enlarging and for a document that could not be read.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PageFrameComponent } from '../../core/navigation/page-frame.component';
import { isFrameAddress, isSafeAddress } from '../../../markup/safe-address';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { PdfViewerComponent } from './pdf-viewer.component';

/** A page or a document of others, to be read without leaving the app. */
@MarketingPageVisit('url-internal-modal')
@Component({
  selector: 'url-internal',
  imports: [PageFrameComponent, PdfViewerComponent, SheetComponent],
  templateUrl: './url-internal.modal.html',
})
export class UrlInternalModal {
  readonly $title = input('');
  readonly $url = input.required<string>();

  private readonly navigationService = inject(NavigationService);

  /**
   * Looks anywhere in the address, so "/Menu.PDF?v=2" counts as well.
   */
  protected readonly $isPDF = computed(() => this.$url().toLowerCase().includes('.pdf'));
  protected readonly $isEnlarged = signal(false);
  private readonly $isUnreadable = signal(false);
  /**
   * Fails at once for an address that may not be framed, or later through `giveUp`; that flag is
   * not reset here.
   */
  protected readonly $isFailed = computed(() => this.$isUnreadable() || !isFrameAddress(this.$url()));
  protected readonly $mayOpenOutside = computed(() => isSafeAddress(this.$url()));

  /** Many servers let only a browser's own window read their documents. */
  protected giveUp(): void {
    this.$isUnreadable.set(true);
  }

  protected openOutside(): void {
    void this.navigationService.externalUrl(this.$url());
  }
}
