/*
 * Renders the slider with a single slide and touches its parts, to pin down which service each
 * touch reaches and with what arguments. Every test goes through showSlider, which replaces the
 * tap and navigation services by mocks and hands back the mocks together with the host element.
 * The cases differ by the two flags that say where the slider stands, because these decide between
 * the tap service, the product card and the cart. Picture sizes and the width of a lone slide are
 * checked on the rendered elements.
 */
import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { blockProviders } from '../../../../testing/block-providers';
import type { MainPageBlock, MainPageSlide } from '../../../state/main-page/main-page.records';
import { MainPageBlockImageSliderComponent } from './main-page-block-image-slider.component';

const product: MainPageSlide = {
  file: 'https://cdn/latte.png',
  name: 'Латте на овсяном молоке',
  title: 'Латте',
  action_code: 'shop_product',
  action_params: '42',
  upper_block_product_showcase_id: 'coffee',
  parent_slider_id: 'suggested',
  price: 290,
};
/**
 * Has neither title nor showcase, and an action that isn't a product, so its parameter must reach
 * the tap service as the plain string.
 */
const offer: MainPageSlide = { file: '', name: '', action_code: 'content_item', action_params: 'breakfast' };

type Variant = Partial<Record<'isFromCart' | 'isFromMainRecommendation', boolean>>;

/**
 * Builds a slider around one slide. The fields of block are laid over the defaults, so a test can
 * replace even the title or the slides, and a flag that variant leaves out isn't bound and keeps
 * its default of false.
 */
async function showSlider(slide: MainPageSlide, variant: Variant = {}, block: Partial<MainPageBlock> = {}) {
  const tap = vi.fn().mockResolvedValue(undefined);
  // Opening is allowed unless a test says otherwise, because in the cart the component asks this
  // before it shows a product card.
  const mayOpen = vi.fn().mockResolvedValue(true);
  const openProduct = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      blockProviders(375, { tap, mayOpen }),
      { provide: NavigationService, useValue: { openShopProductViewModal: openProduct } },
    ],
  });
  const putInCart = vi.fn();
  const closeSliderModal = vi.fn();
  const slider = TestBed.createComponent(MainPageBlockImageSliderComponent, {
    bindings: [
      inputBinding('block', () => ({ type: 'slider', title: 'Новости', slider_content: [slide], ...block })),
      ...Object.entries(variant).map(([name, value]) => inputBinding(name, () => value)),
      outputBinding('putInCart', putInCart),
      outputBinding('closeSliderModal', closeSliderModal),
    ],
  });
  await slider.whenStable();
  const host = slider.nativeElement as HTMLElement;
  // The detail of 1 marks a pointer. A constructed MouseEvent has 0 by default, which the
  // component takes for a keyboard, and then a touch of the name would count as one of the picture
  // too.
  const touch = (selector: string) =>
    host.querySelector(selector)!.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  return { host, touch, tap, mayOpen, openProduct, putInCart, closeSliderModal };
}

it('asks for pictures in the size in which they show', async () => {
  const { host } = await showSlider(
    product,
    {},
    {
      style: { marginHorizontal: 16 },
      image_param: { width: 200, height: 100 },
      slider_options: { slides_per_view: 2, slides_offset: 20, space_between: 10 },
    },
  );
  // The picture is asked for at twice its size on the screen: 292 by 146 stands for 146 by 73,
  // which keeps the 200 to 100 shape of image_param.
  expect(host.querySelector('img')!.src).toContain('/292x146/https://cdn/latte.png');
});

it('shows a single product of the cart over the whole width', async () => {
  const options = { slides_per_view: 2, slides_offset: 20 };
  const { host } = await showSlider(product, { isFromCart: true }, { slider_options: options });
  const row = host.querySelector<HTMLElement>('app-carousel')!;
  // The block's own settings would give 2 + 20 / 100 = 2.2 slides, but a lone slide in the cart
  // overrides them with 1 and no offset.
  expect(row.style.getPropertyValue('--slides-per-view')).toBe('1');
});

it('opens products wherever the slide is touched, everything else by its picture', async () => {
  const { touch, tap, closeSliderModal } = await showSlider(offer, { isFromMainRecommendation: true });
  touch('.name');
  // Exactly one call shows that a touch outside the picture stops at 'slide' and sends no
  // 'slidePicture'.
  expect(tap).toHaveBeenCalledExactlyOnceWith('slide', expect.objectContaining({ action: 'content_item' }));

  // From here the tap service answers that the sheets are to close, the one outcome on which the
  // slider emits closeSliderModal.
  tap.mockClear().mockResolvedValue('closeSheets');
  touch('.picture');
  // A touch of the picture sends 'slide' first and 'slidePicture' after it, hence the check of the
  // last call. The title is now the block's, as the slide has none.
  expect(tap).toHaveBeenLastCalledWith('slidePicture', {
    action: 'content_item',
    param: 'breakfast',
    title: 'Новости',
  });
  // The event follows the awaited answer of tap, so it isn't there yet when touch returns.
  await vi.waitFor(() => expect(closeSliderModal).toHaveBeenCalled());
});

it.each([
  { from: 'a slide', slide: product },
  {
    from: 'the till',
    slide: { ...product, upper_block_product_showcase_id: undefined, showcase_id: 'coffee' },
  },
])('tells the product card where a product of $from is sold', async ({ slide }) => {
  const { touch, tap } = await showSlider(slide, { isFromMainRecommendation: true });
  touch('.name');
  // Both slides must give 'coffee': the first by upper_block_product_showcase_id, the second by
  // showcase_id, which steps in when the other is missing. Outside the cart the source is 1 even
  // for a recommendation.
  expect(tap).toHaveBeenCalledWith('slide', {
    action: 'shop_product',
    title: 'Латте',
    showCaseId: 'coffee',
    param: { productId: '42', showCaseId: 'coffee', fromMainRecommendation: true, cartAddSource: 1 },
  });
});

it('opens the product card from the cart, unless its showcase may not be opened', async () => {
  const { touch, tap, mayOpen, openProduct } = await showSlider(product, {
    isFromCart: true,
    isFromMainRecommendation: true,
  });
  touch('.picture');
  await vi.waitFor(() => expect(openProduct).toHaveBeenCalledOnce());
  // The source is 6 rather than 1 because both flags are set, and fromCart is added just on this
  // way.
  expect(openProduct).toHaveBeenCalledWith({
    productId: '42',
    showCaseId: 'coffee',
    fromMainRecommendation: true,
    fromCart: true,
    cartAddSource: 6,
  });
  mayOpen.mockResolvedValue(false);
  touch('.picture');
  await Promise.resolve();
  expect(openProduct).toHaveBeenCalledOnce();
  // In the cart both click handlers keep away from the tap service, the first by returning early
  // and the second by doing nothing at all.
  expect(tap).not.toHaveBeenCalled();
});

it.each([
  { where: 'in the cart', variant: { isFromCart: true }, price: 290, hasButton: true },
  { where: 'in the cart without a price', variant: { isFromCart: true }, price: undefined, hasButton: false },
  { where: 'on the main page', variant: { isFromMainRecommendation: true }, price: 290, hasButton: false },
])('adds a product at once $where: $hasButton', async ({ variant, price, hasButton }) => {
  const { host, touch, tap, putInCart } = await showSlider({ ...product, price }, variant);
  expect(!!host.querySelector('button.add')).toBe(hasButton);
  if (!hasButton) return;
  touch('button.add');
  expect(putInCart).toHaveBeenCalledWith({ productId: '42', sliderId: 'suggested' });
  expect(tap).not.toHaveBeenCalled();
});
