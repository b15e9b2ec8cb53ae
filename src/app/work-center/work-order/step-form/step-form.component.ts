import { NgComponentOutlet } from '@angular/common';
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ToastService } from '../../../core/message/toast.service';
import type { ChosenHandler, TicketForm } from '../../../core/service-proxies/ticket/ticket.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { EntryFormDirective } from '../../../share/entry/entry-form.directive';
import { SheetComponent } from '../../../share/sheet/sheet.component';
import { peopleChooser } from '../common/hand-over/people-chooser';
import { editors } from './editors/editors';
import { actionButtons, TemplateStep } from './form-fields';
import { actionBar, demandOf } from './handlers';
import { getNextStep } from './next-step';
import { savedValues, ticketForm } from './saved-form';
import type { StepForm } from './step-form';

/** A page's content with the form of a step at its end, and the step's actions below. What stands in the element comes first. */
@Component({
  selector: 'step-form',
  imports: [EntryFormDirective, IonContent, NgComponentOutlet, SheetComponent],
  templateUrl: './step-form.component.html',
  styleUrls: ['./section.scss', './step-form.component.scss'],
})
export class StepFormComponent extends AppComponentBase {
  private readonly toast = inject(ToastService);
  private readonly choosePeople = peopleChooser();

  /** None when nothing is to be done. */
  readonly form = input<StepForm>();
  /** All steps of the template. */
  readonly steps = input.required<TemplateStep[]>();
  /** What was filled in at earlier steps, for the conditions of this one. */
  readonly earlier = input<Record<string, unknown>>({});
  readonly canHandover = input(false);
  /** Whether the step has been done since it was opened. Nothing can be done with what has been entered but read it. */
  readonly isDone = input(false);
  /** Whether the step can still be acted on, as far as anybody knows. */
  readonly isKnown = input(true);
  /** Whether what was pressed is still under way. */
  readonly busy = input(false);
  /** An action was pressed and everything it needs is there. */
  readonly filled = output<TicketForm>();
  readonly handOver = output();

  protected readonly editors = editors;
  protected readonly bar = computed(() => {
    const step = this.isDone() ? undefined : this.form()?.step;
    return actionBar(step ? actionButtons(step) : [], this.canHandover());
  });
  protected readonly isLocked = computed(() => !this.isKnown() || !this.form()?.isReady());
  protected readonly showsMore = signal(false);
  /** The action pressed on the sheet, which has to go before another page can come. */
  protected chosen?: string;

  protected closeMore(): void {
    this.showsMore.set(false);
    if (this.chosen) this.press(this.chosen);
    this.chosen = undefined;
  }

  /** Says so when what was pressed before is still under way. */
  protected isHeld(): boolean {
    if (this.busy()) this.toast.hint(this.l('Submitting'));
    return this.busy();
  }

  protected press(actionId: string): void {
    if (this.isHeld()) return;
    const form = this.form()!;
    // On some phones a press leaves the cursor in its field, and a number there as it was typed so far.
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.blur();
    if (!form.isReady()) return;
    const values = form.values();
    const next = getNextStep(form.step, { ...this.earlier(), ...values }, this.steps(), actionId);
    const { warning, handlers } = demandOf(next);
    if (warning) return void this.toast.warn(this.l(warning));
    const fields = form.entries.map(({ field }) => field);
    const send = (people?: ChosenHandler[]) => this.filled.emit(ticketForm(form.target(), savedValues(fields, values), next!, people));
    if (handlers) this.choosePeople(handlers, send);
    else send();
  }
}
