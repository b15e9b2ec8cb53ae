import { Component, inject, input, linkedSignal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ToastService } from '../../../../core/message/toast.service';
import { AssignRepairWorkOrderDto, NameValueDto, RepairServiceProxy } from '../../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { failureText } from '../../../../share/calls/failure-text';
import { EntryFormDirective } from '../../../../share/entry/entry-form.directive';
import { PickFieldComponent } from '../../../../share/entry/pick-field.component';
import { TextAreaComponent } from '../../../../share/entry/text-area.component';
import { TextFieldComponent } from '../../../../share/entry/text-field.component';
import { choiceAsker } from '../../../shared/choice-asker';
import { entryFor } from '../../../shared/entry-for';
import { FormHeaderComponent } from '../../../shared/form-header.component';
import { unseenOpener } from '../../../shared/open-unseen';
import { isPhoneNumber } from '../../../shared/phone-number';
import { RepairState } from '../../../shared/repair-state';
import { stateChanger } from '../../../shared/state-changes';
import { repairerPicked } from '../assigner-picker/repairer-picked';

/** Makes a repair the work order of one repairer. */
@Component({
  selector: 'repair-assign-workorder',
  templateUrl: './repair-assign-workorder.page.html',
  imports: [EntryFormDirective, FormHeaderComponent, IonContent, PickFieldComponent, TextAreaComponent, TextFieldComponent],
})
export class RepairAssignWorkOrderPage extends AppComponentBase {
  private readonly repairs = inject(RepairServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly openUnseen = unseenOpener();
  private readonly ask = choiceAsker();
  private readonly changing = stateChanger('repair');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly repairId = input<string>();
  // What the form begins with.
  readonly faultDescription = input<string>();
  readonly contactName = input<string>();
  readonly contactPhoneNumber = input<string>();

  protected readonly assignedUser = entryFor(this.repairId, new NameValueDto());
  protected readonly description = linkedSignal(this.faultDescription);
  protected readonly customerName = linkedSignal(this.contactName);
  protected readonly customerConcat = linkedSignal(this.contactPhoneNumber);

  protected gotoPickuser(): void {
    this.ask<NameValueDto>(repairerPicked, user => this.assignedUser.set(user));
    this.openUnseen('/main/work-center/repair/repair-detail/assign-picker');
  }

  protected save(): void {
    const { name: executorName, value } = this.assignedUser();
    const repairId = this.repairId();
    if (!repairId) return this.showToast(this.l('WorkOrder.IdCanNotBeNull'));
    if (!executorName) return this.showToast(this.l('WorkOrder.RepairPersonCannotBeNull'));
    if (!isPhoneNumber(this.customerConcat())) return this.showToast(this.l('WorkOrder.InvalidPhoneFomart'));
    const assignWorkOrder = new AssignRepairWorkOrderDto({
      assignOrderId: repairId,
      description: this.description(),
      executorId: Number(value),
      executorName,
      customerName: this.customerName(),
      customerConcat: this.customerConcat(),
    });
    this.header().submit(
      this.changing(repairId, RepairState.Dispatched, this.repairs.assignWorkOrder(assignWorkOrder)),
      () => {
        this.showToast(this.l('WorkOrder.DispatchWorkOrderSuccess'));
      },
      failure => this.showToast(`${this.l('WorkOrder.DispatchWorkOrderFail')}\r\n${failureText(failure)}`),
    );
  }

  private showToast(message: string): void {
    void this.toast.plain(message);
  }
}
