import { DOCUMENT, inject, Injectable, Pipe, PipeTransform, SecurityContext } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';

/** Where markup may lead. An address without a scheme would lead back into the app, which a tap on it would start afresh. */
const outward = /^\s*(https?:|mailto:|tel:|data:image\/)/i;

/** Markup from a server, without anything that could run: `<div [innerHTML]="content | safeHtml"></div>`. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'safeHtml' })
export class SafePipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly document = inject(DOCUMENT);

  transform(markup: string | null | undefined): string {
    const parsed = this.document.createElement('template');
    parsed.innerHTML = this.sanitizer.sanitize(SecurityContext.HTML, markup ?? '') ?? '';
    for (const name of ['href', 'src']) {
      for (const element of parsed.content.querySelectorAll(`[${name}]`)) {
        if (!outward.test(element.getAttribute(name)!)) element.removeAttribute(name);
      }
    }
    return parsed.innerHTML;
  }
}
