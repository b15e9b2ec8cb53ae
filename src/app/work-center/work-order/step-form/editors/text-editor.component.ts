/*
 * Edits single-line and multiline text, and moves the cursor to the end when a tap or a key brings
 * the user into the field. A tap in a field that already has the focus leaves the cursor where it
 * was put.
 */
import { Component } from '@angular/core';
import { TextAreaComponent } from '../../../../share/entry/text-area.component';
import { FieldEditor } from './field-editor';

@Component({
  selector: 'text-editor',
  imports: [TextAreaComponent],
  template: `
    <app-text-area
      [label]="field().name"
      [required]="!!field().isRequired"
      [placeholder]="l('WorkOrder.PleaseEnter')"
      [rows]="field().type === 'Multiline' ? 3 : 1"
      [errors]="entry().errors()"
      [value]="text()"
      (valueChange)="entry().value.set($event)"
      (focusin)="goToEnd($event.target)"
      (pointerdown)="isEntered = !isActive($event.target)"
      (click)="isEntered && goToEnd($event.target)"
    />
  `,
})
export class TextEditorComponent extends FieldEditor {
  /** Whether the tap under way brings the cursor here. It puts it where it was, after the focus and before its click. */
  protected isEntered = false;
  protected readonly isActive = (area: EventTarget | null) => area === document.activeElement;

  protected goToEnd(area: EventTarget | null): void {
    // Selected text is left alone, since moving the cursor would undo the selection.
    if (!(area instanceof HTMLTextAreaElement) || area.selectionStart !== area.selectionEnd) return;
    // Both ends are the same, so this places a cursor and selects nothing.
    area.setSelectionRange(area.value.length, area.value.length);
  }
}
