import type { CountryInfo } from '../../src/app/core/validation/country-info';
import { flagAddress } from '../pictures/picture.ts';

/** Countries of phone fields. The last one has no mask: its numbers come in any length. */
export const countries: CountryInfo[] = [
  { code: 'RU', name: 'Россия', phone_code: '7', mask: '+7 (***) ***-**-**', image_url: flagAddress('ru') },
  {
    code: 'KZ',
    name: 'Казахстан',
    phone_code: '7',
    mask: '+7 (***) ***-**-**',
    image_url: flagAddress('kz'),
  },
  {
    code: 'BY',
    name: 'Беларусь',
    phone_code: '375',
    mask: '+375 (**) ***-**-**',
    image_url: flagAddress('by'),
  },
  { code: 'AM', name: 'Армения', phone_code: '374', mask: '+374 (**) ***-***', image_url: flagAddress('am') },
  { code: 'GE', name: 'Грузия', phone_code: '995', mask: '', image_url: flagAddress('ge') },
];
