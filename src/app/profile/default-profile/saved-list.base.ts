import {
  DestroyRef,
  Directive,
  EnvironmentInjector,
  OnInit,
  type Signal,
  inject,
  signal,
} from '@angular/core';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** What the customer keeps here for his next orders: he can look at it, add to it and delete it. */
@Directive()
export abstract class SavedListBase implements OnInit {
  private readonly alerts = inject(AlertService);
  private readonly texts = inject(VariablesStateService);
  protected readonly destroyRef = inject(DestroyRef);
  /** What is deleted has to be forgotten, too, wherever the customer is by then. */
  protected readonly appLife = inject(EnvironmentInjector).get(DestroyRef);

  protected readonly $hasFailed = signal(false);
  protected readonly $deletedId = signal<string | null>(null);

  protected abstract readonly state: {
    readonly $list: Signal<readonly { readonly id: string }[]>;
    readonly $loading: Signal<boolean>;
  };
  /** Where the texts have what is asked before a deletion. */
  protected abstract readonly question: string;
  protected abstract fetch(): Promise<void>;
  protected abstract remove(id: string): Promise<void>;
  /** Also by the order that is being made. */
  protected abstract forget(id: string): void;

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.$hasFailed.set(false);
    try {
      await this.fetch();
    } catch (error) {
      console.warn('[Profile] a list could not be loaded', error);
      this.$hasFailed.set(true);
    }
  }

  protected async askAndRemove(id: string): Promise<void> {
    if (this.$deletedId() || !(await this.isSure())) return;
    this.$deletedId.set(id);
    try {
      await this.removeOrFindGone(id);
      this.forget(id);
      // A list that was asked for before would bring it back.
      if (this.state.$loading()) await this.load();
    } catch (failure) {
      void this.alerts.error(failure as ErrorRecord);
    }
    this.$deletedId.set(null);
  }

  private async removeOrFindGone(id: string): Promise<void> {
    try {
      await this.remove(id);
    } catch (failure) {
      // Only the answer may have got lost. What is gone could never be deleted again.
      await this.load();
      if (this.state.$list().some((saved) => saved.id === id)) throw failure;
    }
  }

  private isSure(): Promise<boolean | undefined> {
    const text = (name: string) => this.texts.getVariable(`profile.${this.question}.${name}`);
    return this.alerts.confirm({
      header: text('header'),
      message: text('message'),
      noText: text('rejectLabel'),
      yesText: text('confirmLabel'),
    });
  }
}
