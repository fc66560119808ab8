import { Component, ElementRef, OnInit, ViewEncapsulation, inject, input, signal } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import { MetricaIdDirective } from '../../../core/metrica/metrica-id.directive';
import { untilDone } from '../../../core/api/until-done';
import { BlockTapService } from '../../../page/block-tap/block-tap.service';
import type { MainPageBlock } from '../../../state/main-page/main-page.records';
import { frameCss, px } from '../block-frame';

/**
 * A text that the organisation has laid out itself. Its markup may bring styles of its own, which must not
 * reach the rest of the page.
 */
@Component({
  selector: 'main-page-block-text',
  imports: [MetricaIdDirective],
  templateUrl: './main-page-block-text.component.html',
  styleUrl: './main-page-block-text.component.scss',
  encapsulation: ViewEncapsulation.ExperimentalIsolatedShadowDom,
})
export class MainPageBlockTextComponent implements OnInit {
  readonly block = input.required<MainPageBlock>();
  protected readonly $text = signal<SafeHtml>('');
  private readonly domSanitizer = inject(DomSanitizer);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly blockTapService = inject(BlockTapService);

  ngOnInit(): void {
    const { style = {}, text_content } = this.block();
    const styleElement = document.createElement('style');
    styleElement.append(`${frameCss(style)}
    .box {
      border: solid ${style.borderColor};
      border-width: ${px(style.borderWidthVertical)} ${px(style.borderWidthHorizontal)};
    }
    ${style.customCss ?? ''}`);
    this.host.shadowRoot?.append(styleElement);
    if (text_content?.text) void this.showText(text_content.text);
  }

  protected onClick({ target }: Event): void {
    // A tap on a link in the text follows the link, not the block's action.
    if ((target as Element).closest('a')) return;
    const {
      action_code: action,
      action_params: param,
      upper_block_product_showcase_id: showCaseId,
    } = this.block().text_content ?? {};
    void this.blockTapService.tap('text', { action, param, showCaseId });
  }

  private async showText(text: string): Promise<void> {
    // Heavy, and not needed for the first screen.
    const { sanitizeHtml } = await untilDone(() => import('../../../core/texts/sanitize-html'));
    this.$text.set(this.domSanitizer.bypassSecurityTrustHtml(sanitizeHtml(text)));
  }
}
