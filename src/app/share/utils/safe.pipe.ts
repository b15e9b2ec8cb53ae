import { DOCUMENT, inject, Injectable, Pipe, PipeTransform, SecurityContext } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';

/** Where markup may lead. An address without a scheme would lead back into the app, which a tap on it would start afresh. */
const outward = /^\s*(https?:|mailto:|tel:|data:image\/)/i;

/** What an author may set: how text looks and how much room it has, but nothing that lifts it out of its place or loads anything. */
const harmless = [
  'text-align',
  'vertical-align',
  'color',
  'background-color',
  'font-family',
  'font-size',
  'font-style',
  'font-weight',
  'text-decoration-line',
  'text-decoration-style',
  'text-decoration-color',
  'width',
  'height',
  ...['top', 'right', 'bottom', 'left'].flatMap(side => [
    `padding-${side}`,
    ...['width', 'style', 'color'].map(part => `border-${side}-${part}`),
  ]),
];
/** A colour may be written as a function; `url()` and `var()` are functions, too. */
const plainValue = /^(rgba?\()?[^(]+$/;

/** An attribute that means nothing to browsers. The sanitiser drops every `style`, but lets this one through. */
const carrier = 'axis';

/** Markup from a server, without anything that could run: `<div [innerHTML]="content | safeHtml"></div>`. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'safeHtml' })
export class SafePipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly document = inject(DOCUMENT);

  transform(markup: string | null | undefined): SafeHtml {
    return this.sanitizer.bypassSecurityTrustHtml(this.clean(markup));
  }

  /** For those who put it into the page themselves. */
  clean(markup: string | null | undefined): string {
    const given = this.parse(markup);
    for (const element of given.content.querySelectorAll('[style]')) {
      element.setAttribute(carrier, element.getAttribute('style')!);
      element.removeAttribute('style');
    }
    const parsed = this.parse(this.sanitizer.sanitize(SecurityContext.HTML, given.innerHTML));
    for (const element of parsed.content.querySelectorAll<HTMLElement>(`[${carrier}]`)) restoreStyle(element);
    // The app's own classes could lay it over the page.
    for (const element of parsed.content.querySelectorAll('[class]')) element.removeAttribute('class');
    for (const name of ['href', 'src']) {
      for (const element of parsed.content.querySelectorAll(`[${name}]`)) {
        if (!outward.test(element.getAttribute(name)!)) element.removeAttribute(name);
      }
    }
    return parsed.innerHTML;
  }

  /** What lies in a template neither runs nor loads. */
  private parse(markup: string | null | undefined): HTMLTemplateElement {
    const parsed = this.document.createElement('template');
    parsed.innerHTML = markup ?? '';
    return parsed;
  }
}

function restoreStyle(element: HTMLElement): void {
  const { style } = element;
  style.cssText = element.getAttribute(carrier)!;
  const kept = harmless.map(name => [name, style.getPropertyValue(name)]).filter(([, value]) => plainValue.test(value));
  for (const name of [carrier, 'style']) element.removeAttribute(name);
  for (const [name, value] of kept) style.setProperty(name, value);
}
