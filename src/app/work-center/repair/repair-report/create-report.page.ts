import { Component, computed, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { from, map, switchMap } from 'rxjs';
import { DictionaryCodes } from '../../../core/common/dictionary-codes';
import { ToastService } from '../../../core/message/toast.service';
import { rows } from '../../../core/service-proxies/kit/rows';
import { DataDictionaryServiceProxy } from '../../../core/service-proxies/platform/data-dictionary.service-proxy';
import { CreateMaintenanceReportDto, WorkOrderServiceProxy } from '../../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { failureText } from '../../../share/calls/failure-text';
import { loaded } from '../../../share/calls/loaded';
import { ChoiceFieldComponent } from '../../../share/entry/choice-field.component';
import { TextAreaComponent } from '../../../share/entry/text-area.component';
import { entryFor } from '../../shared/entry-for';
import { FormHeaderComponent } from '../../shared/form-header.component';
import { stateChanger } from '../../shared/state-changes';
import { workOrderAddress } from '../../shared/work-order-address';
import { WorkOrderStatus } from '../../shared/work-order-state';

/** Completes a work order that came of a repair. */
@Component({
  selector: 'create-report-page',
  templateUrl: './create-report.page.html',
  imports: [ChoiceFieldComponent, FormHeaderComponent, IonContent, TextAreaComponent],
})
export class CreateReportPage extends AppComponentBase {
  private readonly workOrders = inject(WorkOrderServiceProxy);
  private readonly dictionary = inject(DataDictionaryServiceProxy);
  private readonly codes = inject(DictionaryCodes);
  private readonly toast = inject(ToastService);
  private readonly changing = stateChanger('workOrder');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly workOrderId = input<string>();

  protected readonly fallback = computed(() => workOrderAddress(this.workOrderId()));
  protected readonly faultTypes = loaded(
    () => ({}),
    () =>
      from(this.codes.getDictionaryCode()).pipe(
        switchMap(({ faultTypeCode }) => this.dictionary.getDataDictionaryItemByCode(faultTypeCode)),
        map(reply => rows(reply).map(({ id, name }) => ({ value: Number(id), name }))),
      ),
  );
  protected readonly faultType = entryFor<number | null>(this.workOrderId, null);
  // Both undefined until something is typed.
  protected readonly faultDescription = entryFor<string | undefined>(this.workOrderId, undefined);
  protected readonly treatmentResult = entryFor<string | undefined>(this.workOrderId, undefined);

  protected save(): void {
    const faultType = this.faultType();
    if (faultType === null) return void this.toast.plain(this.l('Repair.RequireFaultType'));
    const [workOrderId, header] = [this.workOrderId(), this.header()];
    const report = new CreateMaintenanceReportDto({
      workOrderId,
      faultDescription: this.faultDescription(),
      treatmentResult: this.treatmentResult(),
      faultType,
    });
    header.submit(
      this.changing(workOrderId, WorkOrderStatus.Completed, this.workOrders.completedWorkOrder(report)),
      () => {
        void this.toast.plain(header.named(this.l('WorkOrder.Completed')));
      },
      failure => this.toast.plain(header.named(`${this.l('WorkOrder.Failed')}\r\n${failureText(failure)}`)),
    );
  }
}
