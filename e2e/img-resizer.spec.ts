/*
 * Hands resizeFile a batch of files at once, inside the browser, and compares the sizes it returns
 * as well as the order and size of each drawing made on the way.
 */
import { expect, test } from './fixtures.ts';

type Resize = (file: Blob, width: number) => Promise<HTMLCanvasElement | HTMLImageElement>;

test('shrinks photos one after the other, within what a phone can draw', async ({ app, page }) => {
  await app.open();
  const sizes = await page.evaluate(async () => {
    const { resizeFile } = window as unknown as { resizeFile: Resize };
    const photo = async (width: number, height: number) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height });
      canvas.getContext('2d');
      return new Promise<Blob>((resolve) => canvas.toBlob((blob) => resolve(blob!)));
    };
    const drawn: string[] = [];
    const draw = CanvasRenderingContext2D.prototype.drawImage;
    // Notes the size of the target canvas before passing the call on, so `drawn` shows the steps
    // in between and whether two photos were ever mixed.
    CanvasRenderingContext2D.prototype.drawImage = function (...values: unknown[]) {
      drawn.push(`${this.canvas.width}x${this.canvas.height}`);
      Reflect.apply(draw, this, values);
    };
    const files = [
      await photo(4000, 3000),
      new Blob(['no picture']),
      await photo(3000, 4000),
      await photo(2000, 1000),
      await photo(800, 600),
    ];
    const results = await Promise.allSettled(files.map((file) => resizeFile(file, 1000)));
    return {
      drawn,
      results: results.map((result) =>
        result.status === 'fulfilled'
          ? `${result.value.width}x${result.value.height}`
          : (result.reason as HTMLElement).tagName,
      ),
    };
  });
  // 4000x3000 is 12 million pixels, while 2581x1936 stays just under 5 million, and two smaller
  // drawings follow. 2000x1000 needs one step, 800x600 none, and the file that is no picture
  // rejects with its IMG element.
  expect(sizes).toEqual({
    drawn: ['2581x1936', '2000x1500', '1000x750', '1936x2581', '1000x1333', '1000x500'],
    results: ['1000x750', 'IMG', '1000x1333', '1000x500', '800x600'],
  });
});
