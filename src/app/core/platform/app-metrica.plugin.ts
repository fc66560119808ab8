/*
 * Gives the app one injectable interface for analytics, whatever it runs on. The abstract class is
 * both the type and the injection token; its factory asks ShellService for the plugin "AppMetrica"
 * and hands over a way to build the console version. Callers await the same promises either way.
 */
import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

export interface MetricaProduct {
  id: string;
  productName: string;
}

/** One bought unit: three of the same product are three entries. */
export interface MetricaPurchase extends MetricaProduct {
  /**
   * Repeated on each unit, since the purchase around the list has no field for the order.
   */
  orderId: string;
}

@Injectable({
  providedIn: 'root',
  // The arrow function delays the construction: AppMetricaWeb is declared further down and could
  // not be used yet while this decorator is evaluated.
  useFactory: () => inject(ShellService).plugin('AppMetrica', () => new AppMetricaWeb()),
})
export abstract class AppMetricaPlugin {
  abstract activate(options: { apiKey: string; sessionTimeout: number }): Promise<void>;
  abstract reportEvent(event: { name: string; value?: object }): Promise<void>;
  abstract reportError(error: { name?: string; error?: string }): Promise<void>;
  abstract openProductCard(product: MetricaProduct): Promise<void>;
  abstract addCartItem(product: MetricaProduct): Promise<void>;
  abstract removeCartItem(product: MetricaProduct): Promise<void>;
  /**
   * Takes all units in one call, unlike the cart methods, which take one product each.
   */
  abstract buyItems(purchase: { productsData: MetricaPurchase[] }): Promise<void>;
}

/** Browsers have no analytics service: the console shows what a phone would report. */
export class AppMetricaWeb implements AppMetricaPlugin {
  /**
   * Like the methods below, it logs its argument and resolves without a result.
   */
  async activate(options: { apiKey: string; sessionTimeout: number }): Promise<void> {
    console.log('activate plug', options);
  }

  async reportEvent(event: { name: string; value?: object }): Promise<void> {
    console.log('reportEvent plug', event);
  }

  async reportError(error: { name?: string; error?: string }): Promise<void> {
    console.log('reportError plug', error);
  }

  async openProductCard(product: MetricaProduct): Promise<void> {
    console.log('openProductCard plug', product);
  }

  async addCartItem(product: MetricaProduct): Promise<void> {
    console.log('addCartItem plug', product);
  }

  async removeCartItem(product: MetricaProduct): Promise<void> {
    console.log('removeCartItem plug', product);
  }

  async buyItems(purchase: { productsData: MetricaPurchase[] }): Promise<void> {
    console.log('buyItem plug', purchase);
  }
}
