/*
 * Lists the presents kept in the shared presents state and opens a sheet for the one that is
 * chosen. The list is requested when the modal opens and again whenever the item sheet closes
 * without leading on, because the cart may have changed meanwhile. The outcome of the request is
 * kept apart from the list, and $view joins the two. When the item sheet has led to another page,
 * this modal closes with true as well.
 */
import { Component, DestroyRef, OnInit, computed, inject, signal, viewChild } from '@angular/core';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CutTextPipe } from '../../state/library/cut-text.pipe';
import type { Present } from '../../state/presents/present';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { PresentPictureComponent } from './present-picture.component';

/** The customer's presents, but for those in the cart. Closes with true when one of them has led to another page. */
@MarketingPageVisit('profile-present-modal')
@Component({
  selector: 'app-profile-present-modal',
  imports: [CutTextPipe, ErrorPageComponent, PresentPictureComponent, SheetComponent, VarTextPipe],
  templateUrl: './profile-present.modal.html',
  styles: `
    section {
      display: grid;
      gap: var(--space-4);
    }

    .card {
      flex-direction: column;
      background: var(--color-fill);
      box-shadow: none;
    }

    .card.skeleton {
      height: 216px;
    }
  `,
})
export class ProfilePresentModal implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly presentsStateService = inject(PresentsStateService);
  private readonly sheet = viewChild.required(SheetComponent);

  protected readonly $presents = this.presentsStateService.$localPresentList;
  /**
   * True as soon as one present is in the cart; it doesn't compare the cart with the list.
   */
  protected readonly $areAllInCart = computed(() => this.presentsStateService.$presentsInCart().length > 0);
  /**
   * Tells of the latest request only; the template's state is $view, where presents at hand come
   * first.
   */
  private readonly $answer = signal<'awaited' | 'here' | 'failed'>('awaited');
  protected readonly $failure = signal<unknown>(null);
  /** What is known already stays, whatever becomes of the request. */
  protected readonly $view = computed(() => (this.$presents().length ? 'here' : this.$answer()));

  /**
   * The promise can be dropped, as load catches a failed request itself.
   */
  ngOnInit(): void {
    void this.load();
  }

  /**
   * Can be called again after a failure. With two presents known, a failed request leaves $view at
   * here; with none it becomes failed.
   */
  protected async load(): Promise<void> {
    this.$answer.set('awaited');
    try {
      await this.presentsStateService.fetchPresents(true, this.destroyRef);
      this.$answer.set('here');
    } catch (failure) {
      console.warn('[ProfilePresentModal]', failure);
      this.$failure.set(failure);
      this.$answer.set('failed');
    }
  }

  protected async openItemModal(present: Present): Promise<void> {
    // Waits until the item sheet is closed; its result says whether the customer was led to
    // another page.
    const hasLedOn = await this.navigationService.openProfilePresentItemModal<boolean>({ present });
    // Compared with true, so that closing the sheet without a result counts as staying here.
    if (hasLedOn === true) await this.sheet().closeItself(true);
    else await this.load();
  }
}
