/*
 * Checks that an address means the same place to the street list, the map, the venues and the API.
 * The first two tests ask `town` directly, going from text to a point and back. The other two log
 * in through `control` first and then send addresses through `call`, comparing the café found or
 * the exact refusal.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { NearestSalePointResult } from '../src/app/core/api/records/sale-point.ts';
import { coffee } from './organizations/coffee.ts';
import { organizations } from './organizations/index.ts';
import { pizza } from './organizations/pizza.ts';
import { placeOf } from './organizations/venue.ts';
import { type Answer, call, control } from './testing.ts';
import { housesOf, streets } from './town/streets.ts';
import { town } from './town/town.ts';

const anna = '79001112233';

test('the house under the pin is the house in the address, however it is asked for', () => {
  for (const [i, street] of streets.entries()) {
    // The position moves on with the street, so different houses get tried: street 0 gives its
    // first house, street 45 its sixth. A shorter street gives undefined and is skipped.
    const house = [...housesOf(street)].at(i % 40);
    if (!house) continue;
    const line = `${street.city.name}, ${street.name}, ${town.numberOf(house)}`;
    const found = town.findByText(line);
    // Only the end is compared, so the found line may have more in front of the city.
    assert.ok(found && found.line.endsWith(line), `${line}: ${found?.line}`);
    // The way back from the point must give an equal record, not merely the same text.
    assert.deepEqual(town.findAt(found.at), found);
    assert.ok(town.suggest(line).includes(found.line), line);
  }
  assert.equal(town.findAt([0, 0]), undefined);
  assert.equal(town.findByText('Нигде, 5'), undefined);
});

test('every café stands where its address says, save for the one in the terminal', () => {
  for (const { brand, venues } of organizations) {
    // A venue without a place, or with no house found there, counts as lost too. An empty list
    // passes the check below.
    const lost = venues.filter((venue) => {
      const place = placeOf(venue);
      return !place || !town.findAt(place)?.line.endsWith(venue.street);
    });
    assert.ok(
      lost.every(({ id }) => id === 'airport'),
      `${brand.name}: ${lost.map(({ street }) => street).join('; ')}`,
    );
  }
});

test('the till system, the map and the delivery know the same streets', async () => {
  const device = { organizationId: pizza.id, token: 'phone' };
  await control('login', { ...device, phone: anna });
  // Binds the token that was logged in above and the pizza organization to each request.
  const ask = <T = Answer>(name: string, body: unknown) => call<T>(name, body, 'phone', pizza.id);

  const { list: cities } = await ask<{ list: { id: string; name: string }[] }>('iiko-city-list', {
    name: '',
  });
  const moscow = cities.find(({ name }) => name === 'Москва')!;
  const { list: all } = await ask<{ list: { name: string }[] }>('iiko-street-list', { city_id: moscow.id });
  assert.ok(all.length > 100);
  // Every street the till lists needs a house 1 on the map, under exactly the same street name.
  assert.ok(all.every(({ name }) => town.findByText(`Москва, ${name}, 1`)?.street === name));

  const deliver = async (city: string, street: string, more = {}) => {
    const address = { city, street, house: '1' };
    const { list } = await ask<{ list: { id: string }[] }>('shop-shipping-address-add', address);
    // Takes the last entry of the reply as the address just added, so this relies on new ones
    // being put at the end.
    const request = { address_id: list.at(-1)!.id, ...more };
    return ask<Answer & NearestSalePointResult>('get-nearest-sale-point', request);
  };
  assert.equal((await deliver('Москва', 'Тверская')).result?.id, 'tverskaya');
  // Expected both for a street in Moscow and for another city; an address that cannot be located
  // gets a different message, as the last test shows.
  const refusal = 'В данный момент по вашему адресу доставка не осуществляется';
  assert.equal((await deliver('Москва', 'Дальняя')).error_description, refusal);
  assert.equal((await deliver('Санкт-Петербург', 'Невский')).error_description, refusal);

  // A day is one of the café's own calendar: in Vladivostok it begins while Moscow still has supper.
  const day = new Date(Date.now() + 48 * 3_600_000).toISOString().slice(0, 10);
  // The city is in lower case here and must still be recognised.
  const far = await deliver('владивосток', 'Солянка', { delivery_time: `${day}T00:00:00` });
  assert.equal(far.result?.timezone_offset, 10);
  assert.equal(far.result?.nearest_delivery_time, `${day}T00:30:00.000Z`);
});

test('a city whose name others share is only found with its region', async () => {
  await control('login', { organizationId: coffee.id, token: 'phone', phone: anna });
  const add = (city: string) => call('shop-shipping-address-add', { city, street: 'Лесная', house: '5' });
  assert.equal(
    (await add('Заречный')).error_description,
    'Не удалось определить координаты по указанному адресу',
  );
  // Street and house are unchanged, so the region alone decides. The doubled space before the city
  // must do no harm.
  assert.equal((await add('Россия, Московская область,  Заречный')).success, true);
});
