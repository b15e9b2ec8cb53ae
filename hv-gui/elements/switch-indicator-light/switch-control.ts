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
    const canAct = !this.guard.refusal && this.operator.canExecute();
    const holds = canAct && this.isPressAndHold && (this.isVerified || !this.guard.asks);
    const end = (isTap: boolean) => {
      this.release();
      if (isTap && !holds && isFinger(press)) this.act();
    };
    this.forgetPress = followPress(press, end, this.isPressAndHold ? () => !!this.held : undefined);
    if (!this.forgetPress) return;
    this.showPressed(canAct);
    if (holds) this.hold();
    else if (!isFinger(press)) this.act();
  }

  dispose(): void {
    this.forgetPress?.();
    this.endHold();
  }

  private act(): void {
    if (!this.guard.check() || !this.operator.canExecute()) return;
    this.guard.pass(() => {
      if (this.isPressAndHold) this.isVerified = true;
      else if (this.operator.canExecute()) this.report(this.operator.execute());
      // Its variable has failed while the user was being asked.
      else this.guard.tellUnmet();
    });
  }

  private release(): void {
    this.forgetPress = undefined;
    this.endHold();
    this.showPressed(false);
  }

  private hold(): void {
    this.holdTimer = setTimeout(() => {
      if (!this.guard.check()) return;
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
    this.isVerified = false;
    if (!this.held) return;
    this.held = undefined;
    this.report(this.operator.writeValue(0, true));
  }

  private report(write?: SwitchWrite): void {
    if (write) this.guard.report(write.outcome, write.change);
  }
}
