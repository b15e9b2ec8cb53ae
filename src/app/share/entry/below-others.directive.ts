import { Directive, ElementRef, inject } from '@angular/core';

/**
 * For a page on which others open without a change of the address. The toolkit tells by the address what is covered, and would
 * leave this page's fields to screen readers and password managers. It shows the page again itself.
 */
@Directive({ host: { '(ionViewDidLeave)': "page.classList.add('ion-page-hidden')" } })
export class BelowOthersDirective {
  protected readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}
