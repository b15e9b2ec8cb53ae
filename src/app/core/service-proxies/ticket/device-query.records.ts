import { code, id, list, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';
import { EnumAlarmLevels } from './device.records';

export enum EnumComparisonOperator {
  Equal = 1,
  NotEqual = 2,
}

export class FilterRule extends record({ comparisonPredicate: value, comparisonOperator: code<EnumComparisonOperator>(), comparisonValues: list(value) }) {}
export class BatchGetDevicesDto extends record({ sorting: text, maxResultCount: number, skipCount: number, rules: list(value) }) {}
export class BatchGetAlarmsDto extends record({ sorting: text, maxResultCount: number, skipCount: number, rules: list(value) }) {}
export class BatchGetEventsDto extends record({ sorting: text, maxResultCount: number, skipCount: number, rules: list(value) }) {}

export class FilterDevicesDto extends record({ id, name: text, deviceModelId: id, deviceModelName: text, serialNumber: text, communicationDeviceSns: list(text), deviceGroupId: id, groupName: text, virtualDeviceId: id }) {}
export class FilterAlarmsDto extends record({ alarmName: text, virtualDeviceId: id, deviceName: text, alarmLevel: code<EnumAlarmLevels>(), alarmGroupName: text }) {}
export class FilterEventsDto extends record({ eventName: text, virtualDeviceId: id, deviceName: text, eventGroupName: text }) {}

/** Asks for a page of the values that a rule can compare with. */
export class GetComparisonOptionDto extends record({ sorting: text, maxResultCount: number, skipCount: number, displayName: text, values: list(value) }) {}
export class ComparisonValueOptionDto extends record({ displayName: text, value }) {}

/** All those values at once. */
export class AggregateValueDto extends record({ aggregateAlarmData: one(() => AggregateAlarmDataDto), aggregateDeviceData: one(() => AggregateDeviceDataDto), aggregateEventData: one(() => AggregateEventDataDto) }) {}
export class AggregateDeviceDataDto extends record({ names: list(() => ComparisonValueOption), models: list(() => ComparisonValueOption), groups: list(() => ComparisonValueOption), serialNumbers: list(() => ComparisonValueOption), communicationDeviceSns: list(() => ComparisonValueOption) }) {}
export class AggregateAlarmDataDto extends record({ names: list(() => ComparisonValueOption), alarmGroupNames: list(() => ComparisonValueOption) }) {}
export class AggregateEventDataDto extends record({ names: list(() => ComparisonValueOption), eventGroupNames: list(() => ComparisonValueOption) }) {}
export class ComparisonValueOption extends record({ displayName: text, value }) {}
