/*
 * Shows a block with a colour, a picture or both, and lays effects over it. The picture and the
 * blur of what lies behind go on the inner content. Rotation, border, opacity, mask and the blur
 * of the block itself go on the element's template.
 */
import { getAddress } from '../../constants/addresses';
import type { RectangleProps } from '../../records/display-props';
import { borderStyle, cssUrl, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

/** A coloured block, or a picture. */
export class RectangleElementComponent extends WidgetElementComponent<RectangleProps> {
  protected createElementContent(): HTMLElement {
    const { name, backgroundColor, backgroundSize, backgroundPosition, filterLensSize } = this.props;
    const content = makeElement('div', { name });
    // This blurs what shows through from behind the block, unlike `filterBlurSize`, which blurs
    // the block. Without a size the property stays empty.
    const lens = filterLensSize ? `blur(${px(filterLensSize)})` : '';
    Object.assign(content.style, {
      backgroundImage: this.getImage(),
      backgroundColor,
      backgroundSize,
      backgroundPosition: `${backgroundPosition.horizontal} ${backgroundPosition.vertical}`,
      backgroundRepeat: 'no-repeat',
      backdropFilter: lens,
      // iPhones before iOS 18 know the property only by this name.
      webkitBackdropFilter: lens,
    });
    return content;
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { border, rotation, maskUrl, opacity, filterBlurSize } = this.props;
    // Opacity comes in percent, so 40 becomes "0.4". Mask and blur are left out of the styles
    // altogether when the record has none.
    Object.assign(this.template.style, {
      rotate: `${rotation}deg`,
      border: borderStyle(border),
      opacity: String(opacity / 100),
      ...(maskUrl && {
        mask: `${cssUrl(getAddress('maskProxyUrl') + maskUrl)} center / 100% 100% no-repeat`,
      }),
      ...(filterBlurSize && { filter: `blur(${px(filterBlurSize)})` }),
    });
  }

  protected override listen(): void {
    this.listenToPointer(this.props.elementActionHover, true);
  }

  /**
   * Only an address that ends in .gif or .svg gets the time added. One that already has a query
   * doesn't match, so it never gets a second question mark.
   */
  private getImage(): string {
    const { imageUrl } = this.props;
    if (!imageUrl) return 'none';
    // A new address makes a moving picture start from its beginning.
    return cssUrl(/\.(gif|svg)$/.test(imageUrl) ? `${imageUrl}?t=${Date.now()}` : imageUrl);
  }
}
