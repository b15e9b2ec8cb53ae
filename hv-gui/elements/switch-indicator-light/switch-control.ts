import { followPress, isFinger, Press } from '../shared/follow-press';
import { OperationGuard } from '../shared/operation-guard';
import { SwitchOperator, SwitchWrite } from './switch-operators';

/** How long a press-and-hold switch is held before it writes its 1. */
const holdTime = 1000;

/** What a press on a switch does, up to its release. */
export class SwitchControl {
  /** The user has passed the dialogs of a press-and-hold switch: the next press holds. */
  private isVerified = false;
  private holdTimer?: ReturnType<typeof setTimeout>;
  /** The 1 of a press-and-hold, unless it has surely never left: a 0 must follow. */
  private held?: SwitchWrite;
  /** Set while the switch is pressed. */
  private forgetPress?: () => void;

  constructor(
    readonly operator: SwitchOperator,
    /** Writes 1 while it is held, and 0 on the release. */
    private readonly isPressAndHold: boolean,
    private readonly guard: OperationGuard,
    private readonly showPressed: (isPressed: boolean) => void,
  ) {}

  /** A mouse acts as it comes down. A finger may be about to move the page, and acts as it lifts. */
  press(press: Press): void {
    if (this.forgetPress) return;
    // A switch does what it said as the finger came down.
    const value = this.operator.noteTap(press.timeStamp);
    const canAct = !this.guard.refusal && this.operator.canExecute();
    const holds = !this.guard.refusal && this.isPressAndHold && (this.isVerified || !this.guard.asks);
    const end = (isTap: boolean) => {
      this.release();
      if (!isTap) return;
      // Whoever only taps a press-and-hold that can't act hears why, too.
      if (holds && !canAct) this.checkValue();
      else if (!holds && isFinger(press)) this.act(value);
    };
    this.forgetPress = followPress(press, end, this.isPressAndHold ? () => !!this.held : undefined);
    if (!this.forgetPress) return;
    this.showPressed(canAct);
    if (holds) this.hold();
    else if (!isFinger(press)) this.act(value);
  }

  dispose(): void {
    this.forgetPress?.();
    this.endHold();
  }

  /** Ends a hold as soon as the element may no longer be operated, and says why. Only a new press begins another. */
  endRefusedHold(): void {
    if (this.holdTimer === undefined || !this.guard.refusal) return;
    this.endHold();
    this.guard.check();
  }

  /** A first value that has come since the press is the one that the user answers to. */
  private act(value = this.operator.noteTap()): void {
    if (!this.guard.check() || !this.checkValue()) return;
    this.guard.pass(() => {
      if (this.isPressAndHold) this.isVerified = true;
      // Its variable may have failed while the user was being asked.
      else if (this.checkValue(value)) this.report(this.operator.execute(value));
    });
  }

  /** Whether the switch can work with what is known of its variable. Tells the user when it can't. */
  private checkValue(newValue?: number): boolean {
    const canExecute = this.operator.canExecute(newValue);
    if (!canExecute) this.guard.tellUnmet();
    return canExecute;
  }

  private release(): void {
    this.forgetPress = undefined;
    this.endHold();
    this.showPressed(false);
  }

  private hold(): void {
    this.holdTimer = setTimeout(() => {
      if (!this.operator.canExecute()) {
        this.forgetPress?.();
        this.release();
        this.guard.tellUnmet();
        return;
      }
      const write = this.operator.writeValue(1);
      this.held = write;
      write?.outcome.subscribe(outcome => {
        if (outcome === 'unsent' && this.held === write) this.held = undefined;
      });
      this.report(write);
    }, holdTime);
  }

  private endHold(): void {
    clearTimeout(this.holdTimer);
    this.holdTimer = undefined;
    this.isVerified = false;
    if (!this.held) return;
    this.held = undefined;
    this.report(this.operator.writeValue(0, true));
  }

  private report(write?: SwitchWrite): void {
    if (write) this.guard.report(write.outcome, write.change);
    // No tap goes by without a word.
    else this.guard.tellUnmet();
  }
}
