import { Pipe, PipeTransform } from '@angular/core';
import type { ShtampCard, ShtampsModalEntry } from './shtamps.records';

type Counted = Partial<Pick<ShtampCard | ShtampsModalEntry, 'value' | 'maxValue' | 'logo' | 'surpriseLogo'>>;

/** Shows the gift in place of the stamp once it is earned. */
@Pipe({ name: 'getShtampLogo' })
export class GetShtampLogoPipe implements PipeTransform {
  transform({ value = 0, maxValue = 0, logo, surpriseLogo }: Counted): string | undefined {
    return maxValue >= 1 && value === maxValue ? surpriseLogo || logo : logo;
  }
}
