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
import { untilDone } from '../api/until-done';

/**
 * Draws a component whose code comes later than the screen around it, however often it gets lost on the way:
 *
 *     <ng-container [appLate]="fetchOrders" />
 */
@Directive({ selector: '[appLate]', exportAs: 'late' })
export class LateDirective implements OnInit {
  readonly appLate = input.required<() => Promise<Type<unknown>>>();
  readonly bindings = input<Binding[]>([]);

  readonly $isDrawn = signal(false);
  private readonly destroyRef = inject(DestroyRef);
  private readonly place = inject(ViewContainerRef);

  ngOnInit(): void {
    void this.draw();
  }

  private async draw(): Promise<void> {
    const component = await untilDone(this.appLate());
    if (this.destroyRef.destroyed) return;
    this.place.createComponent(component, { bindings: this.bindings() });
    this.$isDrawn.set(true);
  }
}
