/*
 * Covers the app with an age question for guests and remembers the answer on the device. On start
 * it waits until the login state is known, then reads the stored answer: a yes shows nothing, a no
 * shows the refusal, and no answer shows the question. While the cover is up, `block` keeps the
 * left menu disabled and the page from scrolling. A yes releases both after the thanks, whereas a
 * no leaves the cover in place.
 */
import { Component, OnDestroy, OnInit, ViewEncapsulation, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { MenuController } from '@ionic/angular/menu-controller';
import { AuthService } from '../../core/auth/auth.service';
import { CoverComponent } from '../../core/overlay/cover.component';
import { StorageService } from '../../core/storage/storage.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/**
 * These strings are what is stored. If they changed, a refusal saved earlier would count as no
 * answer and the question would come up again.
 */
const AgeConfirmationAnswer = { YES: 'yes', NO: 'no' } as const;
type AgeConfirmationAnswer = (typeof AgeConfirmationAnswer)[keyof typeof AgeConfirmationAnswer];

const ANSWER_KEY = 'ageConfirmation';
const THANKS_MS = 5000;

/** Asks guests for their age, once. Who is too young cannot use the app, not after a restart either. */
@Component({
  selector: 'app-check-age-overlay',
  imports: [CoverComponent],
  templateUrl: './check-age-overlay.component.html',
  styleUrl: './check-age-overlay.component.scss',
  // The texts are the organisation's own markup.
  encapsulation: ViewEncapsulation.None,
})
export class CheckAgeOverlayComponent implements OnInit, OnDestroy {
  private readonly authService = inject(AuthService);
  private readonly menu = inject(MenuController);
  private readonly storageService = inject(StorageService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $isVisible = signal(false);
  protected readonly $isConfirmed = signal(false);
  protected readonly $isDenied = signal(false);
  // The server's wording arrives while the question is already on screen.
  private readonly $serverTexts = toSignal(
    this.variablesStateService.getReactiveVariable('modal.checkAgeOverlay'),
  );
  protected readonly $texts = computed(() => {
    // The value itself is not used: reading the signal makes the texts compute anew when the
    // server's wording arrives.
    this.$serverTexts();
    const text = (name: string) => this.variablesStateService.getVariable(`modal.checkAgeOverlay.${name}`);
    return {
      title: text(this.$isDenied() ? 'badResult' : this.$isConfirmed() ? 'goodResult' : 'question'),
      yes: text('yesAnswer'),
      no: text('noAnswer'),
      ok: this.variablesStateService.getVariable('global.okLabel'),
    };
  });

  async ngOnInit(): Promise<void> {
    void this.menu.close('left');
    void this.menu.swipeGesture(false, 'left');
    // Before that, `isLogged` is false for everybody.
    await this.authService.ready();
    if (!this.authService.isLogged) await this.getStorageAnswer();
  }

  ngOnDestroy(): void {
    // The menu and the class on the body outlive this component, so they have to be released if it
    // goes while still blocking.
    this.block(false);
  }

  protected onYesAnswer(): void {
    this.$isConfirmed.set(true);
    void this.storageService.set(ANSWER_KEY, AgeConfirmationAnswer.YES);
    // Closes the thanks without a press. If `onOkAnswer` has run before, this second call sets the
    // same values again.
    setTimeout(() => this.onOkAnswer(), THANKS_MS);
  }

  protected onNoAnswer(): void {
    // `$isVisible` stays true and nothing is unblocked, so the refusal remains on screen.
    this.$isDenied.set(true);
    void this.storageService.set(ANSWER_KEY, AgeConfirmationAnswer.NO);
  }

  protected onOkAnswer(): void {
    this.$isVisible.set(false);
    this.block(false);
  }

  private async getStorageAnswer(): Promise<void> {
    const { value } = await this.storageService.get(ANSWER_KEY);
    // Leaves before anything is shown or blocked, as `$isVisible` starts out false.
    if (value === AgeConfirmationAnswer.YES) return;
    this.$isDenied.set(value === AgeConfirmationAnswer.NO);
    this.$isVisible.set(true);
    this.block(true);
  }

  private block(isBlocked: boolean): void {
    void this.menu.enable(!isBlocked, 'left');
    document.body.classList.toggle('ao-no-scroll', isBlocked);
  }
}
