/*
 * Puts the Saldivo card under its own selector; Angular doesn't inherit component metadata, so
 * imports and template are repeated.
 */
import { Component } from '@angular/core';
import { CardViewComponent } from '../card-view.component';
import { SaldivoCardBlock } from './saldivo-card.block';

@Component({
  selector: 'block-card-demosaldivo',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class DemoSaldivoCardBlock extends SaldivoCardBlock {}
