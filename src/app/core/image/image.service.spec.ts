/*
 * Checks the addresses that the resize methods build for the image proxy, against a fixed screen
 * of 390 by 844 pixels, so that sides counted from the screen have known results.
 */
import { TestBed } from '@angular/core/testing';
import { PlatformService } from '../platform/platform.service';
import { ImageService, ImageSize } from './image.service';

describe('ImageService', () => {
  let imageService: ImageService;
  beforeEach(() => {
    const phone = { width: 390, height: 844 };
    TestBed.configureTestingModule({ providers: [{ provide: PlatformService, useValue: phone }] });
    imageService = TestBed.inject(ImageService);
  });

  const url = 'https://cdn.example/latte.png?v=2&w=9';

  // Sides of 0 or less are added to the screen's before scaling: -44 gives 844 - 44 = 800, and -32
  // at coefficient 2 gives (390 - 32) * 2 = 716. Rounding comes last, so 100.5 becomes 101.
  it.each<[keyof ImageService & `resize${string}`, ImageSize, string]>([
    ['resizeCover', { width: 100, height: 100, coefficient: 2, format: 'jpg' }, '200x200.jpg'],
    ['resizeCover', { width: 100.5, height: -44, coefficient: 1 }, '101x800'],
    ['resizeContain', { width: 0, height: 60, coefficient: 2 }, '780x120,fit'],
    ['resizeContain', { width: 400, height: 200, format: 'png' }, '400x200,fit.png'],
    ['resizeCoverW', { width: -32, height: 5, coefficient: 2 }, '716x0'],
    ['resizeCoverH', { width: 5, height: 150, coefficient: 2 }, '0x300'],
  ])('%s of %o asks for %s', (resize, size, part) => {
    const shown = imageService[resize] as (size: ImageSize) => string | null;
    // Taken off the service, the method has lost its `this`, hence `call`.
    expect(shown.call(imageService, { ...size, url })).toBe(`${imageService.proxyUrl}/${part}/${url}`);
    expect(shown.call(imageService, { ...size, url: '' })).toBeNull();
  });
});
