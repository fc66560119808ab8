import {
  Component,
  ElementRef,
  afterEveryRender,
  afterNextRender,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { Subject } from 'rxjs';
import { NavigationService } from '../navigation/navigation.service';
import { VarTextPipe } from '../texts/var-text.pipe';
import { ModalSwipeToCloseDirective } from './modal-swipe-to-close.directive';

/**
 * The frame of every sheet. A new sheet is a component with this template, a line each in its folder's `screens.ts` and
 * in the shell's `modals.ts`, and a method of `NavigationService` that opens it:
 *
 *     <app-sheet icon="placeholder" [heading]="'modal.shop.address.title' | var_text">
 *       … what scrolls; its parts keep their distance by themselves …
 *       <footer><button type="button" class="button button-main" (click)="save()">Сохранить</button></footer>
 *     </app-sheet>
 *
 * All but the contents may be left out.
 * - `closeBy="button"` puts a plain "Закрыть" at the foot in place of the cross; `closeBy="none"` leaves the way out
 *   to the sheet, whose own buttons can call `#sheet` and `sheet.close(result)`.
 * - A `<header>` stands beside the heading, or in its place: a switch, a further button.
 * - Without both, the cross lies over the contents. A `<div class="sheet-picture">` at their top fills the head.
 * - A `<footer class="sheet-footer">` looks the same, and what follows it in the template stands above it all the same.
 *   Keyboards and screen readers come to the footer first: for what only accompanies the sheet, as suggestions do.
 * - `class="short"` makes a sheet that opens large no higher than its contents.
 * - In a form the frame stands inside the `<form>`, so that its footer can send it.
 *
 * Screen readers call the sheet by its first heading, wherever that stands. One without any needs a `label`.
 */
@Component({
  selector: 'app-sheet',
  imports: [ModalSwipeToCloseDirective, VarTextPipe],
  templateUrl: './sheet.component.html',
})
export class SheetComponent {
  readonly heading = input('');
  readonly label = input('');
  /** One of the app's own icons: `user` stands for `app-icon-user`. */
  readonly icon = input('');
  readonly closeBy = input<'cross' | 'button' | 'none'>('cross');

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigationService = inject(NavigationService);
  private readonly content = viewChild.required<ElementRef<HTMLElement>>('content');
  protected readonly isShown$ = new Subject<void>();

  constructor() {
    afterNextRender(() => {
      this.isShown$.next();
      // The toolkit may draw its parts after we have drawn ours for the last time.
      const modal = this.host.closest('ion-modal');
      modal?.addEventListener('ionModalDidPresent', () => this.nameDialog(), { once: true });
    });
    afterEveryRender({
      read: () => {
        this.nameDialog();
        this.keepInReach();
      },
    });
  }

  close(result?: unknown): void {
    void this.navigationService.closeModal(result);
  }

  /** For answers that come late: by then another sheet may lie over this one, and that one stays. */
  async closeItself(result?: unknown): Promise<void> {
    await this.host.closest('ion-modal')?.dismiss(result);
  }

  /** A long text has nothing else by which a keyboard could scroll it, and everything else needs no further stop. */
  private keepInReach(): void {
    const { nativeElement: content } = this.content();
    const hasControls = content.querySelector('a[href], button:enabled, input, textarea, ion-picker-column');
    content.tabIndex = hasControls ? -1 : 0;
  }

  /** The dialog stands in the toolkit's shadow tree, from where no `aria-labelledby` reaches our heading. */
  private nameDialog(): void {
    const toolkitParts = this.host.closest('ion-modal')?.shadowRoot;
    const heading = this.host.querySelector('h1, h2, h3, [role=heading]');
    const name = this.label() || (heading?.textContent.trim() ?? '');
    const dialog = toolkitParts?.querySelector('[role=dialog]');
    if (dialog && dialog.ariaLabel !== name) dialog.ariaLabel = name;
    // It speaks English, and there is nothing to press.
    toolkitParts?.querySelector('.modal-handle')?.setAttribute('aria-hidden', 'true');
  }
}
