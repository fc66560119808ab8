/*
 * Fills fresh SliderOptions from one table of cases and compares the result with the fields that
 * each case names. The rows cover the plain takeover, the defaults, the lower limit of one slide,
 * and the three flags that switch settings off.
 */
import type { BlockSliderOptions } from '../../../state/main-page/main-page.records';
import { SliderOptions } from './slider-options';

/**
 * Everything is switched on, so a false or undefined in an expected result can come only from a
 * flag.
 */
const everything: BlockSliderOptions = {
  autoplay: true,
  loop: true,
  pager: true,
  free_mode: true,
  slides_per_view: 2,
  slides_offset: 20,
  space_between: 10,
};

// The flags in where stand in the order of fillData: cart, recommendation, single slide. The
// expected 2.2 is 2 slides plus 20 / 100.
it.each<{ name: string; where?: [boolean, boolean, boolean]; data?: BlockSliderOptions; expected: object }>([
  {
    name: 'takes over what the block asks for',
    expected: {
      slidesPerView: 2.2,
      spaceBetween: 10,
      freeMode: true,
      loop: true,
      autoplay: { delay: 4000 },
      pagination: { clickable: true },
    },
  },
  {
    name: 'shows one slide at a time when nothing is said',
    data: {},
    expected: { slidesPerView: 1, spaceBetween: 0, loop: false, autoplay: undefined, pagination: false },
  },
  { name: 'never shows less than a slide', data: { slides_per_view: 0.5 }, expected: { slidesPerView: 1 } },
  {
    name: 'keeps a single slide still',
    where: [false, false, true],
    expected: { loop: false, autoplay: undefined },
  },
  { name: 'has no bullets in the cart', where: [true, false, false], expected: { pagination: false } },
  { name: 'has no bullets under suggestions', where: [false, true, false], expected: { pagination: false } },
])('$name', ({ where = [false, false, false], data = everything, expected }) => {
  const options = new SliderOptions();
  options.fillData(data, ...where);
  // Fields that a case doesn't name are left unchecked.
  expect(options).toMatchObject(expected);
});
