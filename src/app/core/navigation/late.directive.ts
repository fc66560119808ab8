import {
  type Binding,
  DestroyRef,
  Directive,
  OnInit,
  Type,
  ViewContainerRef,
  inject,
  input,
  signal,
} from '@angular/core';
import { CodeLoaderService } from './code-loader.service';

/**
 * Draws a component whose code comes later than the screen around it, however often it gets lost on the way:
 *
 *     <ng-container [appLate]="fetchOrders" />
 */
@Directive({ selector: '[appLate]', exportAs: 'late' })
export class LateDirective implements OnInit {
  readonly appLate = input.required<() => Promise<Type<unknown>>>();
  readonly bindings = input<Binding[]>([]);

  /** It takes longer: whoever waits for it may want to read why. */
  readonly $isDelayed = signal(false);
  private readonly codeLoaderService = inject(CodeLoaderService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly place = inject(ViewContainerRef);

  ngOnInit(): void {
    void this.draw();
  }

  private async draw(): Promise<void> {
    const component = await this.codeLoaderService.loadAlways(this.appLate(), () =>
      this.$isDelayed.set(true),
    );
    if (this.destroyRef.destroyed) return;
    this.$isDelayed.set(false);
    this.place.createComponent(component, { bindings: this.bindings() });
  }
}
