import { type Animation, createAnimation } from '@ionic/core/components';

/** What the toolkit tells of its drawer. */
interface Drawer {
  width: number;
  menuInnerEl: HTMLElement;
  backdropEl: HTMLElement;
}

/** Half as long as the toolkit's own: a tapped entry opens only once the drawer is out of the way. */
export function drawerAnimation({ width, menuInnerEl, backdropEl }: Drawer): Animation {
  const slide = createAnimation()
    .addElement(menuInnerEl)
    .fromTo('transform', `translateX(${-width}px)`, 'translateX(0)');
  const shade = createAnimation().addElement(backdropEl).fromTo('opacity', 0.01, 0.32);
  return createAnimation().duration(200).addAnimation([slide, shade]);
}
