import { Injectable, signal } from '@angular/core';

/**
 * Whether an outside courier service prices and carries deliveries. Stands apart from the service that
 * works it out, because the backend client reads it and must not depend on the shop's settings.
 */
@Injectable({ providedIn: 'root' })
export class YandexDeliveryFlagService {
  readonly $isYaDeliveryEnabled = signal(false);
}
