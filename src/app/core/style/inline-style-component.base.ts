import { AfterContentInit, Directive, ElementRef, Signal, effect, inject } from '@angular/core';
import { STYLE_TAG } from './confine-css';

/**
 * Gives a component style rules of its own, made from the brand's look at run time. The rules are
 * written for the selector `.element`, which becomes a class that only this instance has.
 */
@Directive()
export abstract class InlineStyleComponentBase implements AfterContentInit {
  abstract readonly $inlineCss: Signal<string | null | undefined>;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly className = `style-${String(Math.random()).replace('.', '')}`;
  private styleElement: HTMLStyleElement | null = null;

  constructor() {
    effect(() => {
      // Read even before there is an element for it, or no later change would be noticed.
      const text = this.styleText();
      this.styleElement?.replaceChildren(text);
    });
  }

  ngAfterContentInit(): void {
    this.loadStyle();
  }

  loadStyle(): void {
    this.host.classList.add(this.className);
    this.styleElement = document.createElement('style');
    this.styleElement.append(this.styleText());
    this.host.append(this.styleElement);
  }

  private styleText(): string {
    const css: unknown = this.$inlineCss();
    if (typeof css !== 'string') return '';
    return css.replace(STYLE_TAG, '').replaceAll('.element', `.${this.className}`);
  }
}
