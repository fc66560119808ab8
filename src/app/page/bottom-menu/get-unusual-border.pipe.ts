/*
 * Builds the CSS border of a raised menu entry: width 2 and colour red give "2px solid red".
 */
import { Pipe, PipeTransform } from '@angular/core';
import { MenuItem } from '../../state/menus/menu-item';

@Pipe({ name: 'getUnusualBorder' })
export class GetUnusualBorderPipe implements PipeTransform {
  transform({ unusual_border_width, unusual_border_color }: MenuItem): string {
    return `${unusual_border_width}px solid ${unusual_border_color}`;
  }
}
