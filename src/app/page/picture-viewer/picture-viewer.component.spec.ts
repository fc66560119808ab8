/*
 * Checks which pictures the viewer puts on the page, by the src attributes of its img elements.
 * The cases go through show(), whose returned functions query the page afresh, so a case can break
 * a picture and read what is left.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PictureViewerComponent } from './picture-viewer.component';

async function show(images: string[], more: Record<string, unknown> = {}) {
  // Later keys win, so a case can switch off the placeholder.
  const inputs = { images, isNeedPlaceholderImage: true, ...more };
  const viewer = TestBed.createComponent(PictureViewerComponent, {
    bindings: Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
  });
  await viewer.whenStable();
  const pictures = () => [...(viewer.nativeElement as HTMLElement).querySelectorAll('img')];
  return {
    pictures,
    addresses: () => pictures().map((picture) => picture.getAttribute('src')),
    settle: () => viewer.whenStable(),
  };
}

describe('PictureViewerComponent', () => {
  it('shows all pictures, or only the first where there is no room to look through them', async () => {
    expect((await show(['a.png', 'b.png'])).addresses()).toEqual(['a.png', 'b.png']);
    expect((await show(['a.png', 'b.png'], { shouldShowOnlyFirst: true })).addresses()).toEqual(['a.png']);
  });

  it('has a picture for what has none, and for what does not load', async () => {
    const noPhoto = ['img/is-not-photo.svg'];
    expect((await show([''])).addresses()).toEqual(noPhoto);
    expect((await show([], { isNeedPlaceholderImage: false })).addresses()).toEqual([]);
    const viewer = await show(['gone.png', 'a.png', 'b.png']);
    const lose = async () => {
      // An error event does not bubble; it reaches the viewer because the host listens in the
      // capture phase. The front picture's src then joins the broken ones: gone.png, a.png, then
      // b.png, until nothing is left and the placeholder appears.
      viewer.pictures()[0].dispatchEvent(new Event('error'));
      await viewer.settle();
      return viewer.addresses();
    };
    expect(await lose()).toEqual(['a.png', 'b.png']);
    expect(await lose()).toEqual(['b.png']);
    expect(await lose()).toEqual(noPhoto);
  });
});
