/*
 * Collects a fault type, a description and a result, and completes the work order named by
 * workOrderId with them. The fault types offered come from the data dictionary, and the form
 * checks the chosen one against that same list. On send, save builds the order, ties it to the new
 * status of the work order and leaves the rest to the header's submit.
 */
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { form, FormField } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular/ion-content';
import { from, map, switchMap } from 'rxjs';
import { DictionaryCodes } from '../../../core/common/dictionary-codes';
import { rows } from '../../../core/service-proxies/kit/rows';
import { DataDictionaryServiceProxy } from '../../../core/service-proxies/platform/data-dictionary.service-proxy';
import { CreateMaintenanceReportDto, WorkOrderServiceProxy } from '../../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { loaded } from '../../../share/calls/loaded';
import { ChoiceFieldComponent } from '../../../share/entry/choice-field.component';
import { EntryFormDirective } from '../../../share/entry/entry-form.directive';
import { TextAreaComponent } from '../../../share/entry/text-area.component';
import { FormHeaderComponent } from '../../shared/form-header.component';
import { entryFor, filledIn, tellUnless } from '../../shared/forms';
import { stateChanger } from '../../shared/state-changes';
import { workOrderAddress } from '../../shared/work-order-address';
import { WorkOrderStatus } from '../../shared/work-order-state';

/** Completes a work order that came of a repair. */
@Component({
  selector: 'create-report-page',
  templateUrl: './create-report.page.html',
  imports: [ChoiceFieldComponent, EntryFormDirective, FormField, FormHeaderComponent, IonContent, TextAreaComponent],
})
export class CreateReportPage extends AppComponentBase {
  private readonly workOrders = inject(WorkOrderServiceProxy);
  private readonly dictionary = inject(DataDictionaryServiceProxy);
  private readonly codes = inject(DictionaryCodes);
  private readonly changing = stateChanger('workOrder');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly workOrderId = input<string>();
  /** What people call it by. */
  readonly code = input<string>();

  /**
   * Computed, so that the way back follows workOrderId once the input has been set.
   */
  protected readonly fallback = computed(() => workOrderAddress(this.workOrderId()));
  /**
   * Takes two calls: the first gives the dictionary's codes, and the second needs faultTypeCode
   * from it to fetch the items. Each id becomes a number, because the form compares it with === to
   * a numeric faultType: an id "7" left as text would never equal 7.
   */
  protected readonly faultTypes = loaded(
    () => ({}),
    () =>
      from(this.codes.getDictionaryCode()).pipe(
        switchMap(({ faultTypeCode }) => this.dictionary.getDataDictionaryItemByCode(faultTypeCode)),
        map(reply => rows(reply).map(({ id, name }) => ({ value: Number(id), name }))),
      ),
  );
  protected readonly entry = entryFor('repair report', this.workOrderId, () => ({
    faultType: null as number | null,
    faultDescription: null as string | null,
    treatmentResult: null as string | null,
  }));
  /**
   * Holds only for a type in the loaded list. With types 1 and 2 on offer, 3 fails, and so does
   * null. Until the list is there, the check gives undefined and fails, too, so nothing can pass
   * unchecked.
   */
  protected readonly form = form(this.entry, path => {
    // One that came back may be offered no more, and then can't be seen.
    tellUnless(path, ({ faultType }) => this.faultTypes.value()?.some(({ value }) => value === faultType), 'Repair.RequireFaultType');
  });

  /**
   * The id is read once for both the order and the change of state, which therefore can't name
   * different work orders.
   */
  protected save(): void {
    const workOrderId = this.workOrderId();
    const order = this.workOrders.completedWorkOrder(new CreateMaintenanceReportDto({ workOrderId, ...filledIn(this.entry()) }));
    this.header().submit(this.changing(workOrderId, WorkOrderStatus.Completed, order), 'WorkOrder.Completed', 'WorkOrder.Failed');
  }
}
