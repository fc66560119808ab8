import { Directive, computed, input } from '@angular/core';
import { confineCss } from './confine-css';
import { InlineStyleComponentBase } from './inline-style-component.base';

/**
 * Style rules that the organisation has written for a part of the screen. They may place that part anywhere: the
 * element around it has to hold it, by `contain: layout paint`.
 */
@Directive({ selector: '[appOwnCss]' })
export class OwnCssDirective extends InlineStyleComponentBase {
  readonly appOwnCss = input<string | null>();
  readonly $inlineCss = computed(() => confineCss(this.appOwnCss()));
}
