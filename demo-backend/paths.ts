/** Every address the demo backend answers. Whoever serves the app hands these to the host page. */
export const paths = {
  /** Backend operations: `<proxy><operation>`; the same operations also answer at the server's root. */
  proxy: '/api/public/v1/proxy/',
  /** Texts of one organisation, asked with `?organizationId=`. */
  lang: '/api/public/lang',
  /** Picture resizing: `<images>/<width>x<height>[,fit][.format]/<address of the picture>`. */
  images: '/images',
  /** Where the demo's own pictures are drawn. */
  pictures: '/demo/pictures/',
  /** Pages of other companies that the app shows inside itself. */
  partner: '/demo/partner/',
  /** Where the clients' cards find their brand pictures, see `organizations/brand-files.ts`. */
  brandFiles: '/brand',
  /** Definitions of pop-up widgets, and the registration of their shows. */
  widgets: '/api/public/v1/widgets',
  /** Takes whoever fills in a widget's form into the loyalty programme. */
  leads: '/api/widget-lead-unauthorized',
  /** Plays every video of the widgets; what follows "#" names it. */
  film: '/demo/film/',
  /** Takes batches of marketing events. */
  events: '/api/public/v1/events',
  /** Pages of the demo bank, see `bank.ts`. */
  bank: '/demo/bank/',
  /** Pages of the demo's social network, see `networks.ts`. */
  networks: '/demo/networks/',
  /** What the demo page and the tests use, see `control.ts`. */
  control: '/demo/api/',
} as const;
