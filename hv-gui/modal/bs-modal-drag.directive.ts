import { Directive, ElementRef, inject } from '@angular/core';

/** Lets the user move a dialog off what it covers, by its header. It stays within the page. */
@Directive({ selector: '[bs-modal-drag]', host: { '(pointerdown)': 'start($event)', '(pointermove)': 'move($event)' } })
export class BsModalDragDirective {
  private readonly form = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** How far the dialog has been moved. */
  private x = 0;
  private y = 0;
  /** Where the pointer has taken hold of it, from its corner. */
  private grip = { x: 0, y: 0 };

  private get dialog() {
    return this.form.closest('dialog')!;
  }

  protected start(event: PointerEvent) {
    const target = event.target as Element;
    const header = target.closest('header');
    if (!header || target.closest('button')) return;
    // The field keeps the focus, and a phone its keyboard.
    event.preventDefault();
    header.setPointerCapture(event.pointerId);
    const { left, top } = this.dialog.getBoundingClientRect();
    this.grip = { x: event.clientX - left, y: event.clientY - top };
  }

  protected move(event: PointerEvent) {
    if (!(event.target as Element).hasPointerCapture(event.pointerId)) return;
    const { left, top, width, height } = this.dialog.getBoundingClientRect();
    this.x += hold(event.clientX - this.grip.x, innerWidth - width) - left;
    this.y += hold(event.clientY - this.grip.y, innerHeight - height) - top;
    this.dialog.style.translate = `${this.x}px ${this.y}px`;
  }
}

function hold(place: number, greatest: number) {
  return Math.max(0, Math.min(place, greatest));
}
