/*
 * Feeds sample addresses to the functions that read how far a network's page has come. A login
 * reads as undefined, a key or an empty text; the checks for a finished task give true or false.
 */
import { isFbLikeOver, isFbPostOver, odLoginResult, vkLoginResult } from './network-addresses';

it.each([
  [vkLoginResult, 'https://vk.example/login', undefined],
  [vkLoginResult, 'https://cafe.example/#code=abc&state=1', 'abc&state=1'],
  [vkLoginResult, 'https://cafe.example/#error=access_denied&error_description=User+denied', ''],
  [odLoginResult, 'https://cafe.example/#access_token=abc&expires_in=1800', 'abc'],
  [odLoginResult, 'https://cafe.example/#error=access_denied', ''],
  [isFbLikeOver, 'https://fb.example/close_popup.php?reload=1', true],
  [isFbPostOver, 'https://fb.example/dialog/share/submit', true],
  [isFbPostOver, 'https://fb.example/dialog/share/submit?step=1', false],
])('%o reads %s', (read, address, result) => {
  expect(read(address)).toBe(result);
});
