import { afterNextRender, ApplicationRef, booleanAttribute, Directive, ElementRef, inject, input, output } from '@angular/core';
import { isSpelling } from '../utils/is-spelling';

/** A form on a phone: the Enter key goes on to the next field that is still empty, and from the last one to the button that sends. */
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
    return [...this.form.querySelectorAll<HTMLInputElement>('[appControl]')].filter(isTyped);
  }

  protected goOn(event: Event): void {
    const { target } = event;
    // In a longer text, Enter begins a new line.
    if (!(target instanceof HTMLInputElement) || isSpelling(event as KeyboardEvent)) return;
    event.preventDefault();
    // The button may not know yet of what was typed or filled in just now.
    this.app.tick();
    const button = this.form.querySelector<HTMLButtonElement>('[type=submit]');
    const controls = [...this.form.querySelectorAll<HTMLInputElement>('[appControl]:enabled')];
    const later = controls.slice(controls.indexOf(target) + 1);
    // Nothing is missing before this field once the form can be sent.
    const next = (button?.disabled ? [...later, ...controls] : later).find(control => !isTyped(control) || !control.value);
    // What isn't typed, such as a date or a choice, mustn't be passed over.
    const empty = next && isTyped(next) ? next : undefined;
    empty?.focus();
    if (this.sendsAnyway()) this.form.requestSubmit();
    else if (!next && button && !button.disabled) button.click();
    // Something else is left to do, such as a box to tick or an error to mend: the keyboard gives way to it.
    else if (!empty) target.blur();
  }
}

function isTyped(control: Element): boolean {
  return control.matches(':is(input, textarea):read-write');
}
