import { Pipe, PipeTransform } from '@angular/core';

const rowHeight = 50;
/** Height of a long list. The last row is cut, which shows that it goes on. */
const longListHeight = '205px';

@Pipe({ name: 'getInputSkeletonHeight' })
export class InputSkeletonHeightPipe implements PipeTransform {
  transform({ length }: readonly unknown[]): string {
    return length < 5 ? `${length * rowHeight}px` : longListHeight;
  }
}
