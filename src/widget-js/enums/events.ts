/** What marketing hears of a widget. */
export const EcomEventType = {
  SHOW: 'ecom_popup_show',
  CLOSE: 'ecom_popup_close',
  SUBMIT: 'ecom_popup_submit',
  BUTTON_CLICK: 'ecom_popup_button_click',
  BUTTON_CANCEL: 'ecom_popup_button_cancel',
  TIMER_END: 'ecom_popup_timer_end',
} as const;
export type EcomEventType = (typeof EcomEventType)[keyof typeof EcomEventType];

/** What a page tells its widget, as events on the page's wrapper. */
export const WidgetPageEventType = {
  PAGE_READY: 'pageReady',
  WRAPPER_SCALE: 'wrapperScale',
  DATA_CHANGE: 'dataChange',
  BUTTON_CLICK: 'buttonClick',
  ZK_BUTTON_CLICK: 'zkButtonClick',
  CANCEL_CLICK: 'cancelClick',
  TIMER_END: 'timerEnd',
  ELEMENT_HOVER: 'elementHover',
  EXTRA_DATA_CHANGE: 'extraDataChange',
  BUTTON_CLICK_LOG: 'buttonClickLog',
} as const;

/** What a widget tells whoever stands on its pages, as events on its root. */
export const WidgetEventType = {
  /** A page is about to come or go. */
  TOGGLE_PAGE: 'togglePage',
  PAGE_SHOWED: 'pageShowed',
} as const;
