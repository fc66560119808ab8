export const STYLE_TAG = /<\/?style[^>]*>/gi;

/**
 * Rules of the organisation for a part of the screen: they reach what stands in it, and by `.element` the part itself.
 * As they stand, `a { color: red }` in an article would redden the whole app, for as long as the article's page is kept.
 * `root` is a class that only this part has; `InlineStyleComponentBase` gives one to what it styles.
 */
export function confineCss(css: string | null | undefined, root = '.element'): string {
  if (!css?.trim()) return '';
  const text = css.replace(STYLE_TAG, '');
  // Phones from before 2024 can't hold rules back. There an article's look counts for more.
  const confined = 'CSSScopeRule' in window ? confine(text, root) : text;
  // "</style>" in a text of the rules must not end the style element.
  return confined.replace(/<(?=\/?style)/gi, '\\3c ');
}

function confine(css: string, root: string): string {
  const sheet = new CSSStyleSheet();
  // Read by the browser, a bracket too many ends nothing but its own rule.
  sheet.replaceSync(css.replace(/\.element(?![\w-])/g, ':scope'));
  const names: string[] = [];
  const rules = readRules(sheet.cssRules, names);
  // Fonts and animations go by names that all of the app shares. Those in a layer give way to its own.
  // Without the root's name, iPhones let `:not(.element)` out into the whole app.
  return `@layer texts { ${names.join('\n')} } @scope (${root}) { ${rules} }`;
}

/** All else that a style sheet can say goes for the whole page, such as what kind of value a variable holds. */
function readRules(rules: CSSRuleList, names: string[]): string {
  return Array.from(rules, (rule) => {
    if (rule instanceof CSSStyleRule) return rule.cssText;
    if (rule instanceof CSSKeyframesRule || rule instanceof CSSFontFaceRule) names.push(rule.cssText);
    if (!(rule instanceof CSSGroupingRule)) return '';
    const rules = readRules(rule.cssRules, names);
    while (rule.cssRules.length) rule.deleteRule(0);
    // Only now is its last bracket surely its own: the condition may hold others.
    return rule.cssText.replace(/\}$/, () => `${rules} }`);
  }).join('\n');
}
