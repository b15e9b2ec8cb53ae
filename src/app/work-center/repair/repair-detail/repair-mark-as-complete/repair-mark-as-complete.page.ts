import { Component, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ToastService } from '../../../../core/message/toast.service';
import { GetMarkAsCompletedDto, RepairServiceProxy } from '../../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { failureText } from '../../../../share/calls/failure-text';
import { TextAreaComponent } from '../../../../share/entry/text-area.component';
import { entryFor } from '../../../shared/entry-for';
import { FormHeaderComponent } from '../../../shared/form-header.component';
import { RepairState } from '../../../shared/repair-state';
import { stateChanger } from '../../../shared/state-changes';

/** Closes a repair that needs no work order. */
@Component({
  selector: 'repair-mark-as-complete',
  imports: [FormHeaderComponent, IonContent, TextAreaComponent],
  template: `
    <form-header #header fallback="/main/work-center" [isLate]="true" [title]="l('Repair.MarkAsFinished')" (send)="save()" />
    <ion-content class="fields">
      <app-text-area
        [inert]="header.isBusy()"
        [limit]="120"
        [label]="l('Repair.Remark')"
        [value]="memo() ?? ''"
        (valueChange)="memo.set($event)"
      />
    </ion-content>
  `,
})
export class RepairMarkAsCompletePage extends AppComponentBase {
  private readonly repairs = inject(RepairServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly changing = stateChanger('repair');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly repairId = input<string>();
  /** Undefined until something is typed. */
  protected readonly memo = entryFor<string | undefined>(this.repairId, undefined);

  protected save(): void {
    const repairId = this.repairId();
    if (!repairId) return void this.toast.info(this.l('Repair.RepariIdCannotBeNull'));
    this.header().submit(
      this.changing(
        repairId,
        RepairState.Completed,
        this.repairs.markAsCompleted(new GetMarkAsCompletedDto({ memo: this.memo(), repairId })),
      ),
      () => {
        void this.toast.info(this.l('Repair.MarkFinishedComplete'));
      },
      failure => this.toast.info(`${this.l('Repair.MarkFinishedFail')}\r\n${failureText(failure)}`),
    );
  }
}
