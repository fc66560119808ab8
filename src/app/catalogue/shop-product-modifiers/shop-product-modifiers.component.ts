import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, input, linkedSignal, output, untracked } from '@angular/core';
import type { ModifierSelection, ProductModel } from '../../core/api/records/product';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { isModifiersValid } from '../../state/modifiers/modifier-rules';
import { ShopModifiersUtilsService } from '../../state/modifiers/shop-modifiers-utils.service';
import { QuantityIncrementerComponent } from '../quantity-incrementer/quantity-incrementer.component';
import { prepareModifierControls, startSelection } from './modifier-controls';
import { type ModifierRow, type ModifierSection, describeGroups, describeSingle } from './modifier-sections';

export interface ModifiersChange {
  modifiers: ModifierSelection;
  /** Whether the product can be ordered like this. */
  isModifiersValid: boolean;
}

/** What has to be chosen for a dish, and what can be added to it. */
@Component({
  selector: 'app-shop-product-modifiers',
  imports: [NgTemplateOutlet, PricePipe, QuantityIncrementerComponent, RadioGroupDirective, VarTextPipe],
  templateUrl: './shop-product-modifiers.component.html',
  styleUrl: './shop-product-modifiers.component.scss',
})
export class ShopProductModifiersComponent {
  readonly product = input<ProductModel>();
  /** The product is part of a combo, which keeps what was chosen for it under the group's id. */
  readonly isFromKit = input(false);
  readonly comboProductId = input('');
  readonly groupId = input('');
  /** Comes before the choice is drawn, and then with each change of it. */
  readonly changeEvent = output<ModifiersChange>();

  private readonly shopModifiersUtilsService = inject(ShopModifiersUtilsService);

  private readonly $controls = computed(() => prepareModifierControls(this.product()?.modifiers));
  private readonly $modifiersValue = linkedSignal(() =>
    startSelection(this.$controls(), this.getSavedChoice()),
  );
  protected readonly $groups = computed(() => describeGroups(this.$controls(), this.$modifiersValue()));
  protected readonly $single = computed(() => describeSingle(this.$controls(), this.$modifiersValue()));

  constructor() {
    effect(() => {
      this.$controls();
      untracked(() => this.onValueChange());
    });
  }

  /** Without a group it is one of the extras. */
  protected setCount(id: string, count: number, groupId?: string): void {
    if (groupId !== undefined) this.setInGroup(groupId, { [id]: count });
    else this.change(({ single, groups }) => ({ single: { ...single, [id]: count }, groups }));
  }

  /** One in place of the other. Where none is needed, a second tap takes it back. */
  protected choose(
    { id: groupId, rows, isNeeded }: ModifierSection,
    { id: chosen, count }: ModifierRow,
  ): void {
    const isTakenBack = count > 0 && !isNeeded;
    this.setInGroup(
      groupId,
      Object.fromEntries(rows.map(({ id }) => [id, id === chosen && !isTakenBack ? 1 : 0])),
    );
  }

  private setInGroup(groupId: string, counts: Record<string, number>): void {
    this.change(({ single, groups }) => ({
      single,
      groups: { ...groups, [groupId]: { ...groups?.[groupId], ...counts } },
    }));
  }

  private change(change: (selection: ModifierSelection) => ModifierSelection): void {
    this.$modifiersValue.update(change);
    this.onValueChange();
  }

  private onValueChange(): void {
    const modifiers = this.$modifiersValue();
    this.changeEvent.emit({ modifiers, isModifiersValid: isModifiersValid(this.product() ?? {}, modifiers) });
  }

  private getSavedChoice(): ModifierSelection | null {
    const product = this.product();
    if (!product) return null;
    if (!this.isFromKit()) return this.shopModifiersUtilsService.getModifiersForProductId(product.id);
    return (
      product.comboModifiers ??
      this.shopModifiersUtilsService.getModifiersForForKitItemByProductId(
        this.comboProductId(),
        this.groupId(),
        product.id,
      )
    );
  }
}
