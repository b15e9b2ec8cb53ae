/*
 * Starts one sandbox platform and runs the app's own service proxies against it, once for each
 * operation in two tables. The tables are built while the module loads, from records of the
 * sandbox's world, and hold pairs of a title and a call that sends nothing until its test runs.
 * Questions must bring back a reply with something in it, which isEmpty judges; orders must
 * resolve to null. Both tables share the one sandbox, so what an order changes stays changed for
 * the tests after it, and the questions are therefore registered first. A new sign-in precedes
 * each test.
 */
import { Type } from '@angular/core';
import { DateTime } from 'luxon';
import { firstValueFrom, Observable } from 'rxjs';
import { afterAll, beforeEach, expect, test } from 'vitest';
import { StorageKeys } from '../src/abp/storage/storage-keys';
import { ServiceRequestMobileServiceProxy } from '../src/app/core/service-proxies/field-service/service-request-mobile.service-proxy';
import { CreateOrUpdateServiceRequestDto } from '../src/app/core/service-proxies/field-service/service-request.records';
import { AccountServiceProxy } from '../src/app/core/service-proxies/platform/account.service-proxy';
import {
  AppUserDeviceInfoDto,
  AppUserDeviceInfoServiceProxy,
} from '../src/app/core/service-proxies/platform/app-user-device-info.service-proxy';
import { CustomManualNotificationServiceProxy } from '../src/app/core/service-proxies/platform/custom-manual-notification.service-proxy';
import { DataDictionaryServiceProxy } from '../src/app/core/service-proxies/platform/data-dictionary.service-proxy';
import { DeviceCustomFieldServiceProxy } from '../src/app/core/service-proxies/platform/device-custom-field.service-proxy';
import {
  DeviceForceIssueServiceProxy,
  ForceIssueInputDto,
} from '../src/app/core/service-proxies/platform/device-force-issue.service-proxy';
import { DeviceMapServiceProxy, UpdateUserMapInfoDto } from '../src/app/core/service-proxies/platform/device-map.service-proxy';
import { DeviceServiceProxy, UpdateDeviceAddressDto } from '../src/app/core/service-proxies/platform/device.service-proxy';
import { HistoryAlarmServiceProxy } from '../src/app/core/service-proxies/platform/history-alarm.service-proxy';
import { HistoryEventServiceProxy } from '../src/app/core/service-proxies/platform/history-event.service-proxy';
import { HistoryVariableDataServiceProxy } from '../src/app/core/service-proxies/platform/history-variable-data.service-proxy';
import { EntityDtoOfGuid, NotificationServiceProxy } from '../src/app/core/service-proxies/platform/notification.service-proxy';
import { ProfileServiceProxy } from '../src/app/core/service-proxies/platform/profile.service-proxy';
import { RealTimeVariableServiceProxy } from '../src/app/core/service-proxies/platform/real-time-variable.service-proxy';
import {
  GetReleasedGraphStatesDto,
  GraphStateDto,
  ReleasedGraphServiceProxy,
} from '../src/app/core/service-proxies/platform/released-graph.service-proxy';
import { QueryRegionDto, RegionServiceProxy } from '../src/app/core/service-proxies/platform/region.service-proxy';
import { ReleasedVariableServiceProxy } from '../src/app/core/service-proxies/platform/released-variable.service-proxy';
import { RepairProgressServiceProxy } from '../src/app/core/service-proxies/platform/repair-progress.service-proxy';
import {
  AssignRepairWorkOrderDto,
  CreateRepairDto,
  GetMarkAsCompletedDto,
  RepairServiceProxy,
} from '../src/app/core/service-proxies/platform/repair.service-proxy';
import { SessionServiceProxy } from '../src/app/core/service-proxies/platform/session.service-proxy';
import { AuthenticateModel, TokenAuthServiceProxy } from '../src/app/core/service-proxies/platform/token-auth.service-proxy';
import { UserLocationServiceProxy } from '../src/app/core/service-proxies/platform/user-location.service-proxy';
import {
  UserResetPasswordServiceProxy,
  VerificationCodeInputDto,
} from '../src/app/core/service-proxies/platform/user-reset-password.service-proxy';
import { VirtualDeviceAlarmServiceProxy } from '../src/app/core/service-proxies/platform/virtual-device-alarm.service-proxy';
import { VirtualDeviceConfigureViewServiceProxy } from '../src/app/core/service-proxies/platform/virtual-device-configure-view.service-proxy';
import { VirtualDeviceConfigureServiceProxy } from '../src/app/core/service-proxies/platform/virtual-device-configure.service-proxy';
import { VirtualDeviceDataSourceServiceProxy } from '../src/app/core/service-proxies/platform/virtual-device-data-source.service-proxy';
import {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceHistoryDataServiceProxy,
} from '../src/app/core/service-proxies/platform/virtual-device-history-data.service-proxy';
import {
  CreateVirtualDeviceOperationHistoryDto,
  VirtualDeviceOperationHistoriesServiceProxy,
} from '../src/app/core/service-proxies/platform/virtual-device-operation-histories.service-proxy';
import { VirtualDeviceVideoServiceProxy } from '../src/app/core/service-proxies/platform/virtual-device-video.service-proxy';
import { VirtualDeviceWeatherServiceProxy } from '../src/app/core/service-proxies/platform/virtual-device-weather.service-proxy';
import { VirtualDeviceIdDto } from '../src/app/core/service-proxies/platform/virtual-device.records';
import {
  VirtualDeviceElementPasswordDto,
  VirtualDeviceServiceProxy,
} from '../src/app/core/service-proxies/platform/virtual-device.service-proxy';
import { WorkOrderProgressServiceProxy } from '../src/app/core/service-proxies/platform/work-order-progress.service-proxy';
import {
  CreateMaintenanceReportDto,
  EntityDtoOfInt32,
  WorkOrderServiceProxy,
} from '../src/app/core/service-proxies/platform/work-order.service-proxy';
import {
  SaveWorkAttendanceDto,
  VerifyLocationRangeDto,
  WorkAttendanceServiceProxy,
} from '../src/app/core/service-proxies/platform/work-attendance.service-proxy';
import { AppServiceProxy } from '../src/app/core/service-proxies/ticket/app.service-proxy';
import { DictionaryServiceProxy } from '../src/app/core/service-proxies/ticket/dictionary.service-proxy';
import { MyServiceProxy } from '../src/app/core/service-proxies/ticket/my.service-proxy';
import { QueryUserDto } from '../src/app/core/service-proxies/ticket/organization.records';
import { StatisticsServiceProxy } from '../src/app/core/service-proxies/ticket/statistics.service-proxy';
import { TicketTemplateServiceProxy } from '../src/app/core/service-proxies/ticket/ticket-template.service-proxy';
import { TicketServiceProxy } from '../src/app/core/service-proxies/ticket/ticket.service-proxy';
import { platformClients } from '../src/testing/platform-clients';
import { password } from './data/users';
import { startSandbox } from './server/sandbox';
import { signIn } from './server/testing';

/**
 * Awaited at the top level and not in a beforeAll, because the constants and tables below read
 * users, tickets and notifications out of the world while the module loads, and test.each needs
 * its complete table before any hook runs.
 */
const platform = await startSandbox({ devices: 20, drift: false });
// Registered outside of any group, so the platform stays up until the last row of both tables has
// run.
afterAll(() => platform.stop());

/**
 * Built once for the whole file. Each call asks it for a proxy by class, so a new row needs only
 * the class and no wiring of its own.
 */
const clients = platformClients(platform);

/**
 * The parameter list of an operation, taken from the proxy's own signature, so that a changed
 * signature shows up as a type error in the rows that use it. A member that is no function giving
 * an Observable yields never, which leaves no way to pass it to ask. Vitest does not check types
 * itself, so these errors appear only in a type check or an editor.
 */
type Arguments<C, M extends keyof C> = C[M] extends (...given: infer A) => Observable<unknown> ? A : never;

/** One operation, asked as a page asks it. */
function ask<C, M extends keyof C & string>(client: Type<C>, operation: M, ...given: Arguments<C, M>) {
  // Wrapped in a function so that the request waits for its test, when the sign-in has been done.
  // The method is called straight on the proxy, which keeps its this; picked out into a variable
  // first, it would lose it. The cast is needed because the compiler cannot see that C[M] is
  // callable. firstValueFrom settles on the first value and rejects if the Observable fails or
  // completes without one.
  const call = () => firstValueFrom((clients.get(client)[operation] as (...given: unknown[]) => Observable<unknown>)(...given));
  // The title comes first because %s in the test names prints the first element, as in
  // "DeviceServiceProxy.getDeviceGroups". Without as const the pair would be typed as an array of
  // strings or functions, and the tests could not call its second element.
  return [`${client.name}.${operation}`, call] as const;
}

// The first device is a boiler with everything there is, the seventh has alarms.
const deviceId = 1;
/**
 * Virtual devices have ids of their own: 100_001 belongs to deviceId 1 and 100_007 to the seventh
 * device. Both kinds are plain numbers, so the compiler does not notice when a row sends one where
 * the other is due.
 */
const id = 100_001;
/**
 * Questions about current alarms need a device on which some are still up. Where Alarms fills a
 * boiler with its 120 alarms, it ends every one of them, so such a device has a history but
 * nothing current.
 */
const alarmingId = 100_007;
/**
 * Fixed once, after the sandbox has started, so that what it was seeded with lies before endDate.
 * Seven days cover the seeded alarms: fillDay goes back less than twelve hours, and remember
 * starts six days before the latest midnight, which is less than seven days before its begin.
 * Luxon values are immutable, so the rows can share these two.
 */
const [startDate, endDate] = [DateTime.now().minus({ days: 7 }), DateTime.now()];
/**
 * The same week under the field names that the alarm and event history requests use, to be spread
 * into them.
 */
const triggered = { triggeredStartTime: startDate, triggeredEndTime: endDate };
/**
 * Name and address come from the same user, so that the rows which send both describe one account.
 * It is also the user that beforeEach signs in. The address is renamed to match the DTO field it
 * fills.
 */
const { userName, emailAddress: emailOrPhone } = platform.sandbox.world.users.all[0];

/**
 * The logs and the template steps are asked for through this one ticket, so its ids are known to
 * the world. With no tickets it would be undefined, and reading ticket.id would stop the whole
 * file while the table is built, before any test.
 */
const [ticket] = platform.sandbox.world.tickets.all;

/** Every operation that a page calls and that tells it something. Add yours with what the page sends. */
const questions = [
  ask(AppServiceProxy, 'alarms', { alarmName: '', deviceName: 'Boiler 1', maxResultCount: 25, skipCount: 0 }),
  ask(AppServiceProxy, 'devices', { deviceName: '', maxResultCount: 25, skipCount: 0 }),
  ask(AppServiceProxy, 'events', { deviceName: 'Boiler 1', maxResultCount: 25, skipCount: 0 }),
  ask(AppServiceProxy, 'organizations'),
  ask(AppServiceProxy, 'ticketGet', ticket.id),
  ask(AppServiceProxy, 'ticketTemplateList', { enable: true, skipCount: 0, maxResultCount: 25 }),
  ask(AppServiceProxy, 'tickets', { state: 'InProgress', sorting: 'Asc', skipCount: 0, maxResultCount: 25 }),
  ask(AppServiceProxy, 'users', new QueryUserDto({ orgIds: ['hamburg'], userIds: ['5'] })),
  ask(CustomManualNotificationServiceProxy, 'getNotificationGraphicContent', 1),
  ask(DataDictionaryServiceProxy, 'getDataDictionaryItemByCode', 'FaultType'),
  ask(DeviceCustomFieldServiceProxy, 'getFieldDetailForShow', deviceId),
  ask(DeviceMapServiceProxy, 'getDevicesForGaodeMap'),
  ask(DeviceMapServiceProxy, 'getMapDeviceRefreshTime'),
  ask(DeviceServiceProxy, 'getDeviceForRepair', deviceId),
  ask(DeviceServiceProxy, 'getDeviceForPunchTheClock', { selectedDeviceId: 3, maxResultCount: 20, skipCount: 0 }),
  ask(DeviceServiceProxy, 'getDeviceGroups'),
  ask(DeviceServiceProxy, 'getDeviceModels'),
  ask(DeviceServiceProxy, 'getDevices', {
    filter: '',
    selectedDeviceModelIds: [11, 12],
    selectedDeviceGroupId: 1,
    deviceState: [1, 4],
    isUnGroup: false,
    sorting: 'name',
    maxResultCount: 20,
  }),
  ask(DeviceServiceProxy, 'getGroupedDevices'),
  ask(DeviceServiceProxy, 'getOemDeviceInfo', deviceId),
  ask(DeviceServiceProxy, 'getUserNotificationsUnreadCount'),
  ask(DictionaryServiceProxy, 'batchGetItems', ['parts', 'consumables']),
  ask(HistoryAlarmServiceProxy, 'getCurrentAlarms', { virtualDeviceId: alarmingId, maxResultCount: 10 }),
  ask(HistoryAlarmServiceProxy, 'getHistoryAlarms', { virtualDeviceId: alarmingId, ...triggered }),
  ask(HistoryEventServiceProxy, 'getEventGroupNames', 501),
  ask(HistoryEventServiceProxy, 'getHistoryEvents', { virtualDeviceId: id, ...triggered }),
  ask(HistoryVariableDataServiceProxy, 'getHistoricalCurveDataByVariable', id, 'zone 01 temperature', startDate, endDate),
  ask(HistoryVariableDataServiceProxy, 'getVariablesHistoryData', {
    virtualDeviceId: id,
    variableNames: ['zone 01 temperature'],
    startDate,
    endDate,
    limit: -10,
    timeRange: 2,
  }),
  ask(MyServiceProxy, 'tickets', { state: 'Unprocessed' }),
  ask(NotificationServiceProxy, 'getMyNotifications', { type: '', state: 0, maxResultCount: 20, skipCount: 0 }),
  ask(NotificationServiceProxy, 'getNotificationTypes'),
  ask(NotificationServiceProxy, 'getPrivacyContent', true),
  ask(NotificationServiceProxy, 'getUserAgreementContent', false),
  ask(ProfileServiceProxy, 'getPasswordComplexitySetting'),
  ask(ProfileServiceProxy, 'getProfilePicture'),
  ask(RealTimeVariableServiceProxy, 'getRealTimeData', { virtualDeviceId: id }),
  ask(RealTimeVariableServiceProxy, 'getRealTimeDataFilter', id),
  ask(
    ReleasedGraphServiceProxy,
    'pullReleasedGraphStates',
    new GetReleasedGraphStatesDto({ releasedId: 502, states: [new GraphStateDto({ graphId: 1, stateIndex: 1 })] }),
  ),
  ask(RegionServiceProxy, 'queryRegion', new QueryRegionDto({ provinceId: '310000' })),
  ask(ReleasedVariableServiceProxy, 'getAllVariables', id, true, [1, 2, 4], 'name asc'),
  ask(ReleasedVariableServiceProxy, 'getVariableWithValueTransform', id, 'zone 01 temperature'),
  ask(RepairProgressServiceProxy, 'getProgresses', '1'),
  ask(RepairServiceProxy, 'getAssigners', 30, 0, 'lin'),
  ask(RepairServiceProxy, 'getMyRepairList', undefined, 10, 0),
  ask(RepairServiceProxy, 'getRepairContact'),
  ask(RepairServiceProxy, 'getRepairDetail', '1'),
  ask(RepairServiceProxy, 'getRepairList', undefined, 10, 10),
  ask(ServiceRequestMobileServiceProxy, 'getMobileServiceRequestDetail', 25),
  ask(ServiceRequestMobileServiceProxy, 'getMobileServiceRequests', { deviceName: '', priority: 0, maxResultCount: 10, skipCount: 0 }),
  ask(ServiceRequestMobileServiceProxy, 'getServiceRequestDevices', 'Boiler', undefined, 20, 0),
  ask(SessionServiceProxy, 'getCurrentLoginInformations'),
  ask(StatisticsServiceProxy, 'state', { keywords: 'inspection' }),
  ask(TicketServiceProxy, 'logs', ticket.id),
  ask(TicketTemplateServiceProxy, 'steps', ticket.template.id),
  ask(TokenAuthServiceProxy, 'authenticate', new AuthenticateModel({ userNameOrEmailAddressOrPhoneNumber: userName, password })),
  ask(UserLocationServiceProxy, 'getUserContact', 2),
  ask(UserLocationServiceProxy, 'getUserLocationsForMap'),
  ask(UserResetPasswordServiceProxy, 'checkEmailPhoneExist', new VerificationCodeInputDto({ emailOrPhone, userName })),
  ask(UserResetPasswordServiceProxy, 'checkUserName', userName),
  ask(VirtualDeviceAlarmServiceProxy, 'getCurrentAlarms', alarmingId),
  ask(VirtualDeviceAlarmServiceProxy, 'getHistoryAlarms', { dataSourceCode: '1', startDate, endDate, limit: -20, id: alarmingId }),
  ask(VirtualDeviceConfigureServiceProxy, 'getReleasedConfigureInfo', id),
  ask(VirtualDeviceConfigureViewServiceProxy, 'getReleasedConfigureMainView', id),
  ask(VirtualDeviceConfigureViewServiceProxy, 'getReleasedConfigureView', id, 2),
  ask(VirtualDeviceDataSourceServiceProxy, 'checkDataSourcesUnderCurrentAccount', new VirtualDeviceIdDto({ id })),
  ask(VirtualDeviceDataSourceServiceProxy, 'getVirtualDeviceDataSources', id),
  ask(VirtualDeviceHistoryDataServiceProxy, 'getHistoryDataItems', '1', id),
  ask(VirtualDeviceHistoryDataServiceProxy, 'postByRowHistoryData', rowsWanted()),
  ask(VirtualDeviceHistoryDataServiceProxy, 'pullHistoryData', rowsWanted()),
  ask(
    VirtualDeviceServiceProxy,
    'checkElementPasswordValid',
    new VirtualDeviceElementPasswordDto({ virtualDeviceId: id, elementPassword: '1234' }),
  ),
  ask(VirtualDeviceServiceProxy, 'isBound', new VirtualDeviceIdDto({ id })),
  ask(VirtualDeviceVideoServiceProxy, 'getVideoUrl', id, 'gate'),
  ask(VirtualDeviceWeatherServiceProxy, 'getAirQuality', id),
  ask(VirtualDeviceWeatherServiceProxy, 'getWeatherInfo', id),
  ask(WorkOrderProgressServiceProxy, 'getProgresses', '1'),
  ask(WorkOrderServiceProxy, 'getMyWorkOrderInfo', '1'),
  ask(WorkOrderServiceProxy, 'getMyWorkOrders', 512, undefined, 10, 0),
  ask(WorkAttendanceServiceProxy, 'getLatestWorkAttendanceRecord'),
  ask(WorkAttendanceServiceProxy, 'getWorkAttendances', '', undefined, 10, 0),
  ask(WorkAttendanceServiceProxy, 'getWorkConfigurations'),
  ask(
    WorkAttendanceServiceProxy,
    'verifyLocationRange',
    new VerifyLocationRangeDto({ longitude: 121.5, latitude: 31.2, deviceLongitude: 121.5, deviceLatitude: 31.2, range: 100 }),
  ),
];

/** Every operation that a page calls and that only has to be carried out. */
const orders = [
  ask(AccountServiceProxy, 'userSignOut'),
  ask(AppUserDeviceInfoServiceProxy, 'create', new AppUserDeviceInfoDto({ platform: 'Android' })),
  ask(DeviceForceIssueServiceProxy, 'forceIssue', new ForceIssueInputDto({ virtualDeviceId: String(id) })),
  ask(DeviceMapServiceProxy, 'updateUserMapInfo', new UpdateUserMapInfoDto({ zoomLevel: 9, longitude: '121.4', latitude: '31.2' })),
  ask(DeviceServiceProxy, 'updateDeviceAddress', new UpdateDeviceAddressDto({ id: deviceId, longitude: 121.4, latitude: 31.2 })),
  ask(NotificationServiceProxy, 'setAllNotificationsAsRead'),
  ask(NotificationServiceProxy, 'setNotificationAsRead', new EntityDtoOfGuid({ id: platform.sandbox.world.notifications.all[0].id })),
  ask(RepairServiceProxy, 'assignWorkOrder', new AssignRepairWorkOrderDto({ assignOrderId: '1', executorId: 1, executorName: 'Wei Lin' })),
  ask(RepairServiceProxy, 'createRepair', new CreateRepairDto({ deviceId: '1', faultDescription: 'Too loud' })),
  ask(RepairServiceProxy, 'deleteTempImage', 1, 2),
  ask(RepairServiceProxy, 'markAsCompleted', new GetMarkAsCompletedDto({ memo: 'Done by phone', repairId: '6' })),
  ask(
    ServiceRequestMobileServiceProxy,
    'createOrUpdateServiceRequestAsync',
    new CreateOrUpdateServiceRequestDto({ companyName: 'Acme', priority: 1, serviceRequestDevices: [], serviceRequestDevicePictures: [] }),
  ),
  ask(UserResetPasswordServiceProxy, 'sendResetVerificationCode', new VerificationCodeInputDto({ emailOrPhone, userName })),
  ask(
    VirtualDeviceOperationHistoriesServiceProxy,
    'create',
    new CreateVirtualDeviceOperationHistoryDto({ virtualDeviceId: id, operationDescription: 'Pump on' }),
  ),
  ask(WorkOrderServiceProxy, 'acceptedWorkOrder', new EntityDtoOfInt32({ id: '5' })),
  ask(WorkOrderServiceProxy, 'completedWorkOrder', new CreateMaintenanceReportDto({ workOrderId: '5', isChangeOil: true })),
  ask(
    WorkAttendanceServiceProxy,
    'saveWorkAttendance',
    new SaveWorkAttendanceDto({ workAttendanceType: 0, isSucceed: true, workAttendanceErrorType: 0, longitude: 121.5, latitude: 31.2 }),
  ),
];

/**
 * Has to stay a function declaration: the table above calls it while the module loads, which works
 * only because declarations are hoisted. A const arrow function in this place would throw there.
 * It reads id, startDate and endDate, so those must be set before the table.
 */
function rowsWanted() {
  // A new object for each call, so the two history questions send equal requests without sharing
  // one instance.
  return new GetVirtualDeivceByRowHistoryData({
    virtualDeviceId: id,
    dataSourceCode: '1',
    startTime: startDate,
    endTime: endDate,
    limit: -50,
    hdataItemName: 'H1',
    channelNames: ['zone 01 temperature'],
  });
}

/** Whether there is nothing to read, or a record anywhere in it found none of its fields. Lists inside of rows may be empty. */
function isEmpty(reply: unknown, isInside = false): boolean {
  // Null or an empty string is no answer when it is the whole reply or the value of items. In any
  // other field, or as an element of a list, it is a legitimate value.
  if (reply === null || reply === '') return !isInside;
  // Numbers and booleans count as something to read even when they are 0 or false, so an unread
  // count of 0 passes.
  if (typeof reply !== 'object') return false;
  // For an array the entries are its indexes, "0", "1" and so on. None of these is "items", so the
  // rows of a list are judged as inside.
  const parts = Object.entries(reply);
  // One empty part is enough to fail the whole reply. { totalCount: 0, items: [] } is empty, since
  // items is judged like a reply of its own and has no rows. { items: [{ id: 1, pictures: [] }] }
  // is not, since pictures lies inside a row. An object without fields is empty at any depth, so
  // [{}] fails too.
  return parts.length ? parts.some(([key, part]) => isEmpty(part, key !== 'items')) : !(isInside && Array.isArray(reply));
}

// Runs before each row and not once, so that no test depends on the token of an earlier one, such
// as the row that calls userSignOut.
beforeEach(async () => {
  const { accessToken } = await signIn(platform.platformUrl, userName);
  // The clients were created before there was a token and are not handed one here. It is stored
  // under the app's own key, and each sign-in overwrites the one before.
  localStorage.setItem(StorageKeys.authToken, accessToken);
});

test.each(questions)('%s has an answer that the app can read', async (_, call) => {
  // The trip through JSON leaves what would be written as text: fields that are undefined
  // disappear, so a record whose fields were all missing becomes {} and isEmpty finds it. Dates
  // turn into strings and are not searched as objects. A reply of undefined has no JSON form, so
  // the parse throws and the test fails.
  const reply = JSON.parse(JSON.stringify(await call()));
  // The reply is given as the message because a failure would otherwise say only that true was not
  // false.
  expect(isEmpty(reply), JSON.stringify(reply)).toBe(false);
});

// Rows run in the order of the table and build on the same world: work order 5 is accepted by one
// row and completed by the next.
test.each(orders)('%s is carried out', async (_, call) => {
  // Only null passes. An undefined value or a body fails the matcher, and an error or an
  // Observable that ends without a value rejects the promise. The await keeps the test open until
  // that is settled.
  await expect(call()).resolves.toBeNull();
});
