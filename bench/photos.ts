import type { Browser } from '@playwright/test';

/**
 * Turns the demo's drawings into pictures as real brands have them. A browser builds a document for each drawing, in
 * the middle of everything else that it does for the page.
 */
export function photographer(browser: Browser): (drawing: string) => Promise<Buffer> {
  const photos = new Map<string, Promise<Buffer>>();
  const take = async (drawing: string) => {
    const [width, height] = ['width', 'height'].map((side) =>
      Math.ceil(Number(new RegExp(`^<svg[^>]* ${side}="([\\d.]+)"`).exec(drawing)?.[1])),
    );
    const page = await browser.newPage({ viewport: { width, height } });
    await page.setContent(`<body style="margin: 0">${drawing}`);
    const photo = await page.screenshot({ type: 'jpeg', quality: 80 });
    await page.close();
    return photo;
  };
  return (drawing) => {
    const photo = photos.get(drawing) ?? take(drawing);
    photos.set(drawing, photo);
    return photo;
  };
}
