import { Directive, ElementRef, inject, signal } from '@angular/core';

/** From the middle of the button to its edge, in pixels. */
const radius = 28;
/** How far a finger may stray during a tap. */
const slop = 10;

/**
 * Lets a round floating button of 56 px be dragged out of the way of what lies beneath it. Its page places it by style within a
 * positioned area, which it never leaves, not even when the phone is turned. A tap stays a tap.
 */
@Directive({
  selector: '[absolute-drag]',
  host: {
    '[style.top]': 'top()',
    '[style.left]': 'left()',
    '(pointerdown)': 'begin($event)',
    '(pointermove)': 'handlePan($event)',
  },
})
export class AbsoluteDragDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private start?: PointerEvent;
  private isDragged = false;

  protected readonly top = signal<string | undefined>(undefined);
  protected readonly left = signal<string | undefined>(undefined);

  constructor() {
    // Before the page's own listeners: where a mouse lets go of the button, the browser sees a click. One by key has no `detail`.
    this.element.addEventListener('click', event => this.isDragged && event.detail && event.stopImmediatePropagation(), true);
    // Thrown aside, the button would go on gliding for the browser, which takes the next tap for a way to stop it. A finger that
    // strays during a tap must not be stopped: there would be no click.
    this.element.addEventListener('touchmove', event => this.isDragged && event.preventDefault(), { passive: false });
  }

  protected begin(event: PointerEvent): void {
    this.start = event;
    this.isDragged = false;
    // A quick mouse would otherwise leave the button behind.
    this.element.setPointerCapture(event.pointerId);
  }

  protected handlePan(event: PointerEvent): void {
    if (!event.buttons || event.pointerId !== this.start?.pointerId) return;
    const { clientX, clientY } = this.start;
    if (!this.isDragged && Math.hypot(event.clientX - clientX, event.clientY - clientY) < slop) return;
    this.isDragged = true;
    const area = this.element.offsetParent!.getBoundingClientRect();
    this.top.set(within(event.clientY - area.top - radius));
    this.left.set(within(event.clientX - area.left - radius));
  }
}

function within(offset: number): string {
  return `clamp(0px, ${offset}px, 100% - ${2 * radius}px)`;
}
