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
