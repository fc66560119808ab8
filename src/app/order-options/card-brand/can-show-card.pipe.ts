import { Pipe, PipeTransform } from '@angular/core';

/** Backends write a brand in letters of any case. */
@Pipe({ name: 'canShowCard' })
export class CanShowCardPipe implements PipeTransform {
  transform(cardType: string | undefined, brand: string): boolean {
    return cardType?.toLowerCase() === brand;
  }
}
