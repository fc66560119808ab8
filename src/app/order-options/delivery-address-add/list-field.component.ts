import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { NamedRecord } from '../../core/api/records/request-records';
import { SuggestionListComponent } from '../../core/field/suggestion-list.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { FieldNotDismissModalDirective } from '../field-not-dismiss-modal.directive';

/** How long the list outlives the focus: a tap on an entry takes it from the field before it counts. */
const TAP_MS = 500;
/** Priority at the phone's back button: before the sheet, which the list holds open. */
const BEFORE_SHEETS = 201;

export type NameSearch = (text: string, entry: NamedRecord) => boolean;

/** A field that takes nothing but the entries of a list; what is typed there only finds them. */
@Component({
  selector: 'app-list-field',
  imports: [FieldNotDismissModalDirective, SuggestionListComponent, VarTextPipe],
  template: `
    <div (focusout)="leave()">
      <label class="field">
        <span>{{ label() }}</span>
        <input
          #text
          type="text"
          autocomplete="off"
          fieldNotDismissModal
          aria-required="true"
          [attr.aria-invalid]="isInvalid()"
          [placeholder]="value()"
          [value]="$typed() ?? value()"
          (focus)="$typed.set('')"
          (input)="$typed.set(text.value)"
          (keydown.enter)="chooseFirst($event)"
          (keydown.escape)="$event.stopPropagation(); close()"
        />
      </label>
      @if ($typed() !== null) {
        @if ($found().length > 0) {
          <app-suggestion-list fieldNotDismissModal [items]="$found()" (chooseEvent)="choose($event)" />
        } @else if (items(); as items) {
          @let reason = items.length > 0 ? 'shop.categoryList.searchNoDataLabel' : 'global.baseErrorText';
          <p class="field-hint" role="status">{{ reason | var_text }}</p>
        } @else {
          <span class="skeleton"></span>
        }
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .skeleton {
      height: 48px;
      margin-top: var(--space-8);
    }
  `,
})
export class ListFieldComponent {
  readonly label = input.required<string>();
  /** Nothing while they are on their way. */
  readonly items = input.required<readonly NamedRecord[] | null>();
  readonly isInvalid = input(false);
  /** Name of the chosen entry. */
  readonly value = input('');
  readonly search = input<NameSearch>((text, { name }) => name.toLowerCase().includes(text.toLowerCase()));
  readonly changeEvent = output<NamedRecord>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly input = viewChild.required<string, ElementRef<HTMLInputElement>>('text', {
    read: ElementRef,
  });
  /** Nothing while the customer is elsewhere. */
  protected readonly $typed = signal<string | null>(null);
  protected readonly $found = computed(() => {
    const typed = this.$typed()?.trim() ?? '';
    return (this.items() ?? []).filter((entry) => this.search()(typed, entry));
  });

  constructor() {
    const back = inject(Platform).backButton.subscribeWithPriority(BEFORE_SHEETS, (goOn) =>
      this.$typed() === null ? goOn() : this.close(),
    );
    inject(DestroyRef).onDestroy(() => back.unsubscribe());
  }

  open(): void {
    this.input().nativeElement.focus();
  }

  protected close(): void {
    this.$typed.set(null);
    this.input().nativeElement.blur();
  }

  protected leave(): void {
    setTimeout(() => {
      if (!this.host.contains(document.activeElement)) this.$typed.set(null);
    }, TAP_MS);
  }

  protected choose(entry: NamedRecord): void {
    this.$typed.set(null);
    this.changeEvent.emit(entry);
  }

  /** Takes the first entry on Enter, which would otherwise send the form. */
  protected chooseFirst(event: Event): void {
    event.preventDefault();
    const [first] = this.$found();
    if (first) this.choose(first);
  }
}
