import { Component, computed, effect, inject, input, linkedSignal, signal, untracked, viewChild } from '@angular/core';
import { map, Observable } from 'rxjs';
import { EventBus } from '../../../../../abp/event-bus/event-bus';
import { rows } from '../../../../core/service-proxies/kit/rows';
import { AppServiceProxy } from '../../../../core/service-proxies/ticket/app.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { pagedList } from '../../../../share/calls/paged-list';
import { RowDirective } from '../../../../share/rows/row.directive';
import { RowsComponent } from '../../../../share/rows/rows.component';
import { alarmRow, eventRow } from '../../step-form/picked-record';
import { PickerKind, pickers } from '../../step-form/pickers';
import { ListHeaderComponent } from '../list-header/list-header.component';
import { PickedRow, RecordRowComponent } from './record-row.component';

interface Question {
  text: string | undefined;
  deviceName: string | undefined;
}

interface Page {
  maxResultCount: number;
  skipCount: number;
}

type Ask = (tickets: AppServiceProxy, question: Question, page: Page) => Observable<{ items: PickedRow[]; totalCount?: number }>;

/** A page of rows, each as it is handed over. */
function page<T>(reply: Observable<{ items?: T[] | null; totalCount?: number } | null>, row: (item: T) => object = item => item as object) {
  return reply.pipe(map(given => ({ items: rows(given).map(item => row(item) as PickedRow), totalCount: given?.totalCount })));
}

const lists: Record<PickerKind, Ask> = {
  Device: (tickets, { text }, rest) => page(tickets.devices({ deviceName: text ?? '', ...rest })),
  Alarm: (tickets, { text, deviceName }, rest) => page(tickets.alarms({ alarmName: text, deviceName, ...rest }), alarmRow),
  Event: (tickets, { text, deviceName }, rest) => page(tickets.events({ eventName: text, deviceName, ...rest }), eventRow),
};

/** Picks the device, alarm or event for a field of a form. */
@Component({
  selector: 'record-picker',
  templateUrl: './record-picker.page.html',
  imports: [ListHeaderComponent, RecordRowComponent, RowDirective, RowsComponent],
})
export class RecordPickerPage extends AppComponentBase {
  private readonly tickets = inject(AppServiceProxy);
  private readonly events = inject(EventBus);
  private readonly header = viewChild.required(ListHeaderComponent);

  /** From the route. */
  readonly kind = input.required<PickerKind>();
  /** What the field holds already. */
  readonly deviceId = input<string>();
  readonly itemId = input<string>();
  /** The device of the same form that the choice can be narrowed to. */
  readonly deviceName = input<string>();

  protected readonly picker = computed(() => pickers[this.kind()]);
  protected readonly chosenId = computed(() => this.deviceId() ?? this.itemId());
  protected readonly filterText = signal<string | undefined>(undefined);
  protected readonly isNarrowed = linkedSignal<boolean | undefined>(() => !!this.deviceName());
  protected readonly chips = computed(() =>
    this.deviceName()
      ? [
          { value: true, text: this.l('WorkOrder.AssociatedDevices') },
          { value: false, text: this.l('WorkOrder.AllDevices') },
        ]
      : [],
  );
  protected readonly list = pagedList(
    (): Question => ({ text: this.filterText(), deviceName: this.isNarrowed() ? this.deviceName() : undefined }),
    (question, { maxResultCount, skipCount }) => lists[this.kind()](this.tickets, question, { maxResultCount, skipCount }),
    { size: 25, key: row => row.id },
  );

  constructor() {
    super();
    effect(() => {
      this.deviceName();
      void untracked(() => this.list.refresh());
    });
  }

  protected select(row: PickedRow): void {
    this.events.trigger(this.picker().event, row);
    void this.header().goBack();
  }
}
