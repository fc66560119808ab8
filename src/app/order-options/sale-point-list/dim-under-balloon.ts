import type { Clusterer, MapsScript, YandexMap } from '../maps/maps-script';

/** While a balloon lists the points of one house, the map around it is dimmed, and a tap there closes the list. */
export function dimUnderBalloon(script: MapsScript, map: YandexMap, clusterer: Clusterer): void {
  const pane = new script.pane.StaticPane(map, {
    // Above the streets and below what stands on them.
    zIndex: 150,
    css: {
      position: 'absolute',
      width: '100%',
      height: '100%',
      backgroundColor: 'rgba(0, 0, 0, 0.45)',
      opacity: '0',
      transition: 'opacity .25s',
      pointerEvents: 'auto',
    },
  });
  map.panes.append('overlay', pane);
  const element = pane.getElement();
  let isListOpen = false;
  clusterer.events.add('balloonopen', () => {
    element.style.opacity = '0.32';
    // Later, since the tap that has opened the list would close it again.
    setTimeout(() => (isListOpen = true));
  });
  clusterer.events.add('balloonclose', () => {
    element.style.opacity = '0';
    isListOpen = false;
  });
  element.closest('yandex-map')?.addEventListener('click', ({ target }) => {
    if (isListOpen && !(target as Element).closest('[class*=balloon]')) clusterer.balloon.close();
  });
}
