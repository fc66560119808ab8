/*
 * Derives all that the banner shows from its block through computed signals, and reports clicks to
 * the tap service. The size is worked out first, from the platform's width and either the
 * picture's proportions or the style's height; the picture's address and the inline CSS both build
 * on it, so they agree. The list of buttons with a title also decides how high the rows sit. A
 * click on the banner may end in hiding it, if the tap service answers that a widget is shown,
 * whereas a click on a button leaves it in place.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { ImageService } from '../../../core/image/image.service';
import { MetricaIdDirective } from '../../../core/metrica/metrica-id.directive';
import { PlatformService } from '../../../core/platform/platform.service';
import { confineCss } from '../../../core/style/confine-css';
import { InlineStyleComponentBase } from '../../../core/style/inline-style-component.base';
import { BlockTapService } from '../../../page/block-tap/block-tap.service';
import type { BlockButton, MainPageBlock } from '../../../state/main-page/main-page.records';
import { blockWidth, frameCss, px } from '../block-frame';

/** The buttons from the upper row down to the one over the whole width. */
const PLACES = ['button1', 'button2', 'button3', 'button4', 'button0'] as const;

/** How long a widget takes to cover the banner that has opened it, which stays until then. */
const HIDE_MS = 750;

/** A banner that leads somewhere, with up to five buttons over it that lead elsewhere. */
@Component({
  selector: 'main-page-block-image-with-buttons',
  imports: [MetricaIdDirective],
  templateUrl: './main-page-block-image-with-buttons.component.html',
  styleUrl: './main-page-block-image-with-buttons.component.scss',
  host: { '[class.hidden]': '$isHidden()' },
})
export class MainPageBlockImageWithButtonsComponent extends InlineStyleComponentBase {
  readonly block = input.required<MainPageBlock>();

  protected readonly $isHidden = signal(false);
  /**
   * Buttons without a title are left out, and the others keep the order of PLACES. Each takes its
   * place along, by which the CSS below recognises the wide one.
   */
  protected readonly $buttons = computed(() =>
    PLACES.flatMap((place) => {
      const button = this.block()[place];
      return button?.title ? [{ ...button, place }] : [];
    }),
  );
  /**
   * With known proportions only the width limits the picture; otherwise it has to cover a fixed
   * box, so the height counts as well.
   */
  protected readonly $image = computed(() => {
    const { isAsHighAsImage, ...size } = this.$size();
    const picture = { ...size, url: this.block().image, coefficient: 2 };
    return isAsHighAsImage ? this.imageService.resizeCoverW(picture) : this.imageService.resizeCover(picture);
  });
  /**
   * A buttonOpacity of exactly 0 makes the text transparent too, while a missing one keeps the
   * text colour. The customCss stands last, so that it can override the rules before it.
   */
  readonly $inlineCss = computed(() => {
    const { style = {} } = this.block();
    const { width, height, isAsHighAsImage } = this.$size();
    const { buttonHeight = 0, buttonInnerSpacing = 0, buttonOuterSpacing = 0 } = style;
    // One step up from the edge: an outer spacing of 10, a height of 40 and an inner spacing of 8
    // make 58.
    const row = buttonOuterSpacing + buttonHeight + buttonInnerSpacing;
    // The wide button lies lowest and pushes the two rows up, from 10 and 58 to 58 and 116 with
    // the numbers above.
    const hasWideButton = this.$buttons().some(({ place }) => place === 'button0');
    return confineCss(`${frameCss(style)}
    .element {
      ${isAsHighAsImage ? `aspect-ratio: ${width} / ${height}` : `height: ${px(height)}`};
      border: solid ${style.borderColor};
      border-width: ${px(style.borderWidthVertical)} ${px(style.borderWidthHorizontal)};
      --button-height: ${px(buttonHeight)};
      --button-gap: ${px(buttonInnerSpacing)};
      --button-edge: ${px(buttonOuterSpacing)};
      --lower-row: ${px(hasWideButton ? row : buttonOuterSpacing)};
      --upper-row: ${px(hasWideButton ? 2 * row : row)};
      --button-background: ${style.buttonBackgroundColor};
      --button-text: ${style.buttonOpacity === 0 ? 'transparent' : style.buttonTextColor};
      --button-opacity: ${style.buttonOpacity};
    }
    ${style.customCss ?? ''}`);
  });

  /**
   * May stand below the signals that use it, and above the services it needs, because a computed
   * runs only when it is first read.
   */
  private readonly $size = computed(() => {
    const { style = {}, image_param: { width = 0, height = 0 } = {} } = this.block();
    const ownWidth = blockWidth(this.platformService.width, style);
    // Both sides must be above 0, which also keeps the division below from a zero width. A picture
    // of 2 by 1 on a width of 343 gives 172; without proportions, a height of 200 with borders of
    // 2 gives 196.
    const isAsHighAsImage = width > 0 && height > 0;
    return {
      isAsHighAsImage,
      width: ownWidth,
      height: isAsHighAsImage
        ? Math.round((ownWidth * height) / width)
        : (style.height ?? 0) - 2 * (style.borderWidthVertical ?? 0),
    };
  });
  private readonly imageService = inject(ImageService);
  private readonly platformService = inject(PlatformService);
  private readonly blockTapService = inject(BlockTapService);

  protected async onClick(): Promise<void> {
    const { action, action_param: param, title, product_showcase_id: showCaseId } = this.block();
    const outcome = await this.blockTapService.tap('image', { action, param, title, showCaseId });
    // The wait starts when the tap has been answered, not at the click, and any other outcome
    // leaves the banner visible.
    if (outcome === 'widgetShown') setTimeout(() => this.$isHidden.set(true), HIDE_MS);
  }

  /**
   * The outcome is ignored here, so a widget opened by a button doesn't hide the banner. The
   * showcase and title are the button's own, not the block's.
   */
  protected onClickButton(button: BlockButton): void {
    const { action, action_param: param, title, product_showcase_id: showCaseId } = button;
    void this.blockTapService.tap('imageButton', { action, param, title, showCaseId });
  }
}
