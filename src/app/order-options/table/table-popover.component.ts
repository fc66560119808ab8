/*
 * Draws one entry of `tablePopovers` and reports which button was pressed. The opener gives the
 * entry's name and perhaps a detail; from these the entry and its heading are computed, and the
 * template shows the heading as HTML or as plain text, as the entry says. A press closes the
 * popover with that button's answer.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { type TablePopoverName, tablePopovers } from './table-popovers';

/** A picture, a few words and one or two buttons. `TablePopoverService` opens it. */
@Component({
  selector: 'app-reg-desk-popover-template',
  imports: [VarTextPipe, WordsPipe],
  template: `
    @let popover = $popover();
    <span class="sign app-icon {{ popover.picture }}" aria-hidden="true"></span>
    @if (popover.isMarkup) {
      <h3 class="markup" [innerHTML]="$heading() | words"></h3>
    } @else if ($heading()) {
      <h3>{{ $heading() }}</h3>
    }
    @if (popover.text) {
      <p>{{ popover.text | var_text }}</p>
    }
    <div [class.button-pair]="popover.isPair">
      @for (button of popover.buttons; track button) {
        <button
          type="button"
          class="button"
          [class.button-main]="button.answer"
          [class.capitals]="button.isInCapitals"
          (click)="close(button.answer)"
        >
          {{ button.text | var_text }}
        </button>
      }
    </div>
  `,
  styles: `
    div:not(.button-pair) {
      display: contents;
    }

    .capitals {
      text-transform: uppercase;
    }

    /* Bold words would not stand out in a bold sentence. */
    .markup {
      font-size: var(--text-m);
      font-weight: var(--weight-regular);
    }
  `,
})
export class TablePopoverComponent {
  readonly name = input.required<TablePopoverName>();
  /**
   * Used only by entries whose heading takes it: with "22:00", `timeWarning` ends in "22:00!", and
   * `unavailableDesk` has the detail as its whole heading. Others, such as `preorder`, ignore it.
   */
  readonly detail = input('');

  private readonly popoverControllerService = inject(PopoverControllerService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $popover = computed(() => tablePopovers[this.name()]);
  /**
   * Hands the entry a function for looking up texts, as the entries are plain data without access
   * to services. An empty result, such as `unavailableDesk` without a detail, leaves the plain
   * heading out.
   */
  protected readonly $heading = computed(() =>
    this.$popover().heading((key) => this.variablesStateService.getVariable(key), this.detail()),
  );

  protected close(answer: boolean): void {
    void this.popoverControllerService.closePopover(answer);
  }
}
