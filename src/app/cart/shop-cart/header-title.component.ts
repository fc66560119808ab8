import { Component, computed, inject, input } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** What the page is called, or where the customer sits. */
@Component({
  selector: 'app-header-title',
  template: `
    @if (!isRegisteredDesk()) {
      {{ $title() }}
    } @else if (salePointName() && deskTitle()) {
      {{ salePointName() }}<br />{{ deskTitle() }}
    }
  `,
})
export class HeaderTitleComponent {
  readonly isRegisteredDesk = input(false);
  readonly deskTitle = input<string>();
  readonly salePointName = input<string>();

  private readonly variablesStateService = inject(VariablesStateService);
  /** The brand's own word, which comes later than the page where a link has opened it. */
  protected readonly $title = computed(() =>
    this.variablesStateService.getVariable('shop.cart.header.title'),
  );
}
