import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { MessagesButtonComponent } from '../messages-button/messages-button.component';
import { BackButtonComponent } from './back-button.component';

/**
 * The bar at the top of a page. What a page adds stands inside it: `slot="end"` for buttons of its own,
 * `slot="start"` in place of the back button, `slot="title"` and `slot="subtitle"`, and all else below the bar.
 *
 *     <app-page-header textKey="profile.header.title" hasMessages>
 *       <button slot="end" type="button" class="icon-button" aria-label="Выйти">…</button>
 *       <order-params-button />
 *     </app-page-header>
 */
@Component({
  selector: 'app-page-header',
  imports: [BackButtonComponent, IonHeader, IonTitle, IonToolbar, MessagesButtonComponent],
  templateUrl: './page-header.component.html',
  styleUrl: './page-header.component.scss',
})
export class PageHeaderComponent {
  /** The title's key among the texts. */
  readonly textKey = input('');
  /** A title that comes with the page's data: null while they are being loaded, and empty where they have none. */
  readonly heading = input<string | null>();
  /** A small line below the title. */
  readonly note = input('');
  readonly hasMessages = input(false, { transform: booleanAttribute });

  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly $title = computed(() => {
    // Named after the organisation, since screen readers also announce a heading without words.
    const key = this.textKey() || (this.heading() === '' && 'organization.header.title');
    return key ? this.variablesStateService.getVariable(key) : this.heading();
  });
}
