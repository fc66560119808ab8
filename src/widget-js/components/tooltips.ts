/*
 * Hides the elements marked as tooltips, puts each beside the element it refers to and fades it in
 * and out on pointer events. Positions are worked out once, while wiring, from the positions and
 * sizes in the props.
 */
import type { AnimationSettings } from '../records/animation';
import type { WidgetElementProps } from '../records/element-props';
import { animate } from '../services/animate';
import { px } from '../services/css-values';
import type { ListenersService } from '../services/listeners.service';
import type { WidgetElementComponent } from './widget-element.component';

const GAP = 10;
/**
 * Added to a tooltip's own zIndex, so that tooltips keep their order among themselves.
 */
const LAYER = 110_000;
const fade: AnimationSettings = {
  appearance: 'fade',
  appearanceDuration: 200,
  appearanceDelay: 0,
  disappearance: 'fade',
  disappearanceDuration: 200,
  disappearanceDelay: 0,
};

/** Elements that explain others lie beside them, and appear when a pointer or a finger is on these. */
export function wireTooltips(elements: WidgetElementComponent[], listeners: ListenersService): void {
  for (const { props, template } of elements) {
    if (!props.tooltip?.useAsTooltip) continue;
    // Comes before the search for the target, so a tooltip whose target isn't found stays out of
    // sight.
    template.style.display = 'none';
    const target = elements.find((element) => element.props.id === props.tooltip!.elementId);
    if (!target) continue;
    const { top, left } = calcTooltipPosition(target.props, props);
    Object.assign(template.style, {
      top: px(top),
      left: px(left),
      zIndex: String(LAYER + props.zIndex),
    });

    const hide = () => void animate(template, fade, 'close');
    listeners.add(target.template, 'pointerenter', () => void animate(template, fade, 'show'));
    listeners.add(target.template, 'pointerleave', ({ pointerType }: PointerEvent) => {
      if (pointerType === 'mouse') hide();
    });
    // A finger leaves at once: there the explanation stays until another place is tapped.
    listeners.add(document, 'pointerdown', (event: PointerEvent) => {
      // At the document, event.target names only the host of a shadow root, while composedPath
      // still lists what lies inside an open one. The display check spares hidden tooltips a
      // closing animation.
      if (template.style.display !== 'none' && !event.composedPath().includes(target.template)) hide();
    });
  }
}

/**
 * With a gap of 10, a target at left 100 and 50 wide puts a 'right' tooltip at 160; one 80 wide on
 * the 'left' lands at 10.
 */
function calcTooltipPosition(target: WidgetElementProps, tooltip: WidgetElementProps) {
  const { position, manuallyPosition, manuallyPositionValues } = tooltip.tooltip!;
  if (manuallyPosition) return manuallyPositionValues;
  const { left, top } = target.position;
  switch (position) {
    case 'left':
      return { top, left: left - tooltip.size.width - GAP };
    case 'right':
      return { top, left: left + target.size.width + GAP };
    case 'bottom':
      return { top: top + target.size.height + GAP, left };
    case 'top':
      return { top: top - tooltip.size.height - GAP, left };
    default:
      console.warn('Tooltip position is undefined');
      return tooltip.position;
  }
}
