/*
 * Shows a device's variables in a table that joins two sources row by row. The list asks the
 * server which variables match the filters; the names of its rows go to `liveReadings`, and the
 * columns look up state and value in the map that comes back. A change of filters thus runs from
 * the question through the rows to the watched names, while a pushed value changes the readings
 * and leaves the list alone.
 */
import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { DateTime } from 'luxon';
import { RealTimeDataDto, RealTimeVariableServiceProxy } from '../../../../core/service-proxies/platform/real-time-variable.service-proxy';
import { pagedList } from '../../../../share/calls/paged-list';
import { dateTimeText } from '../../../../share/dates';
import { VariableStateEnum } from '../../../../share/virtual-device/hub-records';
import { HvDashboardTableComponent } from '../shared/hv-dashboard-table.component';
import { panelPages } from '../shared/live-rows';
import { TableColumn } from '../shared/table-column';
import { liveReadings, Watched } from './live-readings';
import { Reading, readingLook } from './reading';

export enum EnumVariableDataType {
  Int32 = 1,
  Float = 2,
  Bool = 4,
  String = 8,
  Enum = 16,
}

export enum EnumVariableRwType {
  Write = 2,
  Read = 4,
  /**
   * Write and Read together: 2 + 4 = 6.
   */
  ReadWrite = 6,
}

/** A device's variables as they stand: which there are comes from the server, their states and values from the hub. */
@Component({
  selector: 'hv-current-data',
  imports: [HvDashboardTableComponent],
  template: '<hv-dashboard-table [list]="list" [columns]="columns" />',
})
export class HvCurrentDataPage {
  private readonly variables = inject(RealTimeVariableServiceProxy);

  readonly virtualDeviceId = input.required<number>();

  readonly dataSourceName = signal<string | undefined>(undefined);
  readonly variableGroupName = signal<string | undefined>(undefined);
  readonly dataType = signal<EnumVariableDataType | undefined>(undefined);
  readonly rwType = signal<EnumVariableRwType | undefined>(undefined);

  readonly list = pagedList(
    () => ({
      virtualDeviceId: this.virtualDeviceId(),
      variableGroupName: this.variableGroupName(),
      dataSourceName: this.dataSourceName(),
      dataType: this.dataType(),
      rwType: this.rwType(),
    }),
    (question, { maxResultCount, skipCount }) => this.variables.getRealTimeData({ ...question, maxResultCount, skipCount }),
    panelPages<RealTimeDataDto>(25, ({ name }) => name),
  );
  /**
   * Unbound variables are left out, as their state is known without the hub. Each computation
   * makes a new object, so `equal` compares the contents: otherwise a refresh that brings the same
   * variables would end the subscription and begin it again. The order of the names counts too.
   */
  private readonly watched = computed(
    (): Watched => ({
      virtualDeviceId: this.virtualDeviceId(),
      names: this.list.rows().flatMap(({ name, isUnbind }) => (isUnbind ? [] : name)),
    }),
    { equal: (one, other) => one.virtualDeviceId === other.virtualDeviceId && one.names.join('\n') === other.names.join('\n') },
  );
  private readonly readings = liveReadings(this.watched, () => void this.list.renew());

  protected readonly columns: TableColumn<RealTimeDataDto>[] = [
    { name: 'Dashboard.CommunicationState', width: 66, state: row => readingLook(this.readingOf(row)) },
    { name: 'Dashboard.GroupName', width: 100, least: 20, text: ({ groupName }) => groupName },
    {
      name: 'Dashboard.NameUnit',
      width: 150,
      least: 104,
      stays: true,
      // A variable Temp with the unit °C reads Temp/°C; without a unit the name stands alone.
      text: ({ name, unit }) => (unit ? `${name}/${unit}` : name),
    },
    { name: 'Dashboard.Value', isValue: true, width: 54, text: row => this.readingOf(row).value?.value },
    {
      name: 'Dashboard.TimeStamp',
      isTime: true,
      width: 116,
      // Times that name no zone are read as UTC.
      text: row => dateTimeText(DateTime.fromISO(this.readingOf(row).value?.timeStamp ?? '', { zone: 'utc' })),
    },
  ];

  constructor() {
    // An effect rather than a plain call, because a required input can't be read yet while the
    // constructor runs.
    effect(() => {
      // Read only so that the effect runs again for another device.
      this.virtualDeviceId();
      // Signals that are read during the refresh must not become further reasons to run this
      // effect.
      untracked(() => void this.list.refresh());
    });
  }

  /**
   * One loop can clear all four, whatever their types, because undefined fits each of them.
   */
  reset(): void {
    for (const choice of [this.dataSourceName, this.variableGroupName, this.dataType, this.rwType]) choice.set(undefined);
  }

  /**
   * An unbound variable isn't watched, so its state is set here. A bound one of which nothing has
   * been heard gets an empty reading, for which `readingLook` shows nothing.
   */
  private readingOf({ name, isUnbind }: RealTimeDataDto): Reading {
    return isUnbind ? { state: VariableStateEnum.Unbind } : (this.readings().get(name) ?? {});
  }
}
