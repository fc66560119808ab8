/*
 * Shows the general card and derives its inline CSS from the brand's style settings. The CSS is
 * computed from the style signal, so it follows a change of style. Text colours are worked out
 * separately for the card and for the code button, as their backgrounds may differ.
 */
import { AsyncPipe, NgTemplateOutlet } from '@angular/common';
import { Component, computed } from '@angular/core';
import { PhonePipe } from '../../core/phone/phone.pipe';
import { readableColorOn } from '../../core/style/contrast';
import type { StyleSettings } from '../../core/style/style-settings';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CardBlockBase } from '../card-block.base';
import { amount } from '../card-values';

/** The card of every organisation that has none of its own. */
@Component({
  selector: 'block-card-default',
  imports: [AsyncPipe, NgTemplateOutlet, PhonePipe, VarTextPipe],
  templateUrl: './default-card.block.html',
  styleUrl: './default-card.block.scss',
})
export class DefaultCardBlock extends CardBlockBase {
  override readonly $inlineCss = computed(() => brandLook(this.$style()));
  /**
   * A template sees only members of its component, so the imported function is exposed as one.
   */
  protected readonly amount = amount;
}

function brandLook(style: StyleSettings): string {
  const { elementBackgroundColor: background, elementTextColor: text } = style;
  // Without a colour of the brand's own, the page's variable holds this one.
  const codeBackground = style.infoButtonBackgroundColor || '#222';
  // An empty or missing opacity falls back to 1.0, which leaves the card fully opaque.
  return `.element {
    --card-background: ${background};
    --card-text: ${readableColorOn(background, text)};
    --card-code-text: ${readableColorOn(codeBackground, text)};
    opacity: ${style.mainMenuButtonsOpacity || '1.0'};
  }`;
}
