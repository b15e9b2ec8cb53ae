import { Directive, ElementRef, inject } from '@angular/core';

/** Lets the user move a dialog off what it covers, by its header. It stays within the page. */
@Directive({ selector: '[bs-modal-drag]', host: { '(pointerdown)': 'start($event)', '(pointermove)': 'move($event)' } })
export class BsModalDragDirective {
  private readonly form = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private x = 0;
  private y = 0;

  protected start(event: PointerEvent) {
    const target = event.target as Element;
    const header = target.closest('header');
    if (!header || target.closest('button')) return;
    // The field keeps the focus, and a phone its keyboard.
    event.preventDefault();
    header.setPointerCapture(event.pointerId);
  }

  protected move(event: PointerEvent) {
    if (!(event.target as Element).hasPointerCapture(event.pointerId)) return;
    const dialog = this.form.closest('dialog')!;
    const { left, top, right, bottom } = dialog.getBoundingClientRect();
    this.x += Math.min(Math.max(event.movementX, -left), innerWidth - right);
    this.y += Math.min(Math.max(event.movementY, -top), innerHeight - bottom);
    dialog.style.translate = `${this.x}px ${this.y}px`;
  }
}
