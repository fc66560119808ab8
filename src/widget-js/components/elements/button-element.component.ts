/*
 * Turns a click into events on the page. Look and pointer handling come from the base class, which
 * calls `onClick` only while the button isn't busy.
 */
import { WidgetModeType } from '../../enums/widget-mode-type';
import type { ButtonProps } from '../../records/action-props';
import type { WidgetDataEntry } from '../../records/widget-events';
import { ButtonLookComponent } from './button-look.component';

export class ButtonElementComponent extends ButtonLookComponent<ButtonProps> {
  override get leadsOn(): boolean {
    return !this.button.disabled && this.props.buttonAction.type !== 'link';
  }

  override getDataProps(): WidgetDataEntry {
    return { ...super.getDataProps(), type: 'button' };
  }

  /** Only what sends the form has to wait for it. */
  override setDisabled(isDisabled: boolean): void {
    // For other actions, and in image mode, the call is dropped and the button stays as it was.
    if (this.props.buttonAction.type === 'submit' && this.page.mode !== WidgetModeType.IMAGE)
      super.setDisabled(isDisabled);
  }

  protected override listen(): void {
    super.listen();
    this.listenToPointer(this.props.buttonActionHover);
  }

  protected onClick(): void {
    // Taken once, so that `extraDataChange` and `buttonClickLog` carry the same entry, whatever
    // the action between them does to the page.
    const entry = this.getDataProps();
    this.page.dispatchEvent('extraDataChange', entry);
    this.page.dispatchEvent('buttonClick', this.props.buttonAction);
    this.page.dispatchEvent('buttonClickLog', entry);
  }
}
