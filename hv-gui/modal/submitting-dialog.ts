import { Directive, ElementRef, inject, signal } from '@angular/core';
import { LOCALIZATION } from '../localization';
import { ModalRef } from './modal.service';

/** How long a dialog waits for what it must ask the host first, in milliseconds. */
export const longestLookup = 30000;

/**
 * A dialog that takes a new value. It hands each submission to `onClosed` and then stands in its submitting state, until the caller hides it
 * or shows an error in it. Closing it doesn't take a submission back.
 */
@Directive()
export abstract class SubmittingDialog<R> {
  onClosed?: (result: R) => void;
  /** What stands in it now, and what has last been submitted. */
  typed = '';
  submitted = '';

  protected readonly texts = inject(LOCALIZATION);
  protected readonly isSubmitting = signal(false);
  /** What is wrong with the typed text: it can't be submitted. */
  protected readonly validationErrorText = signal('');
  /** Why the last submission has failed. The same text can be submitted again. */
  protected readonly failureText = signal('');
  private readonly dialog = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;

  /** Says what is wrong with a typed text; empty when it can be written. */
  protected abstract findError(text: string): string;
  protected abstract submit(text: string): void;

  /** Ends the submission with a message. */
  showValidationErrorInfo(text: string) {
    this.isSubmitting.set(false);
    this.failureText.set(text);
    this.dialog.querySelector('input')?.focus();
  }

  protected validate(text: string) {
    this.typed = text;
    this.failureText.set('');
    this.validationErrorText.set(this.findError(text));
  }

  protected save(text: string) {
    if (this.isSubmitting()) return;
    this.isSubmitting.set(true);
    this.typed = this.submitted = text;
    this.failureText.set('');
    this.submit(text);
  }

  /** An Enter that is still held down from the last submission would send the next ones, too. */
  protected ignoreRepeated(event: Event) {
    if ((event as KeyboardEvent).repeat) event.preventDefault();
  }

  protected close() {
    this.dialog.close();
  }
}

/** Takes the dialog away once the text that was submitted in it is written. */
export function endSubmission(dialog: ModalRef<SubmittingDialog<never>>, text?: string): void {
  const { typed, submitted } = dialog.content;
  if (typed === text) dialog.hide();
  // The user has gone on typing, which mustn't be lost. What he has submitted since has its own end.
  else if (submitted === text) dialog.content.showValidationErrorInfo('');
}
