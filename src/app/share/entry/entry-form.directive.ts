import { afterNextRender, ApplicationRef, booleanAttribute, Directive, ElementRef, inject, input, output } from '@angular/core';

/** A form on a phone: the Enter key goes on to the next field that is still empty, and from the last one sends the form. */
@Directive({
  selector: 'form[appEntry]',
  host: { novalidate: '', '(keydown.enter)': 'goOn($event)', '(submit)': '$event.preventDefault(); send.emit()' },
})
export class EntryFormDirective {
  /** Enter sends the form as it is, also when something is missing. */
  readonly sendsAnyway = input(false, { transform: booleanAttribute });
  /** For pages that are opened to type: the cursor waits in the first field. */
  readonly beginsTyping = input(false, { transform: booleanAttribute });
  readonly send = output();

  private readonly app = inject(ApplicationRef);
  private readonly form = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;

  constructor() {
    afterNextRender(() => this.beginsTyping() && this.fields[0]?.focus());
  }

  private get fields(): HTMLInputElement[] {
    return [...this.form.querySelectorAll<HTMLInputElement>('input:not([type=checkbox], [hidden])')];
  }

  protected goOn(event: Event): void {
    // Enter also picks the word that an input method offers.
    if (!(event.target instanceof HTMLInputElement) || (event as KeyboardEvent).isComposing) return;
    event.preventDefault();
    // The button may not know yet of what was typed or filled in just now.
    this.app.tick();
    const empty = this.fields.find(field => !field.value);
    empty?.focus();
    if (this.sendsAnyway()) this.form.requestSubmit();
    // A press does nothing while the button is disabled.
    else if (!empty) this.form.querySelector<HTMLButtonElement>('[type=submit]')?.click();
  }
}
