/*
 * A button whose click is told to the page in three events: the data entry, the click with the
 * button's own record, and the entry again for the log.
 */
import { WidgetModeType } from '../../enums/widget-mode-type';
import type { ZkButtonProps } from '../../records/action-props';
import type { WidgetDataEntry } from '../../records/widget-events';
import { ButtonLookComponent } from './button-look.component';

/** Makes a customer a member of the loyalty programme. */
export class ZkButtonElementComponent extends ButtonLookComponent<ZkButtonProps> {
  override getDataProps(): WidgetDataEntry {
    return { ...super.getDataProps(), type: 'zkButton' };
  }

  /**
   * In image mode the call is ignored, so the button's state stays as it was.
   */
  override setDisabled(isDisabled: boolean): void {
    if (this.page.mode !== WidgetModeType.IMAGE) super.setDisabled(isDisabled);
  }

  protected onClick(): void {
    // Made once, so that both events carry the same entry.
    const entry = this.getDataProps();
    this.page.dispatchEvent('extraDataChange', entry);
    this.page.dispatchEvent('zkButtonClick', this.props);
    this.page.dispatchEvent('buttonClickLog', entry);
  }
}
