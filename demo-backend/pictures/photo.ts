import { Refusal } from '../operation.ts';
import type { Picture } from './picture.ts';

/** Where a JPEG file tells its size: in the first of these parts. */
const JPEG_FRAMES = new Set([0xc0, 0xc1, 0xc2, 0xc3]);

function sizeOf(file: Buffer): { width: number; height: number } | null {
  if (file.subarray(1, 4).toString('latin1') === 'PNG' && file.length > 24)
    return { width: file.readUInt32BE(16), height: file.readUInt32BE(20) };
  if (file.length < 4 || file.readUInt16BE(0) !== 0xffd8) return null;
  for (let at = 2; at + 9 < file.length; at += 2 + file.readUInt16BE(at + 2))
    if (JPEG_FRAMES.has(file[at + 1]))
      return { width: file.readUInt16BE(at + 7), height: file.readUInt16BE(at + 5) };
  return null;
}

/** A customer's photo in the form of the demo's own pictures, so that it can be resized like them. */
export function photoPicture(type: string, file: Buffer): Picture {
  if (!/^image\/[\w.+-]+$/.test(type) || file.length === 0) throw new Refusal('Это не фотография');
  const { width, height } = sizeOf(file) ?? { width: 640, height: 480 };
  const address = `data:${type};base64,${file.toString('base64')}`;
  return { width, height, content: `<image href="${address}" width="${width}" height="${height}"/>` };
}
