import { uniq } from '../../constants/uniq-id';
import type { ButtonLookProps, ButtonStates } from '../../records/action-props';
import { cleanMarkup } from '../../services/clean-markup';
import { borderStyle, cssUrl, fontStyle, shadowStyle } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { makeIcon } from '../../services/make-icon';
import { WidgetElementComponent } from '../widget-element.component';

/** What a greyed-out button looks like, whatever its own colours are. */
const disabledLook = {
  color: '#444',
  backgroundColor: 'transparent',
  borderColor: 'transparent',
  boxShadow: 'none',
};

/** What the two kinds of buttons have in common: their look, and that it follows pointer and form. */
export abstract class ButtonLookComponent<
  Props extends ButtonLookProps,
> extends WidgetElementComponent<Props> {
  private readonly label = makeElement(
    'span',
    { class: uniq('button__label'), 'data-type': 'label' },
    cleanMarkup(this.props.title),
  );
  private readonly icon = makeIcon(this.props.icon, 'button__icon');
  protected readonly button = makeElement(
    'button',
    { type: 'button', class: this.getClass(), name: this.props.name, 'data-type': 'button' },
    this.icon,
    this.label,
  );

  /** Greys the button out, or wakes it up. */
  setDisabled(isDisabled: boolean): void {
    if (this.button.disabled === isDisabled) return;
    this.button.disabled = isDisabled;
    if (isDisabled) Object.assign(this.template.style, disabledLook, { animation: 'none' });
    else this.setState('normal');
  }

  /** Says something else for a while; without a text, the button has its own caption again. */
  setLabel(text?: string): void {
    this.label.replaceChildren(text ?? cleanMarkup(this.props.title));
    this.button.ariaBusy = String(text !== undefined);
  }

  protected createElementContent(): HTMLElement {
    return makeElement('div', {}, this.button);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    Object.assign(this.template.style, fontStyle(this.props), {
      textAlign: 'center',
      transitionDuration: `${this.props.hoverAnimation.duration}ms`,
    });
    this.setState('normal');
  }

  protected override listen(): void {
    const look = (event: string, state: keyof ButtonStates) =>
      this.listeners.add(this.template, event, ({ pointerType }: PointerEvent) => {
        // A finger doesn't leave after its tap, so the button would keep the look of one that is pointed at.
        this.setState(pointerType === 'mouse' || state !== 'hover' ? state : 'normal');
      });
    look('pointerenter', 'hover');
    look('pointerleave', 'normal');
    look('pointerdown', 'active');
    look('pointerup', 'hover');
    look('pointercancel', 'normal');
    this.listeners.add(this.button, 'click', () => {
      if (this.button.ariaBusy !== 'true') this.onClick();
    });
  }

  protected abstract onClick(): void;

  private getClass(): string {
    const { icon } = this.props;
    return uniq(icon ? `button button_icon-${icon.position}` : 'button');
  }

  private setState(name: keyof ButtonStates): void {
    if (this.button.disabled) return;
    const { states, boxShadow, hoverAnimation } = this.props;
    const { textColor, backgroundColor, border, imageUrl, backgroundSize, backgroundPosition } = states[name];
    Object.assign(this.template.style, {
      color: textColor,
      backgroundColor,
      border: borderStyle(border),
      boxShadow: shadowStyle(boxShadow),
      animation:
        name === 'hover' ? `${hoverAnimation.type} ${hoverAnimation.duration}ms ease-in both` : 'none',
    });
    this.button.style.background = imageUrl
      ? `${cssUrl(imageUrl)} ${backgroundPosition.horizontal} ${backgroundPosition.vertical} / ${backgroundSize} no-repeat`
      : '';
    // Still there for those who hear the page instead of seeing it.
    this.button.classList.toggle(uniq('button_picture'), !!imageUrl);
  }
}
