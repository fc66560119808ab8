import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ProductModel } from '../../core/api/records/product';
import { PlatformService } from '../../core/platform/platform.service';
import { ProductHeadComponent } from './product-head.component';

const proxy = 'https://images.brolt.example';

describe('ProductHeadComponent', () => {
  const asked: HTMLImageElement[] = [];

  beforeEach(() => {
    asked.length = 0;
    // It has to be a plain function, since an arrow function can't be called with new. The element
    // that it returns takes the place of the new object.
    vi.stubGlobal('Image', function () {
      const picture = document.createElement('img');
      asked.push(picture);
      return picture;
    });
    TestBed.configureTestingModule({ providers: [{ provide: PlatformService, useValue: {} }] });
  });

  // Without this the replaced Image would stay for tests that run later.
  afterEach(() => vi.unstubAllGlobals());

  async function show(product: Partial<ProductModel>) {
    const info = TestBed.createComponent(ProductHeadComponent, {
      bindings: [
        inputBinding('product', () => ({ id: 'cake', ...product })),
        inputBinding('isUnavailable', () => false),
      ],
    });
    await info.whenStable();
    const host = info.nativeElement as HTMLElement;
    return { info, pictures: () => [...host.querySelectorAll('img')].map((img) => img.getAttribute('src')) };
  }

  it('shows the picture of the list until the large one is there', async () => {
    const { info, pictures } = await show({ images_url: ['cake.png'] });
    expect(pictures()).toEqual([`${proxy}/400x400.jpg/cake.png`]);
    // Nothing is fetched: this event alone calls the component's onload, which swaps 400x400 for
    // 800x800.
    asked[0].dispatchEvent(new Event('load'));
    await info.whenStable();
    expect(pictures()).toEqual([`${proxy}/800x800.jpg/cake.png`]);
  });

  // None of these fires a load, so the small addresses stay.
  it.each<[string, Partial<ProductModel>, string[]]>([
    ['several', { images_url: ['a', 'b'] }, [`${proxy}/400x400.jpg/a`, `${proxy}/400x400.jpg/b`]],
    ['one that has its size already', { images_url: [`${proxy}/1x1/a`] }, [`${proxy}/1x1/a`]],
    ['a sign where there is none', {}, ['img/is-not-photo.svg']],
  ])('shows %s', async (_, product, shown) => {
    expect((await show(product)).pictures()).toEqual(shown);
  });
});
