/*
 * Prepares the tests' page for widgets and opens one in it. One function fills gaps of the browser
 * with stubs; the other turns plain element records into a widget in the document's body, shows it
 * and collects whatever is sent to `window.ecom.processEvent`, so that a test can look through it
 * afterwards.
 */
import { WidgetCustomElement } from '../widget-js/components/widget-custom-element';
import { WidgetComponent, type WidgetOptions } from '../widget-js/components/widget.component';
import type { WidgetModeType } from '../widget-js/enums/widget-mode-type';
import type { ElementSettings, WidgetSettings } from '../widget-js/records/widget-record';
import { transformWidget } from '../widget-js/services/widget-transformation.service';
import { WidgetsTrackService } from '../widget-js/services/widgets-track.service';

/** What the tests' browser lacks. Nothing moves in it, so that each test can look at once. */
export function playBrowser(): void {
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe(): void {}
      disconnect(): void {}
    },
  );
  vi.spyOn(WidgetCustomElement.prototype, 'whenStyled').mockResolvedValue();
  Element.prototype.animate = () => ({ cancel: () => undefined }) as Animation;
}

export function openWidget(
  elementsProps: ElementSettings[],
  settings: Partial<WidgetSettings> = {},
  options: Partial<WidgetOptions> & { mode?: WidgetModeType } = {},
) {
  const reported: [name: string, fields: Record<string, unknown>][] = [];
  Object.assign(window, {
    ecom: { processEvent: (name: string, fields: Record<string, unknown>) => reported.push([name, fields]) },
  });
  // The defaults stand before `options`, so a test may replace them, even the container. `hash`
  // and `showId` stand after `settings` and can't be changed through these.
  const widget = new WidgetComponent({
    props: transformWidget({ ...settings, elementsProps, hash: 'quiz', showId: 'show-1' }),
    mode: 'basic',
    container: document.body,
    widgetsTrackService: new WidgetsTrackService(),
    ...options,
  });
  // Nothing is awaited here: the test itself decides when to wait for `shown`.
  return { widget, reported, shown: widget.show() };
}
