/*
 * Lets the user search devices, alarms or events and pick one for a form. The kind from the route
 * decides both which request fills the list and which event carries the choice. Text and device
 * name form the question, the paged list asks it, and a picked row is sent over the event bus
 * before the page goes back.
 */
import { Component, computed, effect, inject, input, linkedSignal, signal, untracked, viewChild } from '@angular/core';
import { map, Observable } from 'rxjs';
import { EventBus } from '../../../../../abp/event-bus/event-bus';
import { rows } from '../../../../core/service-proxies/kit/rows';
import { AppServiceProxy } from '../../../../core/service-proxies/ticket/app.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { pagedList, PageRequest } from '../../../../share/calls/paged-list';
import { ChipsComponent } from '../../../../share/chips/chips.component';
import { PageHeaderComponent } from '../../../../share/page-header/page-header.component';
import { RowDirective } from '../../../../share/rows/row.directive';
import { RowsComponent } from '../../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../../share/search-bar/search-bar.component';
import { alarmRow, eventRow } from '../../step-form/picked-record';
import { PickerKind, pickers } from '../../step-form/pickers';
import { PickedRow, RecordRowComponent } from './record-row.component';

interface Question {
  text: string | undefined;
  deviceName: string | undefined;
}

type Page = Pick<PageRequest, 'maxResultCount' | 'skipCount'>;

/**
 * One request for each kind, all called alike, so that the page needn't tell the kinds apart.
 * Alarms and events are turned into rows here, while devices are passed on as they come.
 */
const lists = {
  // Without a text the device name is sent empty, and the narrowing to a device is ignored.
  Device: (tickets: AppServiceProxy, { text }: Question, page: Page) => tickets.devices({ deviceName: text ?? '', ...page }),
  Alarm: (tickets: AppServiceProxy, { text, deviceName }: Question, page: Page) =>
    tickets.alarms({ alarmName: text, deviceName, ...page }).pipe(map(reply => withRows(reply, alarmRow))),
  Event: (tickets: AppServiceProxy, { text, deviceName }: Question, page: Page) =>
    tickets.events({ eventName: text, deviceName, ...page }).pipe(map(reply => withRows(reply, eventRow))),
};

/**
 * The total is passed on beside the converted rows. A null reply leaves it undefined.
 */
function withRows<T, R>(reply: { items?: T[]; totalCount?: number } | null, row: (item: T) => R) {
  return { items: rows(reply).map(row), totalCount: reply?.totalCount };
}

/** Picks the device, alarm or event for a field of a form. */
@Component({
  selector: 'record-picker',
  templateUrl: './record-picker.page.html',
  imports: [ChipsComponent, PageHeaderComponent, RecordRowComponent, RowDirective, RowsComponent, SearchBarComponent],
})
export class RecordPickerPage extends AppComponentBase {
  private readonly tickets = inject(AppServiceProxy);
  private readonly events = inject(EventBus);
  private readonly header = viewChild.required(PageHeaderComponent);

  /** From the route. */
  readonly kind = input.required<PickerKind>();
  /** What the field holds already. */
  readonly deviceId = input<string>();
  readonly itemId = input<string>();
  /** The device of the same form that the choice can be narrowed to. */
  readonly deviceName = input<string>();

  protected readonly picker = computed(() => pickers[this.kind()]);
  /**
   * The device id comes first, and the item id counts only when there is none.
   */
  protected readonly chosenId = computed(() => this.deviceId() ?? this.itemId());
  protected readonly filterText = signal<string | undefined>(undefined);
  /**
   * Starts narrowed when the form has a device. A choice made by hand holds until the device name
   * changes, which sets it anew.
   */
  protected readonly isNarrowed = linkedSignal<boolean | undefined>(() => !!this.deviceName());
  protected readonly chips = [
    { value: true, name: 'WorkOrder.AssociatedDevices' },
    { value: false, name: 'WorkOrder.AllDevices' },
  ];
  /**
   * With the text `pump` and the device `A1` the question holds both. Once it isn't narrowed, the
   * device name is undefined and alarms or events of all devices are asked for. The cast is needed
   * because the kinds reply with different types.
   */
  protected readonly list = pagedList(
    (): Question => ({ text: this.filterText(), deviceName: this.isNarrowed() ? this.deviceName() : undefined }),
    (question, { maxResultCount, skipCount }) =>
      lists[this.kind()](this.tickets, question, { maxResultCount, skipCount }) as Observable<{ items: PickedRow[] }>,
    { size: 25, key: row => row.id },
  );

  constructor() {
    super();
    // Inputs aren't set yet in the constructor, and reading the required kind there would throw.
    // The effect runs once they are, and again when the device name changes. Without untracked,
    // the signals read during the refresh could start it again, too.
    effect(() => {
      this.deviceName();
      void untracked(() => this.list.refresh());
    });
  }

  /**
   * The row is sent first and the page left afterwards, without waiting for the way back to
   * finish.
   */
  protected select(row: PickedRow): void {
    this.events.trigger(this.picker().event, row);
    void this.header().goBack();
  }
}
