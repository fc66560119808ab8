/*
 * Checks which categories survive reading: one needs an id, or the external flag together with a
 * link; a name alone is not enough.
 */
import { readMenuPage } from './category';

it('shows only the categories that lead somewhere', () => {
  const category_list = [
    { id: 'soups' },
    { id: null, name: 'Салаты' },
    { id: null, is_external_url: true, external_url: 'https://example.com/' },
    { id: null, is_external_url: true, external_url: null },
  ];
  const { category_list: shown } = readMenuPage({ category_list });
  expect(shown.map(({ id, external_url }) => id || external_url)).toEqual(['soups', 'https://example.com/']);
});
