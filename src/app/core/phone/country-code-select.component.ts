/*
 * Draws a scrolling list of countries, one button a row with flag, name and phone code, and tells
 * the parent the code of the country that is tapped. It keeps no state: closing the list and
 * acting on the choice are up to the parent.
 */
import { Component, input, output } from '@angular/core';
import type { CountryInfo } from '../validation/country-info';
import { InputSkeletonHeightPipe } from './input-skeleton-height.pipe';

/**
 * Rows are tracked by country code, so codes must differ within a list. The 50px of a button match
 * the row height that the pipe counts with: three countries give 150px, five or more 205px.
 */
@Component({
  selector: 'app-country-code-select',
  imports: [InputSkeletonHeightPipe],
  template: `
    <ul [style.height]="countiesInfo() | getInputSkeletonHeight">
      @for (country of countiesInfo(); track country.code) {
        <li>
          <button type="button" (click)="selectCountryEvent.emit(country.code)">
            <img [src]="country.image_url" alt="" width="28" height="20" />
            <span>{{ country.name }}</span>
            + {{ country.phone_code }}
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      overflow: hidden auto;
      overscroll-behavior: contain;
      border-radius: var(--radius-16);
      background: var(--color-fill);
    }

    button {
      display: flex;
      align-items: center;
      gap: var(--space-12);
      width: 100%;
      min-height: 50px;
      padding: 0 var(--space-16);
      color: var(--color-text-muted);
      font-size: var(--text-l);
      text-align: start;

      &:active {
        background: var(--color-fill);
      }
    }

    span {
      flex: 1;
      min-width: 0;
      color: var(--color-text);
      overflow-wrap: break-word;
    }

    img {
      border-radius: 4px;
      object-fit: cover;
    }
  `,
})
export class CountryCodeSelectComponent {
  readonly countiesInfo = input<CountryInfo[]>([]);
  readonly selectCountryEvent = output<string>();
}
