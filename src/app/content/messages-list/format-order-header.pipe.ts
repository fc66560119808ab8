/*
 * Builds the heading of a feedback from its kind of order, its place and its order number. A
 * delivery shows the shipping address, a take-away the sale point, and anything else just the sale
 * point without a kind. The texts from the message are escaped on the way, since the result is
 * bound as markup.
 */
import { Pipe, PipeTransform, inject } from '@angular/core';
import { escapeMarkup } from '../../core/texts/escape-markup';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { PushMessage } from './push-message';

/** What the customer's feedback is about, as markup for an `innerHTML` binding that keeps its line breaks. */
@Pipe({ name: 'formatOrderHeader' })
export class FormatOrderHeaderPipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(message: PushMessage): string {
    const { order_code, order_type } = message;
    const salePoint = escapeMarkup(message.physical_sale_point_name ?? '');
    // Starts a new line of its own, so a heading without an order number has no empty line at its
    // end.
    const code = order_code
      ? `\n${this.variablesStateService.getVariable('modal.orderList.orderNumberLabel')}${escapeMarkup(order_code)}`
      : '';
    if (order_type !== 'delivery' && order_type !== 'takeaway') return salePoint + code;
    const type = `<b>${this.variablesStateService.getVariable(`order.type.${order_type}`)}</b>`;
    const place = order_type === 'delivery' ? this.formatShippingAddress(message) : salePoint;
    // An empty place is dropped together with its comma: a delivery without an address shows only
    // its kind and the number.
    return [type, place].filter(Boolean).join(', ') + code;
  }

  private formatShippingAddress({ shipping_address }: PushMessage): string {
    if (!shipping_address) return '';
    const { city, street, house, building, porch, apartment, level } = shipping_address;
    // Gives back the empty value itself, so that the filter below drops the part and no label
    // stands alone.
    const named = (name: string, value: string | null | undefined) =>
      value &&
      `${this.variablesStateService.getVariable(`modal.messagesList.feedback.shippingAddress.${name}`)} ${value}`;
    const parts = [
      city,
      street,
      house,
      building && ` ${building}`,
      named('porch', porch),
      named('apartment', apartment),
      named('level', level),
    ];
    // Escaped once, as a whole: `transform` must not escape it again.
    return escapeMarkup(parts.filter(Boolean).join(', '));
  }
}
