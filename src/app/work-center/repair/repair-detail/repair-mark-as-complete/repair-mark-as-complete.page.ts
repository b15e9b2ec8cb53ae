/*
 * Takes an optional remark and marks the repair named by repairId as completed. The form header
 * drives the sending: its send event calls save, which builds the order and hands it back to the
 * header's submit with the texts for success and failure. While the header is busy, the remark is
 * inert.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { form, FormField } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular/ion-content';
import { GetMarkAsCompletedDto, RepairServiceProxy } from '../../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { TextAreaComponent } from '../../../../share/entry/text-area.component';
import { FormHeaderComponent } from '../../../shared/form-header.component';
import { entryFor, filledIn, tellUnless } from '../../../shared/forms';
import { RepairState } from '../../../shared/repair-state';
import { stateChanger } from '../../../shared/state-changes';

/** Closes a repair that needs no work order. */
@Component({
  selector: 'repair-mark-as-complete',
  imports: [FormField, FormHeaderComponent, IonContent, TextAreaComponent],
  template: `
    <form-header
      #header
      isRepeatable
      toast="info"
      fallback="/main/work-center"
      [isLate]="true"
      [form]="form()"
      [draft]="entry.draft()"
      [title]="l('Repair.MarkAsFinished')"
      [about]="code()"
      (send)="save()"
    />
    <ion-content class="fields">
      <app-text-area [inert]="header.isBusy()" [limit]="120" [label]="l('Repair.Remark')" [formField]="form.memo" />
    </ion-content>
  `,
})
export class RepairMarkAsCompletePage extends AppComponentBase {
  private readonly repairs = inject(RepairServiceProxy);
  private readonly changing = stateChanger('repair');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly repairId = input<string>();
  /** What people call it by. */
  readonly code = input<string>();

  /**
   * Gets the signal itself and not its value, because Angular sets inputs only after the fields
   * have been initialised; calling it here would give undefined.
   */
  protected readonly entry = entryFor('done', this.repairId, () => ({ memo: null as string | null }));
  /**
   * The one rule concerns the id, which comes from outside, and not the remark, so an empty memo
   * doesn't hold up the form.
   */
  protected readonly form = form(this.entry, path => {
    tellUnless(path, () => this.repairId(), 'Repair.RepariIdCannotBeNull');
  });

  protected save(): void {
    // Read once, so that the order and the change of state name the same repair.
    const repairId = this.repairId();
    const order = this.repairs.markAsCompleted(new GetMarkAsCompletedDto({ repairId, ...filledIn(this.entry()) }));
    this.header().submit(this.changing(repairId, RepairState.Completed, order), 'Repair.MarkFinishedComplete', 'Repair.MarkFinishedFail');
  }
}
