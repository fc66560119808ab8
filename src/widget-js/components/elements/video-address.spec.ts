/*
 * Checks how copied links turn into player addresses: the id is found behind different beginnings
 * and cut off before further parameters or a fragment.
 */
import { getVideoSrc } from './video-address';

/**
 * With everything off the controls are still 1, because `playerDisabled` is handed on reversed.
 */
const quiet = { autoplay: false, playerDisabled: false, repeat: false };

it.each([
  ['https://www.youtube.com/watch?v=abc123&t=10', 'https://www.youtube.com/embed/abc123'],
  ['youtu.be/abc123#frag', 'https://www.youtube.com/embed/abc123'],
  ['https://player.vimeo.com/video/987?h=x', 'https://player.vimeo.com/video/987'],
  ['www.vimeo.com/987', 'https://player.vimeo.com/video/987'],
  // The service's own player then says that there is no such film.
  ['https://www.youtube.com/@somebody', 'https://www.youtube.com/embed/'],
])('plays %s', (link, player) => {
  expect(getVideoSrc({ ...quiet, link })).toBe(`${player}?enablejsapi=1&autoplay=0&controls=1&loop=0`);
});

it('hands the settings on, and loads nothing from other services', () => {
  const all = { autoplay: true, playerDisabled: true, repeat: true };
  // Looks at the end of the address alone, as the cases above cover the rest.
  expect(getVideoSrc({ ...all, link: 'youtu.be/a' })).toMatch(
    /\?enablejsapi=1&autoplay=1&controls=0&loop=1$/,
  );
  expect(getVideoSrc({ ...all, link: 'https://films.example/1' })).toBe('');
});
