import { brandFile } from './organizations/brand-files.ts';
import { organizations } from './organizations/index.ts';
import { paths } from './paths.ts';
import { type Picture, drawPicture } from './pictures/picture.ts';

/** What customers have uploaded, by its id. */
type Photos = ReadonlyMap<string, Picture>;

const svg = ({ width, height, content }: Picture, shownWidth: number, shownHeight: number, aspect: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${shownWidth}" height="${shownHeight}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="${aspect}">${content}</svg>`;

/** Draws the demo's picture that an address leads to, with or without its host. */
function findPicture(address: string, photos: Photos): Picture | null {
  const path = address.replace(/^https?:\/\/[^/]+/, '');
  const photo = path.startsWith(paths.pictures) && photos.get(path.slice(paths.pictures.length));
  if (photo) return photo;
  if (path.startsWith(`${paths.brandFiles}/`)) {
    const drawn = brandFile(path.slice(paths.brandFiles.length + 1), organizations);
    return drawn ? drawPicture(new URL(drawn, 'http://demo')) : null;
  }
  return path.startsWith(paths.pictures) ? drawPicture(new URL(path, 'http://demo')) : null;
}

/** A picture at its own size. */
export function originalPicture(address: string, photos: Photos): string | null {
  const picture = findPicture(address, photos);
  return picture && svg(picture, picture.width, picture.height, 'xMidYMid meet');
}

/**
 * Answers `<width>x<height>[,fit][.format]/<address>`, the address standing raw with its "://" and query. The
 * demo's pictures are drawings, so the format stays SVG and only size and cut follow the request.
 */
export function resizedPicture(request: string, photos: Photos): string | null {
  const found = /^(\d{1,5})x(\d{1,5})(,fit)?(?:\.\w+)?\/(.+)$/.exec(request);
  if (!found) return null;
  const [, askedWidth, askedHeight, fit, address] = found;
  const picture = findPicture(address, photos);
  if (!picture) return null;
  const ratio = picture.width / picture.height;
  const width = Number(askedWidth);
  const height = Number(askedHeight);
  if (!width && !height) return svg(picture, picture.width, picture.height, 'xMidYMid meet');
  if (!height) return svg(picture, width, Math.round(width / ratio), 'xMidYMid slice');
  if (!width) return svg(picture, Math.round(height * ratio), height, 'xMidYMid slice');
  if (!fit) return svg(picture, width, height, 'xMidYMid slice');
  const scale = Math.min(width / picture.width, height / picture.height);
  return svg(picture, Math.round(picture.width * scale), Math.round(picture.height * scale), 'xMidYMid meet');
}
