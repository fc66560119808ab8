/*
 * Makes the map script's objects for sale points: a placemark with the brand's logo, and a
 * clusterer whose balloon lists the points that share a spot. Everything the balloon tells is put
 * into the placemark's properties beforehand. The HTML template reads them by name, and the
 * layout's build step takes the whole point from them to open its details. A property renamed in
 * one of these places must be renamed in the others.
 */
import { Injectable, inject } from '@angular/core';
import type { SalePoint } from '../../core/api/records/sale-point';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { textOf } from '../../core/texts/text-of';
import { ShopSettingsUtilsService } from '../../state/working-hours/shop-settings-utils.service';
import { GetDistanceTextPipe } from '../maps/get-distance-text.pipe';
import {
  type Clusterer,
  type LayoutClass,
  type Placemark,
  type PlacemarkOptions,
  type YandexMap,
  coordinatesOf,
} from '../maps/maps-script';
import { type PlacedSalePoint, SalePointMarks } from '../sale-point-map/sale-point-marks';
import { dimUnderBalloon } from './dim-under-balloon';

/**
 * Laid over the logo by getLook. The text is empty unless isSelbrandt holds, so other
 * organisations get the bare logo.
 */
const CAPTION = '<b class="yamap-zk-point-content-text">{{ properties.iconContent }}</b>';

/**
 * One entry of the balloon. balloonContentBodyIsWorking chooses which of the two labels is drawn,
 * and the button's id is what makeHouseItem looks for.
 */
const HOUSE_ITEM = `
<div class="yamap-zk-point-cluster-body">
  <b class="content-info__name">{{ properties.balloonContentHeader }}</b>
  <span class="content-info__address">{{ properties.balloonContentBodyAddress }}</span>
  {% if properties.balloonContentBodyIsWorking %}<span class="content-info__available-label">{{ properties.balloonContentBodyWorkingTime }}</span>{% else %}<span class="content-info__unavailable-label">{{ properties.balloonContentBodyNotWorkingTime }}</span>{% endif %}
  <span class="content-info__distance-label">{{ properties.balloonContentBodyDistance }}</span>
  <div class="ballon_footer"><button type="button" class="button" id="open-modal-button">Подробнее</button></div>
</div>`;

/** Sale points under the logo of their brand. Those of one house are listed in a balloon. */
@Injectable()
export class BrandMarks extends SalePointMarks {
  /**
   * Makes the map component hand over each point of a house instead of the first one only.
   */
  override readonly canListHouse = true;

  private readonly distanceText = new GetDistanceTextPipe();
  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  private readonly navigationService = inject(NavigationService);
  private readonly orgService = inject(OrgService);

  override makePlacemark(point: PlacedSalePoint): Placemark {
    const opening = this.shopSettingsUtilsService.describeOpening(
      point,
      'modal.salePointFullInfo.errorNotWorkingToday',
    );
    // Without a described opening the place counts as open and its label stays empty. A distance
    // that is missing or 0 gives an empty text. The footer is no text at all: it carries the point
    // itself to the button in the balloon.
    return new this.mapsScriptService.script.Placemark(
      coordinatesOf(point),
      {
        hintContent: point.name,
        iconContent: this.orgService.isSelbrandt ? point.name : '',
        balloonContentHeader: point.name,
        balloonContentBodyAddress: textOf(point.address_street),
        balloonContentBodyDistance: point.distance ? this.distanceText.transform(point.distance) : '',
        balloonContentBodyIsWorking: opening?.isOpen ?? true,
        balloonContentBodyWorkingTime: opening?.text ?? '',
        balloonContentBodyNotWorkingTime: opening?.text ?? '',
        balloonContentFooter: point,
      },
      this.getLook(point),
    );
  }

  override makeClusterer(map: YandexMap): Clusterer {
    const clusterer = new this.mapsScriptService.script.Clusterer({
      preset: 'islands#invertedBlackClusterIcons',
      clusterBalloonItemContentLayout: this.makeHouseItem(),
      clusterBalloonPanelMaxMapArea: 2000 * 2000,
      useMapMargin: true,
      zoomMargin: [75, 75, 75, 75],
    });
    // A tap on a point opens a sheet, not the script's own balloon.
    clusterer.events.add('click', (event) => event.preventDefault());
    // Needs the clusterer just made, since it listens to that one's balloon events. It also adds a
    // pane to the map, so a second call for the same map would lay another one over it.
    dimUnderBalloon(this.mapsScriptService.script, map, clusterer);
    return clusterer;
  }

  /**
   * Without a logo the empty options leave the script's own mark. With one, the offset puts the
   * middle of the lower edge on the spot: a picture of 32 by 32 moved by -16 and -32 reaches from
   * -16 to 16 across and from -32 to 0 down.
   */
  private getLook({ brand_logo: logo }: SalePoint): PlacemarkOptions {
    if (!logo) return {};
    return {
      iconLayout: 'default#imageWithContent',
      iconImageHref: logo,
      iconImageSize: [32, 32],
      iconImageOffset: [-16, -32],
      iconContentLayout: this.mapsScriptService.script.templateLayoutFactory.createClass(CAPTION),
    };
  }

  private makeHouseItem(): LayoutClass {
    // Taken out here because inside build "this" is the layout, not this class.
    const { navigationService: navigation } = this;
    const Item: LayoutClass = this.mapsScriptService.script.templateLayoutFactory.createClass(HOUSE_ITEM, {
      build() {
        // The inherited build renders the template, so it has to run first: before it there is no
        // button to find.
        Item.superclass.build.call(this);
        const salePointInfo = this.getData().properties.get('balloonContentFooter');
        // Searched from the entry's own parent element, not from the document, as the same id
        // comes with each entry.
        this.getParentElement()
          .querySelector('#open-modal-button')
          ?.addEventListener('click', () => void navigation.openSalePointAllInfoModal({ salePointInfo }));
      },
    });
    return Item;
  }
}
