import { Guid } from '../utils/guid';

/** Keeps the style rules of a drawing to itself: neither the page nor another drawing inside this one is meant by them. */
export function confineStyles(root: SVGSVGElement): void {
  const styles = root.querySelectorAll('style');
  if (!styles.length) return;
  const name = `D${Guid.newGuid().toString('n')}`;
  // By itself a rule with a scope reaches only what lies inside its root.
  const inScope = (selector: string) => `${selector}, :where(:scope):is(${selector})`;
  // An older phone would drop rules with a scope, and with them the drawing's colours. There a name of the root's own stands in for it.
  const knowsScopes = 'CSSScopeRule' in window;
  const inRoot = (selector: string) => `.${name} :is(${selector}), .${name}:is(${selector})`;
  if (!knowsScopes) root.classList.add(name);
  // To Android's web view, what "use" draws is a tree of its own, which neither reaches.
  const inUse = (selector: string) => `:host(.${name}) :is(${selector})`;
  root.querySelectorAll('use').forEach(use => use.classList.add(name));
  for (const style of styles) {
    const text = style.textContent;
    const own = knowsScopes ? `@scope to (:scope > svg[data-model]) {\n${confine(text, inScope)}\n}` : confine(text, inRoot);
    style.textContent = `${own}\n${confine(text, inUse)}`;
  }
  // They hold for whatever stands beside them.
  root.append(...styles);
}

/** As the browser has read them, the rules can't end the block around them. */
function confine(text: string, change: (selector: string) => string): string {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(text);
  confineRules(sheet, change);
  return [...sheet.cssRules].map(rule => rule.cssText).join('\n');
}

function confineRules(group: CSSStyleSheet | CSSGroupingRule | CSSStyleRule, change: (selector: string) => string): void {
  // Older phones know no rules within a style rule.
  for (let index = (group.cssRules ?? []).length - 1; index >= 0; index--) {
    const rule = group.cssRules[index];
    if (rule instanceof CSSStyleRule) rule.selectorText = change(rule.selectorText);
    if (rule instanceof CSSStyleRule || rule instanceof CSSGroupingRule) confineRules(rule, change);
    // Names know no scope. A font would draw the app's own texts, too, and tell its host which letters those have.
    if (/^@(font-face|property|keyframes)/.test(rule.cssText)) group.deleteRule(index);
    // In a layer, movements give way to those of the app.
    if (rule instanceof CSSKeyframesRule) group.insertRule(`@layer { ${rule.cssText} }`, index);
  }
}
