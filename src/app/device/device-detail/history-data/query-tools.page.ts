/*
 * Lets the user narrow down what to read from a device's log: a data source, one of its items,
 * some channels of that item and a span of time. Each choice is derived from the one before it, so
 * a change further up resets all those below. `queryData` gathers the choices into a `RowQuery`,
 * closes the tools and emits it.
 */
import { Component, computed, effect, inject, input, linkedSignal, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { search } from 'ionicons/icons';
import { DateTime } from 'luxon';
import { map } from 'rxjs';
import { AbsoluteDragDirective } from '../../../../directives/absolute-drag.directive';
import { closedByBack } from '../../../core/back-key/closed-by-back';
import { HdataChannel } from '../../../core/service-proxies/platform/history-channel.records';
import { VirtualDeviceDataSourceServiceProxy } from '../../../core/service-proxies/platform/virtual-device-data-source.service-proxy';
import {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceHistoryDataItemDto,
  VirtualDeviceHistoryDataServiceProxy,
} from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { loaded } from '../../../share/calls/loaded';
import { DateTimeFieldComponent } from '../../../share/date-time-field/date-time-field.component';
import { PickedTime } from '../../../share/date-time-field/time-kinds';
import { ChoiceFieldComponent, ChoicesFieldComponent } from '../../../share/entry/choice-field.component';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { createAlert } from '../../../share/overlays/overlays';
import { RowQuery } from './row-query';

/** Offers what can be had under its name. */
const choicesOf = <T extends { name: string }, V>(items: readonly T[] | null | undefined, value: (item: T) => V) =>
  (items ?? []).map(item => ({ value: value(item), name: item.name }));

/** Asks which of a device's logged rows are wanted. It waits behind a floating button. */
@Component({
  selector: 'query-tools',
  templateUrl: './query-tools.page.html',
  styleUrl: './query-tools.page.scss',
  imports: [
    AbsoluteDragDirective,
    AwaitedComponent,
    ChoiceFieldComponent,
    ChoicesFieldComponent,
    DateTimeFieldComponent,
    IonButton,
    IonIcon,
  ],
})
export class HistoryDataQueryToolsPage extends AppComponentBase {
  private readonly sources = inject(VirtualDeviceDataSourceServiceProxy);
  private readonly history = inject(VirtualDeviceHistoryDataServiceProxy);
  private readonly open = opener();

  readonly virtualDeviceId = input.required<number>();
  readonly query = output<RowQuery>();

  protected readonly toggleQueryTools = signal(false);
  // Each choice begins with the first thing that the one before it offers.
  protected readonly virtualDeviceDataSources = loaded(
    () => this.virtualDeviceId(),
    id => this.sources.getVirtualDeviceDataSources(id).pipe(map(reply => choicesOf(reply?.items, ({ code }) => code))),
  );
  protected readonly selectedDataSourceCode = linkedSignal<string | null>(() => this.virtualDeviceDataSources.value()?.[0]?.value ?? null);
  /**
   * The items belong to a source of this device, so both the code and the device's id go into the
   * request.
   */
  protected readonly historyDataItems = loaded(
    () => this.selectedDataSourceCode() ?? undefined,
    code => this.history.getHistoryDataItems(code, this.virtualDeviceId()).pipe(map(items => choicesOf(items, item => item))),
  );
  /**
   * Holds the whole item, not just its name, because the channels to choose from come with it.
   */
  protected readonly selectedItem = linkedSignal<VirtualDeviceHistoryDataItemDto | null>(
    () => this.historyDataItems.value()?.[0]?.value ?? null,
  );
  protected readonly historyDataChannels = computed(() => choicesOf(this.selectedItem()?.channels, channel => channel));
  /**
   * An item with the channels a, b and c starts with a alone. Without an item or channels the
   * selection is empty. Another item discards what was picked.
   */
  protected readonly selectedChannels = linkedSignal<readonly HdataChannel[]>(() => this.selectedItem()?.channels?.slice(0, 1) ?? []);
  /**
   * Opened on 4 May, the span runs from 27 April 00:00 to the last millisecond of 4 May. It is
   * worked out once, when the component is created.
   */
  protected readonly startDate = signal<PickedTime>(DateTime.local().startOf('day').minus({ days: 7 }));
  protected readonly endDate = signal<PickedTime>(DateTime.local().endOf('day'));

  constructor() {
    super();
    addIcons({ search });
    closedByBack(() => {
      // Must be read before the tools are closed, or the answer would be false even when there was
      // something to close.
      const isShown = this.toggleQueryTools();
      this.toggleQueryTools.set(false);
      return isShown;
    });
    effect(() => {
      // Tracked by the effect, so each new failure opens an alert, and none opens while there is
      // no message.
      const message = this.historyDataItems.failure();
      // These words are Chinese for everybody.
      if (message) this.open(() => createAlert({ header: '提示', message, buttons: ['确认'] }));
    });
  }

  protected queryData(): void {
    const item = this.selectedItem();
    // Without an item there is nothing to ask for: the tools stay open and nothing is emitted.
    if (!item) return;
    // Their order matters. The names go into the request, and `rowCurves` pairs each name with the
    // value at the same place in a row.
    const channels = this.selectedChannels();
    const input = new GetVirtualDeivceByRowHistoryData({
      virtualDeviceId: this.virtualDeviceId(),
      dataSourceCode: this.selectedDataSourceCode() ?? undefined,
      startTime: this.startDate() as DateTime,
      endTime: this.endDate() as DateTime,
      hdataItemName: item.name,
      channelNames: channels.map(({ name }) => name),
    });
    this.toggleQueryTools.set(false);
    // A new object each time, so that asking again with the same choices still counts as a change
    // where signals compare by identity.
    this.query.emit({ input, channels });
  }
}
