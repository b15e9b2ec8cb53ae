/*
 * Lets the user fill in a work order for a repair and send it. The inputs supply the first values
 * of the entry, the rules of the form check it, and the repairer comes from a page of its own by
 * way of an event. Saving splits the entry into repairer and customer, builds the request from
 * them and hands it to the header together with the state that the repair will have.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { form, FormField, required } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular/ion-content';
import { AssignRepairWorkOrderDto, NameValueDto, RepairServiceProxy } from '../../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { EntryFormDirective } from '../../../../share/entry/entry-form.directive';
import { PickFieldComponent } from '../../../../share/entry/pick-field.component';
import { TextAreaComponent } from '../../../../share/entry/text-area.component';
import { TextFieldComponent } from '../../../../share/entry/text-field.component';
import { choiceAsker } from '../../../shared/choice-asker';
import { FormHeaderComponent } from '../../../shared/form-header.component';
import { entryFor, filledIn, tellUnless } from '../../../shared/forms';
import { unseenOpener } from '../../../shared/open-unseen';
import { isPhoneNumber } from '../../../shared/phone-number';
import { RepairState } from '../../../shared/repair-state';
import { stateChanger } from '../../../shared/state-changes';
import { repairerPicked } from '../assigner-picker/repairer-picked';

/** Makes a repair the work order of one repairer. */
@Component({
  selector: 'repair-assign-workorder',
  templateUrl: './repair-assign-workorder.page.html',
  imports: [EntryFormDirective, FormField, FormHeaderComponent, IonContent, PickFieldComponent, TextAreaComponent, TextFieldComponent],
})
export class RepairAssignWorkOrderPage extends AppComponentBase {
  private readonly repairs = inject(RepairServiceProxy);
  private readonly openUnseen = unseenOpener();
  private readonly ask = choiceAsker();
  private readonly changing = stateChanger('repair');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly repairId = input<string>();
  /** What people call it by. */
  readonly code = input<string>();
  // What the form begins with.
  readonly faultDescription = input<string>();
  readonly contactName = input<string>();
  readonly contactPhoneNumber = input<string>();

  /**
   * The inputs are bound only after the fields of the class have been set up, so their values are
   * read in a function. An input without a value becomes null and not undefined, for which a
   * signal form would have no field.
   */
  protected readonly entry = entryFor('dispatch', this.repairId, () => ({
    assignedUser: null as NameValueDto | null,
    customerName: this.contactName() ?? null,
    customerConcat: this.contactPhoneNumber() ?? null,
    description: this.faultDescription() ?? null,
  }));
  /**
   * customerConcat holds the phone number: it is filled from contactPhoneNumber and must pass
   * isPhoneNumber. The three conditions with a message are set on the whole form and not on a
   * single field, since the repair's id isn't part of the entry at all.
   */
  protected readonly form = form(this.entry, path => {
    required(path.customerConcat);
    tellUnless(path, () => this.repairId(), 'WorkOrder.IdCanNotBeNull');
    tellUnless(path, ({ assignedUser }) => assignedUser?.name, 'WorkOrder.RepairPersonCannotBeNull');
    tellUnless(path, ({ customerConcat }) => isPhoneNumber(customerConcat), 'WorkOrder.InvalidPhoneFomart');
  });
  /**
   * The field's own writable signal: setting it changes the entry too, and the rules are judged
   * anew.
   */
  protected readonly assignedUser = this.form.assignedUser().value;

  protected gotoPickuser(): void {
    // The picker triggers repairerPicked with the user that was chosen. The listener is set up
    // before that page is opened, and writes the choice into the form.
    this.ask<NameValueDto>(repairerPicked, user => this.assignedUser.set(user));
    this.openUnseen('/main/work-center/repair/repair-detail/assign-picker');
  }

  protected save(): void {
    const repairId = this.repairId();
    // What remains in customer is customerName, customerConcat and description. The repairer goes
    // separately, because the request wants him as two values: { name: 'A', value: '17' } becomes
    // executorId 17 and executorName 'A'.
    const { assignedUser, ...customer } = this.entry();
    const order = this.repairs.assignWorkOrder(
      new AssignRepairWorkOrderDto({
        assignOrderId: repairId,
        executorId: Number(assignedUser?.value),
        executorName: assignedUser?.name,
        ...filledIn(customer),
      }),
    );
    // The repair's id and its new state go along with the call, so that the change can be told
    // under 'repair', the word that the repair lists follow.
    this.header().submit(
      this.changing(repairId, RepairState.Dispatched, order),
      'WorkOrder.DispatchWorkOrderSuccess',
      'WorkOrder.DispatchWorkOrderFail',
    );
  }
}
