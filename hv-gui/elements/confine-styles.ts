import { Guid } from '../utils/guid';

/** Keeps the style rules of a drawing to itself: neither the page nor another drawing inside this one is meant by them. */
export function confineStyles(root: SVGSVGElement): void {
  const styles = root.querySelectorAll('style');
  // An older phone would drop rules with a scope, and with them the drawing's colours. There a name of the root's own stands in for it.
  const name = 'CSSScopeRule' in window || !styles.length ? '' : `D${Guid.newGuid().toString('n')}`;
  if (name) root.classList.add(name);
  for (const style of styles) {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(style.textContent);
    confine(sheet, selector =>
      name ? `.${name} :is(${selector}), .${name}:is(${selector})` : `${selector}, :where(:scope):is(${selector})`,
    );
    // As the browser has read them, the rules can't end the block around them.
    const rules = [...sheet.cssRules].map(rule => rule.cssText).join('\n');
    style.textContent = name ? rules : `@scope to (:scope > svg[data-model]) {\n${rules}\n}`;
  }
  // They hold for whatever stands beside them.
  root.append(...styles);
}

/** By itself a rule with a scope reaches only what lies inside its root. */
function confine(group: CSSStyleSheet | CSSGroupingRule | CSSStyleRule, change: (selector: string) => string): void {
  // Older phones know no rules within a style rule.
  for (let index = (group.cssRules ?? []).length - 1; index >= 0; index--) {
    const rule = group.cssRules[index];
    if (rule instanceof CSSStyleRule) rule.selectorText = change(rule.selectorText);
    if (rule instanceof CSSStyleRule || rule instanceof CSSGroupingRule) confine(rule, change);
    // Names know no scope. A font would draw the app's own texts, too, and tell its host which letters those have.
    if (/^@(font-face|property|keyframes)/.test(rule.cssText)) group.deleteRule(index);
    // In a layer, movements give way to those of the app.
    if (rule instanceof CSSKeyframesRule) group.insertRule(`@layer { ${rule.cssText} }`, index);
  }
}
