import {
  Component,
  DestroyRef,
  EnvironmentInjector,
  OnInit,
  type Signal,
  inject,
  input,
  signal,
} from '@angular/core';
import { sendOrFind } from '../../core/api/lost-answer';
import { OneByOne } from '../../core/async/one-by-one';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { AlertService } from '../../core/overlay/alert.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { DefaultSkeletonContentComponent } from './default-skeleton-content.component';

/** One kind of things that the customer keeps here for his next orders. */
export interface SavedThings {
  readonly state: {
    readonly $list: Signal<readonly { readonly id: string }[]>;
    readonly $loading: Signal<boolean>;
  };
  fetch(destroyRef: DestroyRef): Promise<void>;
  /** Lets the customer enter a new one. */
  add(): Promise<unknown>;
  remove(id: string, destroyRef: DestroyRef): Promise<void>;
  /** Removes it from the order that is being made, too. */
  forget(id: string): void;
}

/** Lets the customer look at what he has saved, add to it and delete it. The rows are handed in, as list items. */
@Component({
  selector: 'app-saved-list',
  imports: [DefaultSkeletonContentComponent, ErrorPageComponent, VarTextPipe],
  templateUrl: './saved-list.component.html',
  styleUrl: './saved-list.component.scss',
})
export class SavedListComponent implements OnInit {
  readonly things = input.required<SavedThings>();
  readonly icon = input.required<string>();
  /** Keys of the texts. */
  readonly emptyText = input.required<string>();
  readonly addText = input.required<string>();
  readonly question = input.required<string>();
  /** What outside tools call the button for a new one. */
  readonly addAction = input.required<string>();
  readonly canAdd = input(true);

  private readonly alertService = inject(AlertService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly destroyRef = inject(DestroyRef);
  /** What is deleted has to be forgotten, too, wherever the customer is by then. */
  private readonly appLife = inject(EnvironmentInjector).get(DestroyRef);

  protected readonly $answer = signal<'awaited' | 'here' | 'failed'>('awaited');
  protected readonly $failure = signal<unknown>(null);
  readonly $deletedIds = signal<readonly string[]>([]);
  private isAsking = false;
  private readonly removals = new OneByOne();

  ngOnInit(): void {
    void this.load();
  }

  async askAndRemove(id: string): Promise<void> {
    if (this.isAsking || this.$deletedIds().includes(id)) return;
    this.isAsking = true;
    const isSure = await this.isSure();
    this.isAsking = false;
    if (!isSure) return;
    this.$deletedIds.update((ids) => [...ids, id]);
    // One after another: each answer brings the whole list, and an older one may come last.
    await this.removals.run(() => this.remove(id));
    this.$deletedIds.update((ids) => ids.filter((other) => other !== id));
  }

  private async remove(id: string): Promise<void> {
    try {
      await sendOrFind(
        () => this.things().remove(id, this.appLife),
        async () => {
          await this.load(this.appLife);
          return !this.things()
            .state.$list()
            .some((saved) => saved.id === id);
        },
      );
      this.things().forget(id);
      // A list that was asked for before the removal still holds it.
      if (this.things().state.$loading()) await this.load();
    } catch (failure) {
      void this.alertService.error(failure);
    }
  }

  protected async load(lifetime = this.destroyRef): Promise<void> {
    // After a failure the list shows as loading. One that was empty goes on saying so.
    if (this.$answer() === 'failed') this.$answer.set('awaited');
    try {
      await this.things().fetch(lifetime);
      this.$answer.set('here');
    } catch (failure) {
      console.warn('[Profile] a list could not be loaded', failure);
      this.$failure.set(failure);
      this.$answer.set('failed');
    }
  }

  protected async add(): Promise<void> {
    await this.things().add();
    // Also after a form that was closed early: what it has sent may have arrived.
    await this.load();
  }

  private isSure(): Promise<boolean | undefined> {
    const text = (name: string) => this.variablesStateService.getVariable(`${this.question()}.${name}`);
    return this.alertService.confirm({
      header: text('header'),
      message: text('message'),
      noText: text('rejectLabel'),
      yesText: text('confirmLabel'),
    });
  }
}
