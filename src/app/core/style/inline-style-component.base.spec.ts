/*
 * Puts two instances of one component into the real document and compares their computed heights,
 * which shows that a changed rule reaches only the instance whose signal was set.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { InlineStyleComponentBase } from './inline-style-component.base';

@Component({ selector: 'app-banner', template: '' })
class BannerComponent extends InlineStyleComponentBase {
  readonly $inlineCss = signal<string | null>('<style>.element { height: 10px; }</style>');
}

it('styles each instance by rules of its own and follows their changes', async () => {
  const banner = TestBed.createComponent(BannerComponent);
  const other = TestBed.createComponent(BannerComponent);
  // Computed styles need elements that are in the document.
  document.body.append(banner.nativeElement as Node, other.nativeElement as Node);
  const height = ({ nativeElement }: typeof banner) => getComputedStyle(nativeElement as Element).height;
  await Promise.all([banner.whenStable(), other.whenStable()]);
  expect(height(banner)).toBe('10px');

  banner.componentInstance.$inlineCss.set('.element { height: 20px; }');
  await banner.whenStable();
  expect([height(banner), height(other)]).toEqual(['20px', '10px']);

  // Null becomes an empty style text, so the earlier rule has to vanish and not linger.
  banner.componentInstance.$inlineCss.set(null);
  await banner.whenStable();
  expect(height(banner)).not.toBe('20px');
});
