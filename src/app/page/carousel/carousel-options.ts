export interface CarouselOptions {
  /** Also a fraction: 2.2 shows that there is more to come. */
  slidesPerView: number;
  /** Pixels. */
  spaceBetween: number;
  /** Stops wherever it is let go instead of at a slide. */
  freeMode?: boolean;
  loop?: boolean;
  /** Milliseconds after which it moves on by itself, until the customer takes over. */
  autoplay?: { delay: number } | false;
  /** Slides without buttons are out of the keyboard's reach, unless the row itself can be focused. */
  isFocusable?: boolean;
  pagination?: { clickable: boolean } | boolean;
}
