/** Nobody answers faster to what a screen has just begun to show, in milliseconds. */
const reactionTime = 400;

/** Whether a variable is off, as somebody has seen it who taps. */
export class SeenState {
  private isOff?: boolean;
  /** When it has last changed, as often as anybody can follow. */
  private readonly changes: number[] = [];

  /** Comes with each value, of which hardly any changes it. */
  note(isOff: boolean): void {
    if (isOff === this.isOff) return;
    // Before the first one there was nothing to answer to.
    if (this.isOff !== undefined && this.changes.push(performance.now()) > 100) this.changes.splice(0, 50);
    this.isOff = isOff;
  }

  /** For a tap at that time, of which a busy page may hear much later. Nothing before the first value. */
  get(time: number): boolean | undefined {
    const lastSeen = time - reactionTime;
    const unseen = this.changes.filter(time => time > lastSeen);
    return unseen.length % 2 ? !this.isOff : this.isOff;
  }
}
