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
    confine(sheet.cssRules, selector =>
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
function confine(rules: CSSRuleList, change: (selector: string) => string): void {
  for (const rule of rules) {
    if (rule instanceof CSSStyleRule) rule.selectorText = change(rule.selectorText);
    else if (rule instanceof CSSGroupingRule) confine(rule.cssRules, change);
  }
}
