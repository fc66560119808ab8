import { Component } from '@angular/core';

/** Said where the customer expects a map, and there is none. */
@Component({
  selector: 'app-no-map-note',
  template: 'Карта сейчас недоступна',
  styles: `
    :host {
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }
  `,
  host: { role: 'status' },
})
export class NoMapNoteComponent {}
