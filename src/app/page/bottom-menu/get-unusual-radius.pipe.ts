/*
 * Turns the corner radius of a raised menu entry into pixels: 12 gives "12px".
 */
import { Pipe, PipeTransform } from '@angular/core';
import { MenuItem } from '../../state/menus/menu-item';

@Pipe({ name: 'getUnusualRadius' })
export class GetUnusualRadiusPipe implements PipeTransform {
  transform({ unusual_border_radius }: MenuItem): string {
    return `${unusual_border_radius}px`;
  }
}
