import { followPress } from '../shared/follow-press';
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

  press(event: MouseEvent | TouchEvent): void {
    // What can't be cancelled is a finger that stops a page still gliding: it means the page, not the switch that has come under it.
    if (!event.cancelable || (event instanceof MouseEvent && event.button !== 0)) return;
    const isAllowed = this.guard.check();
    if (isAllowed && !this.operator.canExecute()) return;
    // A touch would go on as a click, into the dialog that has opened under the finger.
    event.preventDefault();
    if (!isAllowed || this.forgetPress) return;

    this.forgetPress = followPress(event, () => this.release());
    this.showPressed(true);
    if (!this.isPressAndHold) this.guard.pass(() => this.report(this.operator.execute()));
    else if (this.isVerified || !this.guard.asks) this.hold();
    else this.guard.pass(() => (this.isVerified = true));
  }

  dispose(): void {
    this.forgetPress?.();
    this.endHold();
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
