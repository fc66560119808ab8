import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, input, linkedSignal, output, untracked } from '@angular/core';
import {
  type ModifierSelection,
  type ProductModel,
  completeModifiers,
  toModifierInfo,
} from '../../core/api/records/product';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { isModifiersValid } from '../../state/modifiers/modifier-rules';
import { ModifiersStateService } from '../../state/modifiers/modifiers-state.service';
import { ShopModifiersUtilsService } from '../../state/modifiers/shop-modifiers-utils.service';
import { QuantityIncrementerComponent } from '../quantity-incrementer/quantity-incrementer.component';
import { type ModifierControls, prepareModifierControls, startSelection } from './modifier-controls';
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
  /** The product comes from the cart, where it has forgotten what the brand calls its modifiers. */
  readonly isFromCart = input(false);
  /** The product is part of a combo, which keeps what was chosen for it under the group's id. */
  readonly isFromKit = input(false);
  readonly comboProductId = input('');
  readonly groupId = input('');
  /** Comes before the choice is drawn, and then with each change of it. */
  readonly changeEvent = output<ModifiersChange>();

  private readonly modifiersStateService = inject(ModifiersStateService);
  private readonly shopModifiersUtilsService = inject(ShopModifiersUtilsService);

  private readonly $controls = computed(() => {
    const { id = '', modifiers } = this.product() ?? {};
    const names = (this.isFromCart() && this.modifiersStateService.getModifiers()[id]) || {};
    return prepareModifierControls(modifiers && completeModifiers(modifiers, names));
  });
  private readonly $modifiersValue = linkedSignal<ModifierControls, ModifierSelection>({
    source: this.$controls,
    computation: (controls, before) => startSelection(controls, this.getSavedChoice(), before?.value),
  });
  protected readonly $groups = computed(() => describeGroups(this.$controls(), this.$modifiersValue()));
  protected readonly $single = computed(() => describeSingle(this.$controls(), this.$modifiersValue()));

  constructor() {
    effect(() => {
      this.$controls();
      untracked(() => {
        this.keepNames();
        this.onValueChange();
      });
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

  private keepNames(): void {
    const { id = '', modifiers } = this.product() ?? {};
    if (modifiers && !this.isFromCart())
      this.modifiersStateService.setModifiers(id, toModifierInfo(modifiers));
  }
}
