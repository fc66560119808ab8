import { AsyncPipe, NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { PhonePipe } from '../core/phone/phone.pipe';
import { VariablesStateService } from '../core/texts/variables-state.service';
import { WordsPipe } from '../core/texts/words.pipe';
import type { CardBlockBase } from './card-block.base';
import { type PhoneForm, phoneForms } from './card-values';
import type { CardPart, CardTap, CardValue, CardZone } from './card-view';

/** What a zone without words is called, for those who cannot see its picture. */
const names: Partial<Record<CardTap, string>> = {
  login: 'mainPage.blockCard.login',
  code: 'mainPage.blockCard.showCode',
};

/** Places where a long word may break: one as wide as the card would push the code and the balance off it. */
const TOO_LONG = /[^\s-]{18}(?=[^\s-])/g;

/** Draws a piece of a card and all pieces in it. */
@Component({
  selector: 'app-card-zone',
  imports: [AsyncPipe, NgTemplateOutlet, PhonePipe, WordsPipe],
  templateUrl: './card-zone.component.html',
  styleUrls: ['./card-zone.component.scss', './card-line.scss'],
  host: { '[class]': '$place()' },
})
export class CardZoneComponent {
  readonly card = input.required<CardBlockBase>();
  readonly zone = input.required<CardZone>();

  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly $rows = computed(() => this.zone().rows?.filter((row) => row.some(this.hasContent)));
  /** The ground with its picture. */
  protected readonly $style = computed(() => {
    const { box, picture, quiet } = this.zone();
    const colors = typeof box === 'object' && { '--ground': box.ground, '--ink': box.ink };
    const fading = typeof quiet === 'number' && { '--left': quiet };
    const style = picture && this.card().$cardStyle()[picture];
    // Long texts make the card higher than its picture, rather than leave it.
    return { ...colors, ...fading, ...(style && { ...style, height: null, 'min-height': style.height }) };
  });
  protected readonly $look = computed(() => {
    const { box, side, low, ruled, quiet, sign } = this.zone();
    const ground = typeof box === 'object' ? 'own' : box;
    const tone = typeof quiet === 'number' ? 'faded' : quiet && 'quiet';
    return [box && 'box', ground, side, low && 'low', ruled && 'ruled', tone, sign && 'sign'];
  });
  /** How it stands among the pieces beside it. */
  protected readonly $place = computed(() => {
    const { box, room, top, valueLine } = this.zone();
    return [box ? 'boxed' : this.$isWordless() && 'wordless', room, top && 'top', valueLine];
  });
  protected readonly $isWordless = computed(() => !hasWords(this.zone()));
  protected readonly $name = computed(() => {
    const { tap, name } = this.zone();
    const key = tap && this.$isWordless() && names[tap];
    return name ?? (key ? this.variablesStateService.getVariable(key) : null);
  });

  protected readonly hasIcon = (line: CardPart[], kind: 'app-icon-' | 'arrow') =>
    line.some(({ button, icon }) => !button && icon?.startsWith(kind));
  protected readonly phoneForm = (value: CardValue | undefined) =>
    typeof value === 'string' && isPhoneForm(value) ? phoneForms[value] : null;

  protected follow(tap: CardTap): void {
    const card = this.card();
    if (tap === 'code') card.showPaymentCode(card.block().params);
    else card[tap]();
  }

  protected show(value: CardValue): string | number {
    const shown = this.find(value);
    return typeof shown === 'string' ? shown.replace(TOO_LONG, '$&\u200b') : shown;
  }

  /** The numbers of a row are of one size, in which the longest still fits. */
  protected longestNumber(row: CardZone[]): number {
    const values = row.flatMap(({ lines = [] }) => lines.flat()).flatMap(({ value }) => value ?? []);
    return Math.max(
      0,
      ...values.map(this.show, this).map((shown) => (typeof shown === 'number' ? String(shown).length : 0)),
    );
  }

  private find(value: CardValue): string | number {
    const data = this.card().data();
    if (typeof value === 'function') return value(data);
    if (value === 'name' || value === 'group') return data[value];
    if (isPhoneForm(value)) return data.phone;
    return data.card?.[value] ?? '';
  }

  private readonly hasContent = ({ lines = [], picture, rows }: CardZone): boolean =>
    !!picture || !!rows || lines.flat().some(({ value }) => !value || this.show(value) !== '');
}

const isPhoneForm = (value: string): value is PhoneForm => value in phoneForms;

function hasWords({ lines = [], rows = [] }: CardZone): boolean {
  return (
    lines
      .flat()
      .some(({ label, title, value, markup, button }) => label ?? title ?? value ?? markup ?? button) ||
    rows.flat().some(hasWords)
  );
}
