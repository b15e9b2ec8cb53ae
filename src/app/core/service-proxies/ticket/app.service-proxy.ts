import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, id, list, named, number, text, value } from '../kit/field';
import { path } from '../kit/request';
import { AutoTriggerDto, SaveAutoTriggerDto } from './auto-trigger.service-proxy';
import { AggregateValueDto, BatchGetAlarmsDto, BatchGetDevicesDto, BatchGetEventsDto, ComparisonValueOptionDto, GetComparisonOptionDto } from './device-query.records';
import { DeviceGroupDto, DeviceModelDto, DeviceRegionDto, DeviceRow, DeviceStateCountDto, EnumAlarmLevels, EnumEventState, EnumShowAlarmState, HistoryAlarmDto, HistoryEventDto, VirtualDeviceCommunicationState } from './device.records';
import { DictionaryDto, SaveDictionaryDto } from './dictionary.records';
import { CurrentUserInfoDto, GetOrganizationUserResult, OrganizationDto, OrganizationUserDto, QueryUserDto, UserDetailInfoDto } from './organization.records';
import { PagedResultDto, pageOf } from './paging.records';
import { ReportTemplateDto, ReportTemplateListDto } from './report-template.service-proxy';
import { TicketTemplateListDto } from './ticket-template.service-proxy';
import { TicketDetailsDto, TicketDto, TicketForm, TicketStateEnum, TicketTypeEnum } from './ticket.records';

/** What the ticket service offers beside the clients of single subjects. Beware: some lists take the page size before the rows to skip, others after. */
@Injectable({ providedIn: 'root' })
export class AppServiceProxy extends TicketClient {
  // Users and organizations

  currentUser() {
    return this.get('currentUser', {}, CurrentUserInfoDto);
  }

  organizationUsersPost(body?: unknown) {
    return this.post('organizationUsers', body, list(GetOrganizationUserResult));
  }

  organizationUsersGet() {
    return this.get('organizationUsers', {}, list(OrganizationUserDto));
  }

  users(body?: QueryUserDto) {
    return this.post('users', body, list(UserDetailInfoDto));
  }

  organizations() {
    return this.get('organizations', {}, list(OrganizationDto));
  }

  // Auto triggers

  autoTriggerPost(body?: SaveAutoTriggerDto) {
    return this.post('autoTrigger', body, value);
  }

  autoTriggerDelete(body?: string[]) {
    return this.delete('autoTrigger', {}, undefined, body);
  }

  autoTriggerConfig(body?: unknown) {
    return this.post('autoTriggerConfig', body, value);
  }

  copyAutoTrigger(sourceAutoTriggerId: string, body?: unknown) {
    return this.post(path('{sourceAutoTriggerId}/copyAutoTrigger', { sourceAutoTriggerId }), body, value);
  }

  autoTriggersGet(name?: string, sorting?: string, skipCount?: number, maxResultCount?: number) {
    return this.get('autoTriggers', { Name: name, Sorting: sorting, SkipCount: skipCount, MaxResultCount: maxResultCount }, pageOf<AutoTriggerDto>());
  }

  // Dictionaries

  dictionaryPost(body?: SaveDictionaryDto) {
    return this.post('dictionary', body);
  }

  dictionaryPatch(id: string, body?: SaveDictionaryDto) {
    return this.patch(path('dictionary/{id}', { id }), body);
  }

  dictionaryGet(id: string) {
    return this.get(path('dictionary/{id}', { id }), {}, DictionaryDto);
  }

  dictionaryDelete(id: string) {
    return this.delete(path('dictionary/{id}', { id }));
  }

  allDictionaries = this.getBy('allDictionaries', { name: text, key: text, ticketTemplateId: text, enable: boolean, isPublic: boolean, isSystem: boolean, sorting: text, skipCount: number, maxResultCount: number }, list(DictionaryDto));

  dictionaries = this.getBy('dictionaries', { name: text, key: text, ticketTemplateId: text, enable: boolean, isPublic: boolean, isSystem: boolean, sorting: text, skipCount: number, maxResultCount: number }, pageOf<DictionaryDto>());

  // Devices, alarms and events

  alarms = this.getBy(
    'alarms',
    {
      virtualDeviceId: id,
      triggeredStartTime: date,
      triggeredEndTime: date,
      state: code<EnumShowAlarmState>(),
      alarmLevel: code<EnumAlarmLevels>(),
      alarmName: text,
      deviceName: text,
      alarmGroupName: text,
      malfunctionCode: text,
      halvaneVariableName: text,
      recoveryStartTime: date,
      recoveryEndTime: date,
      confirmStartTime: date,
      confirmEndTime: date,
      alarmNames: list(text),
      sorting: text,
      maxResultCount: number,
      skipCount: number,
    },
    pageOf<HistoryAlarmDto>(),
  );

  events = this.getBy(
    'events',
    { virtualDeviceId: id, triggeredStartTime: date, triggeredEndTime: date, state: code<EnumEventState>(), eventName: text, deviceName: text, eventGroupName: text, halvaneVariableName: text, recoveryStartTime: date, recoveryEndTime: date, sorting: text, maxResultCount: number, skipCount: number },
    pageOf<HistoryEventDto>(),
  );

  devices = this.getBy(
    'devices',
    { deviceIds: list(id), deviceName: text, serialNumber: text, deviceModelId: id, deviceGroupId: id, provinceId: id, cityId: id, districtId: id, deviceCommunicateState: code<VirtualDeviceCommunicationState>(), sorting: text, maxResultCount: number, skipCount: number },
    pageOf<DeviceRow>(),
  );

  deviceModels(modelName?: string) {
    return this.get('deviceModels', { modelName }, list(DeviceModelDto));
  }

  deviceGroups(displayName?: string) {
    return this.get('deviceGroups', { displayName }, list(DeviceGroupDto));
  }

  deviceRegions() {
    return this.get('deviceRegions', {}, list(DeviceRegionDto));
  }

  aggregateValue() {
    return this.get('aggregateValue', {}, AggregateValueDto);
  }

  batchDevices(body?: BatchGetDevicesDto) {
    return this.post('batchDevices', body, PagedResultDto);
  }

  batchAlarms(body?: BatchGetAlarmsDto) {
    return this.post('batchAlarms', body, PagedResultDto);
  }

  batchEvents(body?: BatchGetEventsDto) {
    return this.post('batchEvents', body, PagedResultDto);
  }

  deviceStateCount(rules?: string[], sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('deviceStateCount', { Rules: rules, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, DeviceStateCountDto);
  }

  // The values that a rule can compare with

  deviceNameOptions(body?: GetComparisonOptionDto) {
    return this.post('deviceNameOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  deviceSerialNumberOptions(body?: GetComparisonOptionDto) {
    return this.post('deviceSerialNumberOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  communicationDeviceSnsOptions(body?: GetComparisonOptionDto) {
    return this.post('communicationDeviceSnsOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  deviceGroupOptions(body?: GetComparisonOptionDto) {
    return this.post('deviceGroupOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  deviceModelOptions(body?: GetComparisonOptionDto) {
    return this.post('deviceModelOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  alarmNameOptions(body?: GetComparisonOptionDto) {
    return this.post('alarmNameOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  alarmGroupOptions(body?: GetComparisonOptionDto) {
    return this.post('alarmGroupOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  eventNameOptions(body?: GetComparisonOptionDto) {
    return this.post('eventNameOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  eventGroupOptions(body?: GetComparisonOptionDto) {
    return this.post('eventGroupOptions', body, pageOf<ComparisonValueOptionDto>());
  }

  // Report templates

  reportTemplatePost(body?: ReportTemplateDto) {
    return this.post('reportTemplate', body, value);
  }

  reportTemplatePatch(body?: ReportTemplateDto) {
    return this.patch('reportTemplate', body, value);
  }

  reportTemplateDelete(body?: string[]) {
    return this.delete('reportTemplate', {}, list(value), body);
  }

  copyReportTemplate(body?: ReportTemplateDto) {
    return this.post('copyReportTemplate', body, value);
  }

  reportTemplateList(name?: string, sorting?: string, skipCount?: number, maxResultCount?: number) {
    return this.get('ReportTemplateList', { Name: name, Sorting: sorting, SkipCount: skipCount, MaxResultCount: maxResultCount }, pageOf<ReportTemplateListDto>());
  }

  // Tickets and their templates

  /** Creates a ticket. */
  ticketPost(body?: TicketForm) {
    return this.post('ticket', body);
  }

  /** Everybody's tickets; `MyServiceProxy` has the user's own. `sorting` is "Asc" or "Desc". */
  tickets = this.getBy('tickets', { keywords: named('keywords', text), type: code<TicketTypeEnum>(), state: code<TicketStateEnum>(), templateId: text, creationTime: date, completedAt: date, sorting: text, skipCount: number, maxResultCount: number }, pageOf<TicketDto>());

  ticketGet(id: string) {
    return this.get(path('ticket/{id}', { id }), {}, TicketDetailsDto);
  }

  ticketTemplateDelete(body?: string[]) {
    return this.delete('TicketTemplate', {}, list(value), body);
  }

  copyTicketTemplate(sourceTemplateId: string, body?: unknown) {
    return this.post(path('{sourceTemplateId}/CopyTicketTemplate', { sourceTemplateId }), body, value);
  }

  ticketTemplateList = this.getBy('TicketTemplateList', { name: text, enable: boolean, sorting: text, skipCount: number, maxResultCount: number }, pageOf<TicketTemplateListDto>());
}
