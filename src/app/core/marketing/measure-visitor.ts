/** The browser and the sizes of screen and window, as the events service calls them. */
export function measureVisitor(page: Window): Record<string, unknown> {
  const { navigator, screen, document } = page;
  // Both serve as fallbacks for the window's inner size. `||` also passes over 0: an inner width
  // of 0 beside a root width of 390 gives 390.
  const { documentElement: root, body } = document;
  // Reading client and scroll sizes can force the browser to lay out the page. The visitor state
  // calls this for its first event and keeps the result, so later changes of size are not told.
  return {
    ecom_visitor_user_agent: navigator.userAgent,
    ecom_visitor_language: navigator.language,
    ecom_visitor_languages: navigator.languages ?? [navigator.language],
    ecom_visitor_window_inner_width: page.innerWidth || root.clientWidth || body.clientWidth,
    ecom_visitor_window_inner_height: page.innerHeight || root.clientHeight || body.clientHeight,
    ecom_visitor_window_outer_width: page.outerWidth,
    ecom_visitor_window_outer_height: page.outerHeight,
    ecom_visitor_screen_width: screen.width,
    ecom_visitor_screen_height: screen.height,
    ecom_visitor_screen_available_width: screen.availWidth,
    ecom_visitor_screen_available_height: screen.availHeight,
    ecom_visitor_scroll_width: root.scrollWidth,
    ecom_visitor_scroll_height: root.scrollHeight,
  };
}
