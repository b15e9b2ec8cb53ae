/** Keeps the style rules of a drawing to itself: neither the page nor another drawing inside this one is meant by them. */
export function confineStyles(root: SVGSVGElement): void {
  // An older phone would drop such rules, and with them the drawing's colours.
  if (!('CSSScopeRule' in window)) return;
  const styles = root.querySelectorAll('style');
  for (const style of styles) {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(style.textContent);
    includeRoot(sheet.cssRules);
    // As the browser has read them, the rules can't end the block around them.
    const rules = [...sheet.cssRules].map(rule => rule.cssText);
    style.textContent = `@scope to (:scope > svg[data-model]) {\n${rules.join('\n')}\n}`;
  }
  // They hold for whatever stands beside them.
  root.append(...styles);
}

/** By itself a rule with a scope reaches only what lies inside its root. */
function includeRoot(rules: CSSRuleList): void {
  for (const rule of rules) {
    if (rule instanceof CSSStyleRule) rule.selectorText += `, :where(:scope):is(${rule.selectorText})`;
    else if (rule instanceof CSSGroupingRule) includeRoot(rule.cssRules);
  }
}
