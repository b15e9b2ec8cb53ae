import { Painter } from '../base/painter';

/** How long somebody may take to see what has changed, and to hold back his finger, in milliseconds. */
const reactionTime = 400;

/** Whether a variable is off to somebody who taps its switch. Whoever may have seen it on means to stop something. */
export class SeenState {
  private isOff?: boolean;
  /** When it has last changed on the screen. */
  private lastChange = -Infinity;
  /** How many changes a busy page has yet to paint. */
  private unpainted = 0;
  /** The tap that quick ones after it repeat. */
  private lastTap = { time: -Infinity, isOff: false };

  constructor(private readonly painter: Pick<Painter, 'whenPainted'>) {}

  /** Comes with each value, of which hardly any changes it. */
  note(isOff: boolean): void {
    if (isOff === this.isOff) return;
    // Before the first value there was nothing to answer to.
    if (this.isOff !== undefined) {
      this.unpainted++;
      this.painter.whenPainted(() => {
        this.unpainted--;
        this.lastChange = performance.now();
      });
    }
    this.isOff = isOff;
  }

  /** Comes with each tap and its time, as a busy page may hear of it much later. Gives nothing before the first value. */
  tap(time: number): boolean | undefined {
    if (this.isOff === undefined) return undefined;
    const isRepeated = time - this.lastTap.time < reactionTime;
    const isSteady = !this.unpainted && time - this.lastChange >= reactionTime;
    const isOff = isRepeated ? this.lastTap.isOff : this.isOff && isSteady;
    // A stop that is repeated remains a stop, however often. A start doesn't, or the machine couldn't soon be stopped.
    if (!isRepeated || !isOff) this.lastTap = { time, isOff };
    return isOff;
  }
}
