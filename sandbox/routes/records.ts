/*
 * Answers queries on alarms, events and variables, for the most part of one virtual device, which
 * the query names and `virtualDevice` looks up. A route reads its filters, where an absent one
 * lets everything through, narrows the list, and mostly hands it to `page` with a function that
 * writes one row. Recorded values take another path: `recordedTimes` picks the moments, and the
 * values are then worked out for each of them.
 */
import type { HistoryAlarmDataDto } from '../../src/app/core/service-proxies/platform/history-alarm.service-proxy';
import type { HistoryEventDataDto } from '../../src/app/core/service-proxies/platform/history-event.service-proxy';
import { recordState, type Alarm } from '../data/alarms';
import type { MachineEvent } from '../data/events';
import { recordedTimes } from '../data/history';
import { page } from './kit/paging';
import type { Call, Routes, Sent } from './kit/route';
import { isoTime, virtualDevice } from './shared';

/** What a device recorded, and what it can show live: alarms, events and variables. */
export const routes: Routes = {
  'HistoryAlarm/GetHistoryAlarms': call => {
    const { query } = call;
    // `recordState` serves the filter here and the `state` in `alarmRecord`, so a row always shows
    // the state it was asked for.
    const state = query.number('State');
    const level = query.number('AlarmLevel');
    const found = alarms(call).filter(
      alarm =>
        within(alarm.triggeredTime, query.time('TriggeredStartTime'), query.time('TriggeredEndTime')) &&
        (state === undefined || recordState(alarm) === state) &&
        (level === undefined || alarm.level === level),
    );
    return page(found, query, alarmRecord);
  },
  'HistoryAlarm/GetCurrentAlarms': call =>
    page(
      alarms(call).filter(({ recoveryTime }) => !recoveryTime),
      call.query,
      alarmRecord,
    ),

  'HistoryEvent/GetHistoryEvents': ({ world, query }) => {
    // 1 means still going on and 0 means recovered, as `eventRecord` writes it. 0 is a real
    // choice, hence the comparison with undefined.
    const state = query.number('State');
    const group = query.text('EventGroupName');
    // Once either recovery bound is given, events that haven't recovered drop out, since they have
    // no time to compare. With neither, both kinds stay.
    const recoveryStart = query.time('RecoveryStartTime');
    const recoveryEnd = query.time('RecoveryEndTime');
    const found = world.events
      .of(virtualDevice(world, query.number('VirtualDeviceId')))
      .filter(
        ({ triggeredTime, recoveryTime, group: own }) =>
          within(triggeredTime, query.time('TriggeredStartTime'), query.time('TriggeredEndTime')) &&
          (state === undefined || (recoveryTime ? 0 : 1) === state) &&
          (!group || own === group) &&
          ((!recoveryStart && !recoveryEnd) || (recoveryTime !== undefined && within(recoveryTime, recoveryStart, recoveryEnd))),
      );
    return page(found, query, eventRecord);
  },
  'HistoryEvent/GetEventGroupNames': ({ world }) => world.events.groupNames,

  'HistoryVariableData/GetHistoricalCurveDataByVariable': ({ world, query }) => {
    const variable = virtualDevice(world, query.number('VirtualDeviceId')).variables.get(query.text('VariableName') ?? '');
    // Without dates the window runs from 1970 until now.
    const window = { start: query.time('StartDate') ?? 0, end: query.time('EndDate') ?? Date.now() };
    // An unknown variable gives an empty curve instead of an error.
    const times = variable ? recordedTimes(world, window, Infinity, 'start') : [];
    // A long window is thinned out: no phone shows more points than this.
    const step = Math.ceil(times.length / 1000);
    // Keeps each `step`-th moment from the first on: 2500 times give a step of 3 and 834 points,
    // and up to 1000 times give a step of 1 and stay whole. With no times the step is 0, but then
    // the filter has nothing to divide.
    return times.filter((_, index) => index % step === 0).map(time => ({ timeStamp: isoTime(time), value: variable?.valueAt(time) }));
  },
  'HistoryVariableData/GetVariablesHistoryData': ({ world, query }) => {
    const device = virtualDevice(world, query.number('VirtualDeviceId'));
    const limit = query.number('Limit') ?? 10;
    const window = { start: query.time('StartDate') ?? 0, end: query.time('EndDate') ?? Date.now(), range: query.number('TimeRange') };
    // The sign of the limit says which end comes first: above zero the newest.
    const times = recordedTimes(world, window, Math.abs(limit), limit < 0 ? 'start' : 'end');
    // A limit of 10 takes ten times from the window's end and turns them round, newest first; -10
    // takes ten from its start and leaves them oldest first.
    if (limit > 0) times.reverse();
    return times.map(time => ({ time: isoTime(time), values: device.recordedAt(time, query.texts('VariableNames')) }));
  },

  'RealTimeVariable/GetRealTimeData': ({ world, query }) => {
    const device = virtualDevice(world, query.number('VirtualDeviceId'));
    const group = query.text('VariableGroupName');
    const source = query.text('DataSourceName');
    // For type and access, 0 counts as "not set", because the filter tests for truthiness.
    const type = query.number('DataType');
    const access = query.number('RwType');
    const names = query.texts('VariableNames');
    // A variable holds its source's code while the query and the answer use the source's name, so
    // this translates. An unknown code gives undefined, which matches no name asked for.
    const sourceName = (code: string) => device.sources.find(each => each.code === code)?.name;
    const found = [...device.variables.values()].filter(
      ({ kind }) =>
        (!group || kind.group === group) &&
        (!source || sourceName(kind.source) === source) &&
        (!type || kind.type === type) &&
        (!access || kind.access === access) &&
        (!names.length || names.includes(kind.name)),
    );
    return page(found, query, ({ kind }) => ({
      name: kind.name,
      groupName: kind.group,
      unit: kind.unit,
      dataSourceName: sourceName(kind.source),
      dataType: kind.type,
      variableRwType: kind.access,
      isUnbind: kind.isBound === false,
    }));
  },
  'RealTimeVariable/GetRealTimeDataFilter': ({ world, query }) => {
    const device = virtualDevice(world, query.number('Id'));
    // Keyed by source and group together, this keeps one entry per pair: fifty variables in one
    // group give one, while a group name used under two sources gives two. Later variables
    // overwrite earlier ones, which is harmless, as just the source and the group are read.
    const groups = new Map([...device.variables.values()].map(({ kind }) => [`${kind.source} ${kind.group}`, kind]));
    return {
      dataSources: device.sources.map(({ code, name }) => ({ code, displayName: name })),
      variableGroups: [...groups.values()].map(({ source, group }) => ({ dataSourceCode: source, variableGroupName: group })),
    };
  },
  'ReleasedVariable/GetAllVariables': ({ world, query }) => {
    const types = query.numbers('DataTypes');
    // With 'EnableVariableStorage' true, variables that aren't stored are left out; false or
    // absent keeps them all. `filter` makes a new array, so the sort below doesn't disturb the
    // device's own order.
    const found = [...virtualDevice(world, query.number('VirtualDeviceId')).variables.values()]
      .map(({ kind }) => kind)
      .filter(({ type, isStored }) => (!types.length || types.includes(type)) && (isStored || !query.flag('EnableVariableStorage')));
    // Exactly 'name asc' sorts; other values leave the device's order.
    if (query.text('Sorting') === 'name asc') found.sort((one, other) => one.name.localeCompare(other.name));
    return found.map(({ name, group, type, unit }) => ({ variableGroupName: group, name, dataType: type, unit }));
  },
  'ReleasedVariable/GetVariableWithValueTransform': ({ world, query }) => {
    const variable = virtualDevice(world, query.number('VirtualDeviceId')).variables.get(query.text('VariableName') ?? '');
    return variable && { name: variable.name, valueTransform: '{"Type":0}', variableRwType: variable.kind.access };
  },
};

/**
 * The names may come under either of two keys, and both are put together. With none given, all of
 * the device's alarms pass.
 */
function alarms({ world, query }: Pick<Call, 'world' | 'query'>): Alarm[] {
  const names = [...query.texts('AlarmNames'), ...query.texts('AlarmName')];
  return world.alarms.of(virtualDevice(world, query.number('VirtualDeviceId'))).filter(({ name }) => !names.length || names.includes(name));
}

/**
 * Both ends count as inside, and a bound left undefined is open. A date that can't be read arrives
 * as NaN, which is not replaced by the default, so every comparison fails and nothing matches.
 */
function within(time: number, start = -Infinity, end = Infinity) {
  return time >= start && time <= end;
}

/**
 * Times that haven't come yet stay undefined instead of going through `isoTime`, so an alarm still
 * going on is sent without a `recoveryTime`.
 */
function alarmRecord(alarm: Alarm): Sent<HistoryAlarmDataDto> {
  const { id, device, name, message, value, triggeredTime, level, variableName, recoveryTime, confirmTime, confirmUserName } = alarm;
  return {
    id,
    deviceName: device.data.name,
    name,
    message,
    state: recordState(alarm),
    value,
    triggeredTime: isoTime(triggeredTime),
    alarmLevel: level,
    halvaneVariableName: variableName,
    recoveryTime: recoveryTime ? isoTime(recoveryTime) : undefined,
    confirmUserName,
    confirmTime: confirmTime ? isoTime(confirmTime) : undefined,
  };
}

function eventRecord({
  id,
  device,
  name,
  content,
  group,
  variableName,
  triggeredTime,
  recoveryTime,
}: MachineEvent): Sent<HistoryEventDataDto> {
  return {
    id,
    deviceName: device.data.name,
    eventName: name,
    eventContent: content,
    eventGroupName: group,
    halvaneVariableName: variableName,
    state: recoveryTime ? 0 : 1,
    triggeredTime: isoTime(triggeredTime),
    recoveryTime: recoveryTime ? isoTime(recoveryTime) : undefined,
  };
}
