import { LoggerService } from '../../logger';

/** Nobody reads faster than this, and every frame that changes anything makes the browser walk the whole drawing. */
const interval = 100;

/**
 * A larger batch goes on in the next frame, so that a finger on the screen is answered in between. Much shorter turns would take longer
 * in all: the browser walks the drawing after each.
 */
const longestTurn = 40;

/** How long the first values of a new screen may take to come, one by one. Until then paints don't wait. */
const arrival = 1000;

/** The one place where a screen is drawn once it stands: elements say what has changed, and the latest of it is painted together. */
export class Painter {
  private readonly waiting = new Map<() => void, { isDisposed: boolean }>();
  private lastPaint = -interval;
  private arrivalEnd?: number;
  private isScheduled = false;

  constructor(private readonly logger: LoggerService) {}

  /** Runs `draw` with the next paint: once, however often it is asked for until then, and not for an owner that has ended. */
  paint(draw: () => void, owner: { isDisposed: boolean }): void {
    this.waiting.set(draw, owner);
    this.schedule();
  }

  /** Runs a step once all that waits now is painted, which takes a busy page a while. */
  whenPainted(step: () => void): void {
    const owner = { isDisposed: false };
    // What comes during a paint is its last part.
    this.paint(() => this.paint(step, owner), owner);
  }

  /** Paints all that waits at once, for a screen that is about to show. */
  flush(): void {
    this.run(Infinity);
  }

  private schedule(): void {
    if (this.isScheduled) return;
    this.isScheduled = true;
    const now = performance.now();
    this.arrivalEnd ??= now + arrival;
    const wait = now < this.arrivalEnd ? 0 : this.lastPaint + interval - now;
    // Not in a frame of its own: asking for one costs more than it brings, since the browser draws the change with its next one anyway.
    setTimeout(() => this.paintWaiting(), wait);
  }

  private paintWaiting(): void {
    this.run(longestTurn);
    if (this.waiting.size) requestAnimationFrame(() => this.paintWaiting());
    else {
      this.isScheduled = false;
      this.lastPaint = performance.now();
    }
  }

  private run(longest: number): void {
    const start = performance.now();
    for (const [draw, owner] of this.waiting) {
      this.waiting.delete(draw);
      if (owner.isDisposed) continue;
      try {
        draw();
      } catch (error) {
        this.logger.error('[GUI] An element could not be drawn.', error);
      }
      if (performance.now() - start > longest) return;
    }
  }
}
