/*
 * Runs the directive inside a small page component and looks for the class that marks a dark
 * background. Styles pass through the real StyleStateService, while AppStateService is replaced by
 * an object that already remembers one picture and its colour. That way the picture cases need no
 * real image. The counting of pixels is tested apart, on hand-made arrays.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AppStateService } from '../app-state/app-state.service';
import { mainColor } from './main-color';
import { SkeletonAutoThemeDirective } from './skeleton-auto-theme.directive';
import { StyleSettings } from './style-settings';
import { StyleStateService } from './style-state.service';

@Component({
  imports: [SkeletonAutoThemeDirective],
  template: '<div appSkeletonAutoTheme [isMainPage]="isMainPage()"></div>',
})
class PageComponent {
  readonly isMainPage = input(false);
}

describe('SkeletonAutoThemeDirective', () => {
  // A style with night.jpg finds its colour here and loads nothing; any other address goes through
  // loadMainColor.
  const appState = {
    mainPageBgImage: 'night.jpg' as string | null,
    mainPageBgImageMainColor: 'rgb(10,10,30)' as string | null,
    setMainPageBgImage: vi.fn(),
    setMainPageBgImageMainColor: vi.fn(),
  };

  // The input is set before the first change detection, because ngOnInit starts reading the
  // background there.
  async function isDark(isMainPage: boolean, style: Partial<StyleSettings>): Promise<boolean> {
    TestBed.configureTestingModule({ providers: [{ provide: AppStateService, useValue: appState }] });
    TestBed.inject(StyleStateService).setStyle(style);
    const page = TestBed.createComponent(PageComponent);
    page.componentRef.setInput('isMainPage', isMainPage);
    await page.whenStable();
    return (page.nativeElement as Element).querySelector('.dark-mode-skeleton') !== null;
  }

  // The limit is a brightness of 128: three times 100 gives 100, so dark. Eight hexadecimal digits
  // are not understood by isDarkColor and count as black.
  it.each<[string, boolean, Partial<StyleSettings>, boolean]>([
    ['a page without a colour', false, {}, false],
    ['a dark page', false, { pageBackgroundColor: '#333' }, true],
    ['a light page', false, { pageBackgroundColor: '#f3f3f3' }, false],
    ['a page of three numbers', false, { pageBackgroundColor: 'rgb( 100, 100 ,100)' }, true],
    ['a colour that cannot be read', false, { pageBackgroundColor: '#ffffffff' }, true],
    ['a dark main page', true, { pageBackgroundColor: '#fff', mainPageBackgroundColor: '#111' }, true],
    ['a dark picture', true, { backgroundImage: 'night.jpg', mainPageBackgroundColor: '#fff' }, true],
  ])('fits the skeleton to %s', async (_, isMainPage, style, dark) => {
    expect(await isDark(isMainPage, style)).toBe(dark);
  });

  // The black colour of the main page is no substitute for the failed picture. The address stays
  // unset, so a later skeleton tries again.
  it('stays light and remembers nothing when the picture cannot be read', async () => {
    HTMLImageElement.prototype.decode = () => Promise.reject(new Error('offline'));
    expect(await isDark(true, { backgroundImage: 'day.jpg', mainPageBackgroundColor: '#000' })).toBe(false);
    expect(appState.setMainPageBgImage).not.toHaveBeenCalled();
  });
});

it('takes the most frequent colour of a picture, the earlier one of two equals', () => {
  // Red is fully transparent here and still counts, since the fourth value is skipped.
  const [white, black, red] = [
    [255, 255, 255, 255],
    [0, 0, 0, 255],
    [255, 0, 0, 0],
  ];
  const color = (...pixels: number[][]) => mainColor(new Uint8ClampedArray(pixels.flat()));
  expect(color(white, black, white, black)).toBe('rgb(255,255,255)');
  // Black comes first, but white is the first to reach two, and a tie doesn't replace it.
  expect(color(black, white, white, black)).toBe('rgb(255,255,255)');
  expect(color(black, red, white, red)).toBe('rgb(255,0,0)');
});
