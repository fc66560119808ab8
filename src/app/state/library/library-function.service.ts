import { DestroyRef, Injectable, Injector, inject } from '@angular/core';
import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { OrderType, OrderTypeValue } from '../../core/codes/order-type';
import { ImageService } from '../../core/image/image.service';
import { PlatformService } from '../../core/platform/platform.service';
import { StyleStateService } from '../../core/style/style-state.service';
import { readBackendDate } from '../../core/texts/backend-date';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ProductInfoStateService, ProductListRequest } from '../products/product-info-state.service';
import { ServerStateService } from '../server-state/server-state.service';
import { cutText } from './cut-text.pipe';

type DateValue = Date | number | string;

/** What the checks read of a row of the catalogue. */
interface CatalogueRow {
  product?: Pick<ProductModel, 'modifiers' | 'kit' | 'children'>;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Small operations that many screens share. */
@Injectable({ providedIn: 'root' })
export class LibraryFunctionService {
  private readonly imageService = inject(ImageService);
  /** Fetches the backend's client only when it is needed: most callers just cut a text or compare two times. */
  private readonly injector = inject(Injector);
  private readonly platformService = inject(PlatformService);
  private readonly styleStateService = inject(StyleStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  getIntervalString({
    start_period,
    end_period,
  }: {
    start_period: DateValue;
    end_period: DateValue;
  }): string {
    return [
      this.variablesStateService.getVariable('helper.periodFrom'),
      this.getValidInt(start_period),
      this.variablesStateService.getVariable('helper.periodTo'),
      this.getValidInt(end_period),
    ].join(' ');
  }

  /** The local time of day as HH:MM. */
  getValidInt(value: DateValue): string {
    const date = new Date(readBackendDate(value));
    return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
  }

  /** Makes a picture fit a square without changing its shape. */
  getCorrectgabarites(width: number, height: number, limit = 100): { width: number; height: number } {
    const scale = Math.min(1, limit / Math.max(width, height));
    return { width: width * scale, height: height * scale };
  }

  checkModifiers({ product }: CatalogueRow): boolean {
    return !!(product?.modifiers?.single?.length || product?.modifiers?.groups?.length);
  }

  checkChildren({ product }: CatalogueRow): boolean {
    return !!product?.children?.length;
  }

  checkKit({ product }: CatalogueRow): boolean {
    return !!product?.kit?.groups?.length;
  }

  /** The local calendar date as YYYY-MM-DD. */
  convertBirthDate(value: DateValue): string {
    const date = new Date(value);
    return [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
  }

  readonly cutText = cutText;

  /** The mark of an order type that can be chosen in the order parameters. */
  getDataAction({ isDelivery, isTakeAway, isPreorder, value }: OrderType): OrderTypeValue | '' {
    return ((isDelivery || isTakeAway || isPreorder) && value) || '';
  }

  /** A whole showcase, for who knows only ids of products. */
  async getProductsForSliderNoAuth(
    body: ProductListRequest,
    destroyRef: DestroyRef,
  ): Promise<readonly ProductRow[]> {
    const productInfo = this.injector.get(ProductInfoStateService);
    void this.injector.get(ServerStateService).set({ showcase_id: body.product_showcase_id ?? null });
    await productInfo.fetchProductListNoAuth(body, destroyRef);
    return productInfo.$productListNoAuth();
  }

  /** Nothing when there is none, and when its showcase could not be loaded: the customer has been told that. */
  async getProductFromProductId(
    destroyRef: DestroyRef,
    productId: string,
    showCaseId = '',
  ): Promise<ProductModel | undefined> {
    try {
      const body = showCaseId ? { product_showcase_id: showCaseId } : {};
      const rows = await this.getProductsForSliderNoAuth(body, destroyRef);
      const row = rows.find(({ product }) => product.id === productId);
      return row && this.fitPictures(row.product);
    } catch (error) {
      console.error('[LibraryFunctionService] No product', productId, error);
      return undefined;
    }
  }

  /** As wide as the screen, in the shape that the brand's products have. */
  private fitPictures(product: ProductModel): ProductModel {
    const { width } = this.platformService;
    const height = Math.round(width / this.styleStateService.getContentImageRateProduct());
    const fit = (url: string) => this.imageService.resizeCover({ width, height, url, coefficient: 2 }) ?? '';
    return { ...product, images_url: product.images_url?.map(fit) };
  }
}
