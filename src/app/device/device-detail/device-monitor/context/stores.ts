/*
 * Gives the engine the alarms, the history data and the variable names of one device. Alarms and
 * history are asked of the platform on request, with the device's id added, while names are looked
 * up in a list handed over at creation, without a request.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import {
  AlarmsStore,
  GetAlarmsArgs,
  GetHistoryDataArgs,
  GetVariableNameArgs,
  HistoryDataModel,
  HistoryDataStore,
  VariableStore,
} from '@marlune/hv-gui';
import { HistoryAlarmServiceProxy } from '../../../../core/service-proxies/platform/history-alarm.service-proxy';
import { GetReleasedVariableNameMappingListDto } from '../../../../core/service-proxies/platform/virtual-device-configure.service-proxy';
import {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceHistoryDataServiceProxy,
} from '../../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';

export class RemoteHistoryAlarmsStore implements AlarmsStore {
  private readonly alarms = inject(HistoryAlarmServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  getHistoryAlarms(args: GetAlarmsArgs) {
    // The id stands behind the spread, so it wins over one that the arguments might carry.
    return this.alarms.getHistoryAlarms({ ...args, virtualDeviceId: this.virtualDeviceId });
  }

  getCurrentAlarms({ alarmNames, maxResultCount, skipCount }: GetAlarmsArgs) {
    // Just the names and the paging go along; whatever else the arguments hold is left out.
    return this.alarms.getCurrentAlarms({ virtualDeviceId: this.virtualDeviceId, alarmNames, maxResultCount, skipCount });
  }
}

export class VirtualDeviceHistoryDataStore implements HistoryDataStore {
  private readonly history = inject(VirtualDeviceHistoryDataServiceProxy);

  constructor(private readonly virtualDeviceId: number) {}

  getHistoryData({ dataSourceCode, dataItemName, channelNames, startTime, endTime, limit, rangeType }: GetHistoryDataArgs) {
    // Some names change on the way: `dataItemName` goes out as `hdataItemName` and `rangeType` as
    // `timeRange`. The code is sent as text, and a missing one stays undefined.
    const input = new GetVirtualDeivceByRowHistoryData({
      virtualDeviceId: this.virtualDeviceId,
      dataSourceCode: dataSourceCode?.toString(),
      startTime,
      endTime,
      limit,
      hdataItemName: dataItemName,
      channelNames,
      timeRange: rangeType,
    });
    return this.history.pullHistoryData(input).pipe(
      map(reply => {
        // Thrown within `map`, this reaches the subscriber as an error of the Observable. A reply
        // with an `errorMessage` isn't thrown, but handed to the engine in the model.
        if (!reply) throw new Error('The platform has answered without history data.');
        return new HistoryDataModel(reply.errorMessage, reply.isUnbind, reply.rows);
      }),
    );
  }
}

export class VirtualDeviceVariableStore implements VariableStore {
  constructor(private readonly variables: GetReleasedVariableNameMappingListDto[] = []) {}

  getVariableName({ name, groupName, code }: GetVariableNameArgs): string | undefined {
    // Name, group and code must all be strictly equal, so a code of 5 doesn't match `'5'`. The
    // first match wins; without one, as with an empty list, the result is undefined.
    return this.variables.find(
      variable => variable.dataSourceCode === code && variable.ostrelGroupName === groupName && variable.ostrelVariableName === name,
    )?.variableName;
  }
}
