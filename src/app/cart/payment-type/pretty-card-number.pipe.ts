import { Pipe, PipeTransform } from '@angular/core';

/** Keeps the digits of a card apart in fours, as they stand on it. */
@Pipe({ name: 'getPrettyCardNumber' })
export class PrettyCardNumberPipe implements PipeTransform {
  transform(cardNumber: string): string {
    return cardNumber.replace(/\d{4}(?=\d)/g, '$& ');
  }
}
