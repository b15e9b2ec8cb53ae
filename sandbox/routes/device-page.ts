/*
 * Answers what the page of one device asks for, from its master data to its alarms, logged values
 * and screens. Two kinds of id are in use: `deviceOf` looks a device up by its own id,
 * `virtualDevice` by its live one. The history works in two steps: `historyItems` tells which
 * channels exist, and `loggedRows` returns values for the channel names the client then sends. The
 * screens go the same way: the released configuration names a screen set, and `view` draws one
 * view out of it.
 */
import type { Json } from '../../src/app/core/service-proxies/kit/record';
import type {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceRowHistoryDataDto,
} from '../../src/app/core/service-proxies/platform/virtual-device-history-data.service-proxy';
import type { VirtualDeviceIdDto } from '../../src/app/core/service-proxies/platform/virtual-device.records';
import { Refusal } from '../answer';
import { liveState } from '../data/alarms';
import type { Device } from '../data/devices';
import { recordedTimes } from '../data/history';
import { configurations, drawing, oldNames } from '../data/screens';
import { DataType } from '../data/variables';
import type { Call, Routes, Sent } from './kit/route';
import { deviceOf, isoTime, virtualDevice } from './shared';

/** What screens ask for before they let a protected element be used. */
const elementPassword = '1234';

/** The device page: its information, its alarms, its logged rows and its published screen. */
export const routes: Routes = {
  'Device/GetOemDeviceInfo': ({ world, query }) => {
    const { id, virtualId, data } = deviceOf(world, query.number('Id'));
    const { name, serialNumber, model, group, longitude, latitude, address } = data;
    return {
      name,
      deviceModelName: model.name,
      serialNumber,
      companyName: 'Acme',
      address,
      remark: 'Serviced twice a year 每年保养两次',
      deviceGroupId: group?.id,
      deviceGroup: group?.name,
      devicePattern: `${model.machine}-${model.id}`,
      longitude,
      latitude,
      deviceModelId: model.id,
      virtualDeviceId: virtualId,
      id,
    };
  },
  'DeviceCustomField/GetFieldDetailForShow': ({ world, query }) => {
    // The id only decides about the last field: odd ids get a date and even ones an empty text, so
    // that both cases occur.
    const device = deviceOf(world, query.number('deviceId'));
    return {
      items: [
        { deviceFieldType: 0, fieldName: 'Responsible 负责人', content: 'Mara Holt' },
        { deviceFieldType: 1, fieldName: 'Access', content: 'Gate 3, ring twice.\nThe key is with the shift leader.' },
        { deviceFieldType: 2, fieldName: 'Warranty (years)', content: 2.5 },
        { deviceFieldType: 3, fieldName: 'Commissioned 投产日期', content: device.id % 2 ? '1588291200000' : '' },
      ],
    };
  },
  'DeviceForceIssue/ForceIssue': ({ world, body }) => {
    virtualDevice(world, body().virtualDeviceId);
  },

  'VirtualDevice/IsBound': call => named(call).data.isBound,
  'VirtualDevice/CheckElementPasswordValid': ({ body }) => body().elementPassword === elementPassword,

  'VirtualDeviceAlarm/GetCurrentAlarms': ({ world, query }) => {
    const device = virtualDevice(world, query.number('Id'));
    // State 0 means that an alarm is no longer current. The state is worked out from the alarm on
    // each request, not read from a stored field.
    const items = world.alarms.of(device).filter(alarm => liveState(alarm) !== 0);
    return {
      items: items.map(alarm => ({
        uid: alarm.id,
        message: alarm.message,
        lastTriggeredTime: isoTime(alarm.triggeredTime),
        triggeredTime: isoTime(alarm.triggeredTime),
        name: alarm.name,
        alarmState: liveState(alarm),
        value: { [alarm.variableName]: alarm.value },
        virtualDeviceId: device.virtualId,
        dataSourceCode: alarm.source,
        dataSourceName: device.sources.find(({ code }) => code === alarm.source)?.name,
      })),
    };
  },
  'VirtualDeviceAlarm/ConfirmAlarm': ({ world, user, body }) => {
    const { alarmUid } = body();
    // The request names no device, so the search goes through the alarms of all devices. The id is
    // the `uid` that the list of current alarms gave out.
    const alarm = world.alarms.all.find(({ id }) => id === alarmUid);
    if (!alarm) throw new Refusal('There is no such alarm.');
    world.alarms.confirm(alarm, user.userName);
  },
  'VirtualDeviceAlarm/GetHistoryAlarms': ({ world, query }) => {
    // Without dates the window runs from 1970 until now.
    const [start, end] = [query.time('StartDate') ?? 0, query.time('EndDate') ?? Date.now()];
    const name = query.text('AlarmName');
    // The sign gives the direction and the size gives the count. The default of -20 returns the 20
    // latest events, newest first; 20 would return the 20 earliest, oldest first.
    const limit = query.number('Limit') ?? -20;
    // An alarm turns into one event when triggered (action 1) and a second one when it has
    // recovered (action 0). The split has to come before the time filter: an alarm triggered
    // before the window but recovered within it then shows its recovery alone. Sorting has to come
    // before the cut below, or the limit would keep arbitrary events.
    const happened = world.alarms
      .of(virtualDevice(world, query.number('Id')))
      .filter(alarm => alarm.source === query.text('DataSourceCode') && (!name || alarm.name.includes(name)))
      .flatMap(alarm => [
        { alarm, action: 1 as const, time: alarm.triggeredTime },
        ...(alarm.recoveryTime ? [{ alarm, action: 0 as const, time: alarm.recoveryTime }] : []),
      ])
      .filter(({ time }) => time >= start && time <= end)
      .sort((one, other) => Math.sign(limit) * (one.time - other.time));
    return {
      items: happened.slice(0, Math.abs(limit)).map(({ alarm, action, time }) => ({
        name: alarm.name,
        action,
        message: alarm.message,
        value: { [alarm.variableName]: alarm.value },
        timestamp: isoTime(time),
      })),
    };
  },

  'VirtualDeviceDataSource/GetVirtualDeviceDataSources': ({ world, query }) => ({
    items: virtualDevice(world, query.number('Id')).sources.map(({ code, name }) => ({ name, code })),
  }),
  'VirtualDeviceDataSource/CheckDataSourcesUnderCurrentAccount': call => named(call).data.isBound,

  'VirtualDeviceHistoryData/GetHistoryDataItems': ({ world, query }) =>
    historyItems(virtualDevice(world, query.number('Id')), query.text('DataSourceCode')),
  'VirtualDeviceHistoryData/PostByRowHistoryData': loggedRows,
  'VirtualDeviceHistoryData/PullHistoryData': loggedRows,

  'VirtualDeviceConfigure/GetReleasedConfigureInfo': ({ world, user, query }) => {
    const device = virtualDevice(world, query.number('Id'));
    // 0 stands for no screen, and leaves `releasedConfigure` undefined in the answer.
    const { configureId = 0 } = device.data;
    // The defaults serve devices without a screen as well as ids that `configurations` doesn't
    // list.
    const { version = 33, isMobileType = false } = configurations[configureId] ?? {};
    // Only users who may do everything get the `operate` permission. The variables are sent in
    // either case: the old names first, then each of the device's own variables, which goes by the
    // same name on both sides.
    return {
      releasedConfigure: configureId
        ? { version, releasedConfigureId: configureId, isMobileType, configurePermissions: user.mayDoEverything ? ['operate'] : [] }
        : undefined,
      variables: [
        ...oldNames,
        ...[...device.variables.values()].map(({ kind }) => ({
          variableName: kind.name,
          ostrelVariableName: kind.name,
          ostrelGroupName: kind.group,
          dataSourceCode: kind.source,
        })),
      ],
    };
  },
  'VirtualDeviceConfigureView/GetReleasedConfigureMainView': ({ world, query }) => view(virtualDevice(world, query.number('Id'))),
  'VirtualDeviceConfigureView/GetReleasedConfigureView': ({ world, query }) =>
    view(virtualDevice(world, query.number('VirtualDeviceId')), query.number('ViewIndex')),
  'VirtualDeviceConfigureView/GetReleasedConfigureViewByConfigureId': ({ world, query }) =>
    view(virtualDevice(world, query.number('VirtualDeviceId')), query.number('ConfigureViewId') ?? query.text('ConfigureViewCode')),
  'VirtualDeviceOperationHistories/Create': () => undefined,

  'VirtualDeviceWeather/GetWeatherInfo': ({ world, query }) => ({
    ...placeOf(virtualDevice(world, query.number('Id'))),
    temperature: 18,
    humidity: '62%',
    weatherPhenomenon: '多云 Cloudy',
    weatherIcon: 'cloudy',
    wind: '东南风 3级',
    location: '上海市浦东新区',
  }),
  'VirtualDeviceWeather/GetAirQuality': ({ world, query }) => ({
    ...placeOf(virtualDevice(world, query.number('Id'))),
    airQuality: { city: '上海', aqi: 68, level: 68, category: '良', pm10: 70, pm25: 41, no2: 38, so2: 7, co: 0.6, o3: 92 },
  }),
};

/** The device whose live id came as the body's `id`. */
function named({ world, body }: Call<Json<VirtualDeviceIdDto>>) {
  return virtualDevice(world, body().id);
}

/**
 * What counts is the written address, not the coordinates; an empty text means no address.
 */
function placeOf({ data }: Device) {
  return { hasAddress: Boolean(data.address), gettingAddress: false, supported: true };
}

/** A screen by its place or its name; the main one when neither is said. */
async function view({ data, life }: Device, wanted?: number | string) {
  // A device without a known configuration gets no views and 1 as its main view.
  const { views = [], mainView = 1 } = configurations[data.configureId ?? 0] ?? {};
  // View numbers start at 1, array places at 0. In a list of "a" and "b", the name "b" is found at
  // place 1 and becomes view 2, and the next line takes 1 off again to read it. A name that isn't
  // in the list becomes 0, so `drawing` receives undefined for it.
  const viewIndex = typeof wanted === 'string' ? views.indexOf(wanted) + 1 : (wanted ?? mainView);
  return { viewIndex, releasedConfigure: await drawing(views[viewIndex - 1], life.machine) };
}

/** What a gateway logs together: all numbers of a data source, and each of its groups. */
function historyItems({ variables }: Device, source?: string) {
  // Texts are left out, so a variable of type `String` is never offered as a channel.
  const numbers = [...variables.values()].map(({ kind }) => kind).filter(kind => kind.source === source && kind.type !== DataType.String);
  // A `Set` keeps the order of first appearance, so the groups, and with them the numbers below,
  // stay the same as long as the variables do.
  const groups = [...new Set(numbers.map(({ group }) => group))];
  // The item with everything comes first and takes uid 1. A source with the groups Water and Fan
  // thus gives H1 as 1, Water as 2 and Fan as 3. Channels are numbered from 1 within each item, so
  // one variable can have different channel uids in H1 and in its group.
  const items = [{ name: 'H1', kinds: numbers }, ...groups.map(name => ({ name, kinds: numbers.filter(({ group }) => group === name) }))];
  return items.map(({ name, kinds }, index) => ({
    uid: index + 1,
    name,
    channels: kinds.map((kind, channel) => ({ uid: channel + 1, name: kind.name, unit: kind.unit })),
  }));
}

/** Rows come oldest first; the sign of the limit says whether they follow the start or lead up to the end. */
function loggedRows({ world, body }: Call<Json<GetVirtualDeivceByRowHistoryData>>): Sent<VirtualDeviceRowHistoryDataDto> {
  const { virtualDeviceId, startTime, endTime, limit, channelNames = [], timeRange } = body();
  const device = virtualDevice(world, virtualDeviceId);
  // An empty start means from the beginning, an empty end means until now.
  const window = { start: startTime ? Date.parse(startTime) : 0, end: endTime ? Date.parse(endTime) : Date.now(), range: timeRange };
  // A limit of 50 takes up to 50 times counted from the start, -50 as many counted back from the
  // end. `recordedTimes` gets the bare count and the side separately.
  const times = recordedTimes(world, window, Math.abs(limit), limit > 0 ? 'start' : 'end');
  // The rows hold only times from `recordedTimes`; the device then supplies its values for each
  // time and the requested channels.
  return {
    rows: times.map(time => ({ time: isoTime(time), values: device.recordedAt(time, channelNames) })),
    isUnbind: !device.data.isBound,
  };
}
