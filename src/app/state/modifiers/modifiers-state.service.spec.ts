import { TestBed } from '@angular/core/testing';
import { ModifiersStateService } from './modifiers-state.service';

it('keeps the names that came first for a product', () => {
  const modifiers = TestBed.inject(ModifiersStateService);
  const syrup = { m1: { name: 'Сироп', price: 30 } };
  modifiers.setModifiers('latte', syrup);
  modifiers.setModifiers('latte', {});
  modifiers.setModifiers('tea', {});
  expect(modifiers.getModifiers()).toEqual({ latte: syrup, tea: {} });
});
