import type { GeoPoint, SalePoint, WorkingHours } from '../../src/app/core/api/records/sale-point.ts';
import type { MapCoordinates } from '../../src/app/order-options/maps/maps-script';
import { isInside } from '../town/is-inside.ts';
import { toWorld } from '../town/projection.ts';
import { type Brand, brandLogo, brandPicture } from './brand.ts';
import { type Venue, placeOf, venueHours } from './venue.ts';

/** Degrees from the café to the ends of the area that it delivers in, and of the one where that costs nothing. */
const FAR = 0.029;
const NEAR = 0.012;

/** A district around the café, with corners that do not look like a stamp. */
function areaAround([latitude, longitude]: MapCoordinates, size: number): GeoPoint[] {
  return [0, 1, 2, 3, 4, 5, 6, 7].map((corner) => {
    const angle = (corner / 8) * Math.PI * 2;
    const reach = corner % 3 === 0 ? size * 1.1 : size * 0.9;
    return {
      latitude: Number((latitude + Math.sin(angle) * reach).toFixed(6)),
      longitude: Number((longitude + Math.cos(angle) * reach * 1.75).toFixed(6)),
    };
  });
}

function deliveryZone(venue: Venue): GeoPoint[] | null {
  const place = placeOf(venue);
  return place && venue.accepts?.delivery !== false ? areaAround(place, FAR) : null;
}

export function deliversTo(venue: Venue, place: MapCoordinates): boolean {
  const corners = deliveryZone(venue)?.map(({ latitude, longitude }) => toWorld([latitude, longitude]));
  return isInside(toWorld(place), corners ?? []);
}

/** Hours and pages go out in forms of the backend's own. */
export type SentPlace = Omit<SalePoint, 'order_time' | 'mobile_app_content_items'> & {
  order_time?: WorkingHours | string | null;
  mobile_app_content_items?: object[];
};

/** What ordering has to know of a café before its page is opened. */
export function briefSalePoint(venue: Venue, now: number): SentPlace {
  const { id, name, street } = venue;
  const [latitude, longitude] = placeOf(venue) ?? [];
  return {
    id,
    name,
    address_street: street,
    order_time: venueHours(venue, now),
    order_types_payment: { delivery: true, takeaway: true, preorder: true, ...venue.accepts },
    ...(latitude && longitude ? { latitude, longitude, address_coord: `(${longitude},${latitude})` } : {}),
  };
}

export function salePoint(venue: Venue, brand: Brand, now: number): SentPlace {
  const { about = '', phone = '74950000000' } = venue;
  const brief = briefSalePoint(venue, now);
  return {
    ...brief,
    phone_number: phone,
    short_description: about,
    mobile_app_description: `<p>${about || brand.slogan}</p><p>Есть Wi-Fi, розетки у каждого стола и место для коляски.</p>`,
    mobile_app_content_items: venue.page === false ? [] : [ownPage(venue, brand)],
    order_time: venue.hoursAsText ? JSON.stringify(brief.order_time) : brief.order_time,
    order_time_additional: null,
    brand_logo: brandLogo(brand, brand.text, [160, 160]),
    organization_brand_ids: venue.brandId ? `{${venue.brandId}}` : '',
    ...deliveryAreas(venue),
  };
}

/** Some maps show where a café delivers, others also what that costs. */
function deliveryAreas(venue: Venue): Pick<SalePoint, 'delivery_zone' | 'delivery_zones'> {
  const place = placeOf(venue);
  const zone = deliveryZone(venue);
  if (!place || !zone) return {};
  return {
    delivery_zone: JSON.stringify(JSON.stringify(zone)),
    delivery_zones: [
      { name: `«${venue.name}»: доставка 199 ₽`, coordinates: zone },
      { name: `«${venue.name}»: доставка бесплатно`, coordinates: areaAround(place, NEAR) },
    ],
  };
}

function ownPage({ id, name, street, about, page = '', video }: Venue, brand: Brand) {
  const photos = [0, 1, 2].map((turn) => brandPicture(brand, 'dish', [1200, 700], {}, turn));
  return {
    id: `place-${id}`,
    title: name,
    content_show_title: true,
    content_text: `<p>${street}</p><p>${about ?? brand.slogan}</p>${page}`,
    content_style: '',
    content_images: JSON.stringify(photos),
    // Lists write the name over it themselves.
    content_images_preview: JSON.stringify([
      brandPicture(brand, 'banner', [800, 400], {}, id.length % brand.foods.length),
    ]),
    image_ratio: 1200 / 700,
    ...(video && { video_url: video }),
  };
}
