import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { from, map, switchMap } from 'rxjs';
import { DictionaryCodes } from '../../../core/common/dictionary-codes';
import { rows } from '../../../core/service-proxies/kit/rows';
import { DataDictionaryServiceProxy } from '../../../core/service-proxies/platform/data-dictionary.service-proxy';
import { CreateMaintenanceReportDto, WorkOrderServiceProxy } from '../../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { failureText } from '../../../share/calls/failure-text';
import { loaded } from '../../../share/calls/loaded';
import { ChoiceFieldComponent } from '../../../share/entry/choice-field.component';
import { TextAreaComponent } from '../../../share/entry/text-area.component';
import { AppHelper } from '../../../share/helpers/app-helper';
import { FormHeaderComponent } from '../../shared/form-header.component';
import { stateTeller } from '../../shared/state-changes';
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
  private readonly tellState = stateTeller('workOrder');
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
  protected readonly faultType = signal<number | null>(null);
  // Both undefined until something is typed.
  protected readonly faultDescription = signal<string | undefined>(undefined);
  protected readonly treatmentResult = signal<string | undefined>(undefined);

  protected save(): void {
    const faultType = this.faultType();
    if (faultType === null) return this.showToast(this.l('Repair.RequireFaultType'));
    const report = new CreateMaintenanceReportDto({
      workOrderId: this.workOrderId(),
      faultDescription: this.faultDescription(),
      treatmentResult: this.treatmentResult(),
      faultType,
    });
    this.header().submit(
      this.workOrders.completedWorkOrder(report),
      () => {
        this.showToast(this.l('WorkOrder.Completed'));
        this.tellState({ id: this.workOrderId(), state: WorkOrderStatus.Completed });
      },
      failure => this.showToast(`${this.l('WorkOrder.Failed')}\r\n${failureText(failure)}`),
    );
  }

  private showToast(message: string): void {
    void AppHelper.showToastTip(message);
  }
}
