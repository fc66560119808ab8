/*
 * Turns a block record into picture buttons, the CSS around them and a spoken name for each.
 * Pictures and CSS are computed from the block input and follow it when it changes. Names are
 * looked up in the menus by the page a button leads to, with the block's title as the fallback. A
 * tap is translated into the fields of the tap service, which takes it from there.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ImageService } from '../../../core/image/image.service';
import { MetricaIdDirective } from '../../../core/metrica/metrica-id.directive';
import { PlatformService } from '../../../core/platform/platform.service';
import { confineCss } from '../../../core/style/confine-css';
import { InlineStyleComponentBase } from '../../../core/style/inline-style-component.base';
import { BlockTapService } from '../../../page/block-tap/block-tap.service';
import { MenuAction } from '../../../page/navigation-action/menu-action';
import { NavigationStateService } from '../../../state/menus/navigation-state.service';
import type { BlockContentButton, MainPageBlock } from '../../../state/main-page/main-page.records';
import { aspectOf, frameCss, pictureSize, px } from '../block-frame';

/** Actions that lead to the same page as another one. */
const samePage: Readonly<Record<string, string>> = {
  [MenuAction.SALE_POINT_MAP]: MenuAction.SALE_POINT_LIST,
  [MenuAction.SHOP]: MenuAction.CATALOG,
};
/**
 * Makes a key for comparing destinations. SHOP and CATALOG with the same param give the same key,
 * and a param that is null, undefined or empty counts as none.
 */
const pageOf = (action?: string, param?: string | null) =>
  `${samePage[action ?? ''] ?? action} ${param ?? ''}`;

/** Picture buttons, side by side or a single one over the whole width. */
@Component({
  selector: 'main-page-block-with-buttons',
  imports: [MetricaIdDirective],
  templateUrl: './main-page-block-with-buttons.component.html',
  styleUrl: './main-page-block-with-buttons.component.scss',
})
export class MainPageBlockWithButtonsComponent extends InlineStyleComponentBase {
  readonly block = input.required<MainPageBlock>();

  /**
   * Evaluated on first read, by which time the services assigned further down are in place. A
   * block without content gives an empty list.
   */
  protected readonly $buttons = computed(() => {
    const { block_content = [] } = this.block();
    // Large enough for one button alone, so that a picture is the same in every arrangement.
    const size = pictureSize(this.platformService.width, this.block(), { slidesPerView: 1, spaceBetween: 0 });
    // The whole record stays beside its picture, because naming and tapping need its action
    // fields.
    return block_content.map((data) => ({
      file: this.imageService.resizeCover({ ...size, url: data.file, coefficient: 2 }),
      data,
    }));
  });
  /**
   * With block_options set, three buttons give three per view; without it the value is 1, whatever
   * their number. The brand's customCss comes last, so at equal specificity its rules win over
   * those above.
   */
  readonly $inlineCss = computed(() => {
    const { style = {}, image_param, block_options, block_content = [] } = this.block();
    return confineCss(`${frameCss(style)}
    .element {
      padding-block: ${px(style.borderWidthVertical)};
      border: solid ${style.borderColor};
      border-width: 0 ${px(style.borderWidthHorizontal)};
      --buttons-per-view: ${block_options ? block_content.length : 1};
      --picture-aspect: ${aspectOf(image_param)};
    }
    ${style.customCss ?? ''}`);
  });

  private readonly imageService = inject(ImageService);
  private readonly navigationStateService = inject(NavigationStateService);
  private readonly platformService = inject(PlatformService);
  private readonly blockTapService = inject(BlockTapService);

  /** For screen readers: its words are drawn in the picture, but the brand's menus mostly name the page it leads to. */
  protected nameOf({ action_code, action_params }: BlockContentButton, index: number): string {
    const { title, block_content = [] } = this.block();
    // The left menu is searched first, so its title wins when both menus lead to the page.
    const entry = [
      ...this.navigationStateService.$leftMenuItems(),
      ...this.navigationStateService.$bottomMenuItems(),
    ].find(({ action, action_param }) => pageOf(action, action_param) === pageOf(action_code, action_params));
    if (entry) return entry.title;
    const name = title || 'Баннер';
    // Adds the position only where there are several buttons, to tell them apart: index 1 of two
    // gives "2 из 2". A single button has just the title, or the general word if that is empty.
    return block_content.length > 1 ? `${name}, ${index + 1} из ${block_content.length}` : name;
  }

  protected onClickButton(button: BlockContentButton): void {
    // Renames the record's fields to those of the tap. A missing one stays undefined and is passed
    // on as such.
    const { action_code: action, action_params: param, upper_block_product_showcase_id: showCaseId } = button;
    void this.blockTapService.tap('buttonRow', { action, param, title: this.block().title, showCaseId });
  }
}
