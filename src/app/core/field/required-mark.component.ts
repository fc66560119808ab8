import { Component } from '@angular/core';

/** After the name of what has to be chosen. Fields for typing have a mark of their own for screen readers. */
@Component({
  selector: 'app-required-mark',
  template: '<span aria-hidden="true"> *</span><span class="unseen">, обязательно</span>',
  styles: ':host { position: relative }',
})
export class RequiredMarkComponent {}
