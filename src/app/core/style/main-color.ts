/** The colour that most pixels of a picture share, as "rgb(1,2,3)". Fails when the picture's pixels may not be read. */
export async function loadMainColor(address: string): Promise<string> {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = address;
  await image.decode();

  const canvas = document.createElement('canvas');
  canvas.width = image.naturalWidth;
  canvas.height = image.naturalHeight;
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('The browser offers no canvas to read a picture with');
  context.drawImage(image, 0, 0);
  return mainColor(context.getImageData(0, 0, canvas.width, canvas.height).data);
}

/** Takes red, green, blue and transparency of each pixel. Of two equally frequent colours the earlier one wins. */
export function mainColor(pixels: Uint8ClampedArray): string {
  // A place for every possible colour: a map takes ten times as long, while the first screen is being built.
  const counts = new Uint32Array(1 << 24);
  let main = 0;
  for (let start = 0; start < pixels.length; start += 4) {
    const color = (pixels[start] << 16) | (pixels[start + 1] << 8) | pixels[start + 2];
    counts[color] += 1;
    if (counts[color] > counts[main]) main = color;
  }
  return `rgb(${main >> 16},${(main >> 8) & 255},${main & 255})`;
}
