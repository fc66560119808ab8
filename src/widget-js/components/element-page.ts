import type { WidgetModeType } from '../enums/widget-mode-type';
import type { CustomProps } from '../records/widget-record';
import type { WidgetEvents } from '../records/widget-events';
import type { ListenersService } from '../services/listeners.service';
import type { WidgetElementComponent } from './widget-element.component';

/** What an element knows of the page that it stands on. */
export interface ElementPage {
  readonly id: string;
  readonly mode: WidgetModeType;
  /** The widget's root, on which it tells that pages come and go. */
  readonly widget: HTMLElement;
  /** Ends when the widget goes. */
  readonly listeners: ListenersService;
  dispatchEvent<Type extends keyof WidgetEvents>(type: Type, detail: WidgetEvents[Type]): void;
  findElement(id: string): WidgetElementComponent | undefined;
  /** What the caller of this show has given to the element. */
  getElementCustomProp<Key extends keyof CustomProps>(id: string, key: Key): CustomProps[Key] | undefined;
}
