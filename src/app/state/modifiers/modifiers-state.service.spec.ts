/*
 * Stores modifiers twice for one product and once for another, and checks that the first entry
 * stays.
 */
import { TestBed } from '@angular/core/testing';
import { ModifiersStateService } from './modifiers-state.service';

it('keeps the names that came first for a product', () => {
  const modifiersStateService = TestBed.inject(ModifiersStateService);
  const syrup = { m1: { name: 'Сироп', price: 30 } };
  modifiersStateService.setModifiers('latte', syrup);
  modifiersStateService.setModifiers('latte', {});
  // An empty map counts as an entry too.
  modifiersStateService.setModifiers('tea', {});
  expect(modifiersStateService.getModifiers()).toEqual({ latte: syrup, tea: {} });
});
