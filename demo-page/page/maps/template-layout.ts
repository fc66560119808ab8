/*
 * Makes layout classes out of a template text and optional methods of the caller. An instance
 * joins its element to the properties of one object, and build() fills the template with them and
 * replaces the element's content.
 */
import { escapeMarkup } from '../../../src/app/core/texts/escape-markup.ts';
import type {
  Layout,
  LayoutClass,
  LayoutOverrides,
} from '../../../src/app/order-options/maps/maps-script.ts';

/** Draws what it knows of one object into an element. */
class TemplateLayout implements Layout {
  private readonly parent: HTMLElement;
  private readonly properties: Properties;

  constructor(parent: HTMLElement, properties: Properties) {
    this.parent = parent;
    this.properties = properties;
  }

  getParentElement(): HTMLElement {
    return this.parent;
  }

  getData(): ReturnType<Layout['getData']> {
    return { properties: { get: (name) => this.properties[name] } };
  }

  build(): void {
    // Taken from the class of the instance, so that the inherited build() finds the template of
    // the subclass.
    const { template } = this.constructor as typeof TemplateLayout;
    this.parent.innerHTML = fill(template, this.properties);
  }

  clear(): void {
    this.parent.replaceChildren();
  }

  static readonly template: string = '';
}

export type Properties = Readonly<Record<string, unknown>>;
export type DrawnLayoutClass = LayoutClass & (new (parent: HTMLElement, properties: Properties) => Layout);

export function createClass(text: string, overrides: LayoutOverrides = {}): DrawnLayoutClass {
  class OwnLayout extends TemplateLayout {
    static override readonly template = text;
    /**
     * Lets an override of build() still call the original, which the assignment below hides but
     * does not change.
     */
    static readonly superclass: Layout = TemplateLayout.prototype;
  }
  Object.assign(OwnLayout.prototype, overrides);
  return OwnLayout;
}

/** Only what is marked as raw is taken as markup. */
function fill(template: string, properties: Properties): string {
  // Conditions go first, so a value that looks like a condition stays text. They can't be nested,
  // as the first endif closes the block.
  return template
    .replace(
      /{% if properties\.(\w+) %}(.*?)(?:{% else %}(.*?))?{% endif %}/gs,
      (_, name: string, met: string, otherwise: string = '') => (properties[name] ? met : otherwise),
    )
    .replace(/{{ properties\.(\w+)(\|raw)? }}/g, (_, name: string, isRaw?: string) => {
      // Null and undefined become empty, while 0 is written as 0, although a condition takes it as
      // not met.
      const text = String((properties[name] as string | undefined) ?? '');
      return isRaw ? text : escapeMarkup(text);
    });
}
