/** The app's clients of the platform, by the names that their services have on the wire. From them each route knows what it is sent and must answer. */
export interface Services {
  /**
   * The inline `import(...)` names a type and is erased on compiling, so listing a client here
   * loads nothing of the app when the sandbox runs. The key becomes the part of a route's name
   * before the operation, and has to be the wire's spelling, whatever the class is called.
   */
  Account: import('../../../src/app/core/service-proxies/platform/account.service-proxy').AccountServiceProxy;
  AppUserDeviceInfo: import('../../../src/app/core/service-proxies/platform/app-user-device-info.service-proxy').AppUserDeviceInfoServiceProxy;
  Carrier: import('../../../src/app/core/service-proxies/platform/carrier.service-proxy').CarrierServiceProxy;
  ConfigureOperationHistories: import('../../../src/app/core/service-proxies/platform/configure-operation-histories.service-proxy').ConfigureOperationHistoriesServiceProxy;
  Configure: import('../../../src/app/core/service-proxies/platform/configure.service-proxy').ConfigureServiceProxy;
  DataDictionary: import('../../../src/app/core/service-proxies/platform/data-dictionary.service-proxy').DataDictionaryServiceProxy;
  DeviceCustomField: import('../../../src/app/core/service-proxies/platform/device-custom-field.service-proxy').DeviceCustomFieldServiceProxy;
  DeviceDataSource: import('../../../src/app/core/service-proxies/platform/device-data-source.service-proxy').DeviceDataSourceServiceProxy;
  DeviceForceIssue: import('../../../src/app/core/service-proxies/platform/device-force-issue.service-proxy').DeviceForceIssueServiceProxy;
  DeviceGroup: import('../../../src/app/core/service-proxies/platform/device-group.service-proxy').DeviceGroupServiceProxy;
  /**
   * Route names join this key to a method name with its first letter made a capital:
   * 'DeviceMap/GetMapDeviceRefreshTime' is accepted because the client has a method of that name,
   * give or take the case of the first letter. Without this entry the type checker would refuse
   * the 'DeviceMap/...' routes.
   */
  DeviceMap: import('../../../src/app/core/service-proxies/platform/device-map.service-proxy').DeviceMapServiceProxy;
  /**
   * One client's operations may be answered from several route files:
   * 'Device/GetUserNotificationsUnreadCount' stands with the notifications,
   * 'Device/GetDeviceForRepair' with the repairs. The keys of `PlatformRoutes` are optional, so
   * each file gives its share, and the type checker does not report an operation that nobody
   * answers.
   */
  Device: import('../../../src/app/core/service-proxies/platform/device.service-proxy').DeviceServiceProxy;
  FaultType: import('../../../src/app/core/service-proxies/platform/fault-type.service-proxy').FaultTypeServiceProxy;
  HistoryAlarm: import('../../../src/app/core/service-proxies/platform/history-alarm.service-proxy').HistoryAlarmServiceProxy;
  HistoryEvent: import('../../../src/app/core/service-proxies/platform/history-event.service-proxy').HistoryEventServiceProxy;
  /**
   * Answers are checked against what the client's method returns, wrapped in `Sent`. That makes
   * fields optional at every depth, so a curve point whose `value` is undefined still passes.
   */
  HistoryVariableData: import('../../../src/app/core/service-proxies/platform/history-variable-data.service-proxy').HistoryVariableDataServiceProxy;
  /**
   * `body()` in 'Notification/SetNotificationAsRead' gets its type from the last parameter of the
   * client's method. A parameter added behind the body would therefore change what the route
   * believes it is sent.
   */
  Notification: import('../../../src/app/core/service-proxies/platform/notification.service-proxy').NotificationServiceProxy;
  Ostrel: import('../../../src/app/core/service-proxies/platform/ostrel.service-proxy').OstrelServiceProxy;
  Profile: import('../../../src/app/core/service-proxies/platform/profile.service-proxy').ProfileServiceProxy;
  RealTimeVariable: import('../../../src/app/core/service-proxies/platform/real-time-variable.service-proxy').RealTimeVariableServiceProxy;
  Region: import('../../../src/app/core/service-proxies/platform/region.service-proxy').RegionServiceProxy;
  ReleasedConfigure: import('../../../src/app/core/service-proxies/platform/released-configure.service-proxy').ReleasedConfigureServiceProxy;
  ReleasedDataSource: import('../../../src/app/core/service-proxies/platform/released-data-source.service-proxy').ReleasedDataSourceServiceProxy;
  /**
   * The route '/Gallary/GetRleasedGraphState' is not typed from this client: its key starts with a
   * slash, which makes it a whole path.
   */
  ReleasedGraph: import('../../../src/app/core/service-proxies/platform/released-graph.service-proxy').ReleasedGraphServiceProxy;
  /**
   * A route may also give undefined, as 'ReleasedVariable/GetVariableWithValueTransform' does for
   * a variable it can't find.
   */
  ReleasedVariable: import('../../../src/app/core/service-proxies/platform/released-variable.service-proxy').ReleasedVariableServiceProxy;
  RepairProgress: import('../../../src/app/core/service-proxies/platform/repair-progress.service-proxy').RepairProgressServiceProxy;
  /**
   * 'Repair/GetRepairDetail' is checked against this client, but '/Repair/GetImage' and
   * '/Repair/UploadTempFile' are whole paths, with unknown input and unknown result. A leading
   * slash on an operation's key thus switches off the check of its name and its types.
   */
  Repair: import('../../../src/app/core/service-proxies/platform/repair.service-proxy').RepairServiceProxy;
  Session: import('../../../src/app/core/service-proxies/platform/session.service-proxy').SessionServiceProxy;
  Tenant: import('../../../src/app/core/service-proxies/platform/tenant.service-proxy').TenantServiceProxy;
  /**
   * Being listed here says nothing about who may call: `OpenRoutes` and `Routes` are both built
   * from this interface, and the table that a route stands in decides whether `user` may be
   * missing.
   */
  TokenAuth: import('../../../src/app/core/service-proxies/platform/token-auth.service-proxy').TokenAuthServiceProxy;
  UserLocation: import('../../../src/app/core/service-proxies/platform/user-location.service-proxy').UserLocationServiceProxy;
  UserOrganization: import('../../../src/app/core/service-proxies/platform/user-organization.service-proxy').UserOrganizationServiceProxy;
  UserPhoneNumber: import('../../../src/app/core/service-proxies/platform/user-phone-number.service-proxy').UserPhoneNumberServiceProxy;
  UserRegistration: import('../../../src/app/core/service-proxies/platform/user-registration.service-proxy').UserRegistrationServiceProxy;
  UserResetPassword: import('../../../src/app/core/service-proxies/platform/user-reset-password.service-proxy').UserResetPasswordServiceProxy;
  VirtualDeviceAlarm: import('../../../src/app/core/service-proxies/platform/virtual-device-alarm.service-proxy').VirtualDeviceAlarmServiceProxy;
  VirtualDeviceConfigureView: import('../../../src/app/core/service-proxies/platform/virtual-device-configure-view.service-proxy').VirtualDeviceConfigureViewServiceProxy;
  VirtualDeviceConfigure: import('../../../src/app/core/service-proxies/platform/virtual-device-configure.service-proxy').VirtualDeviceConfigureServiceProxy;
  VirtualDeviceDataSourceBind: import('../../../src/app/core/service-proxies/platform/virtual-device-data-source-bind.service-proxy').VirtualDeviceDataSourceBindServiceProxy;
  VirtualDeviceDataSource: import('../../../src/app/core/service-proxies/platform/virtual-device-data-source.service-proxy').VirtualDeviceDataSourceServiceProxy;
  VirtualDeviceHistoryData: import('../../../src/app/core/service-proxies/platform/virtual-device-history-data.service-proxy').VirtualDeviceHistoryDataServiceProxy;
  VirtualDeviceOperationHistories: import('../../../src/app/core/service-proxies/platform/virtual-device-operation-histories.service-proxy').VirtualDeviceOperationHistoriesServiceProxy;
  /**
   * A route may answer with a promise although the client's method returns an Observable:
   * `RouteOf` takes the result type out of the Observable, and `Route` accepts it plain or
   * promised.
   */
  VirtualDeviceVideo: import('../../../src/app/core/service-proxies/platform/virtual-device-video.service-proxy').VirtualDeviceVideoServiceProxy;
  VirtualDeviceWeather: import('../../../src/app/core/service-proxies/platform/virtual-device-weather.service-proxy').VirtualDeviceWeatherServiceProxy;
  VirtualDevice: import('../../../src/app/core/service-proxies/platform/virtual-device.service-proxy').VirtualDeviceServiceProxy;
  WorkAttendance: import('../../../src/app/core/service-proxies/platform/work-attendance.service-proxy').WorkAttendanceServiceProxy;
  WorkOrderProgress: import('../../../src/app/core/service-proxies/platform/work-order-progress.service-proxy').WorkOrderProgressServiceProxy;
  /**
   * The keys that follow hold a slash of their own, hence the quotes. Their route names have two:
   * 'fsm/ServiceRequest/' and then the operation.
   */
  WorkOrder: import('../../../src/app/core/service-proxies/platform/work-order.service-proxy').WorkOrderServiceProxy;
  'fsm/H5ServiceRequest': import('../../../src/app/core/service-proxies/field-service/h5-service-request.service-proxy').H5ServiceRequestServiceProxy;
  'fsm/ServiceRequestMobile': import('../../../src/app/core/service-proxies/field-service/service-request-mobile.service-proxy').ServiceRequestMobileServiceProxy;
  'fsm/ServiceRequest': import('../../../src/app/core/service-proxies/field-service/service-request.service-proxy').ServiceRequestServiceProxy;
}

/** The app's clients of the ticket service. */
export interface TicketServices {
  /**
   * Unlike the platform's, these route names keep the method's own spelling and add the HTTP
   * method and address: "App/ticketGet: GET ticket/{id}". Client, operation and HTTP method are
   * checked, but the address is plain `string` to the type checker, so a slip in it goes unnoticed
   * there.
   */
  App: import('../../../src/app/core/service-proxies/ticket/app.service-proxy').AppServiceProxy;
  AutoTrigger: import('../../../src/app/core/service-proxies/ticket/auto-trigger.service-proxy').AutoTriggerServiceProxy;
  /**
   * A client apart from `AutoTrigger`, one letter away. A route under the wrong one of the two is
   * refused unless both clients have a method of that name.
   */
  AutoTriggers: import('../../../src/app/core/service-proxies/ticket/auto-triggers.service-proxy').AutoTriggersServiceProxy;
  CurrentUser: import('../../../src/app/core/service-proxies/ticket/current-user.service-proxy').CurrentUserServiceProxy;
  Dictionary: import('../../../src/app/core/service-proxies/ticket/dictionary.service-proxy').DictionaryServiceProxy;
  My: import('../../../src/app/core/service-proxies/ticket/my.service-proxy').MyServiceProxy;
  Report: import('../../../src/app/core/service-proxies/ticket/report.service-proxy').ReportServiceProxy;
  ReportTemplate: import('../../../src/app/core/service-proxies/ticket/report-template.service-proxy').ReportTemplateServiceProxy;
  Statistics: import('../../../src/app/core/service-proxies/ticket/statistics.service-proxy').StatisticsServiceProxy;
  Step: import('../../../src/app/core/service-proxies/ticket/step.service-proxy').StepServiceProxy;
  Subscribed: import('../../../src/app/core/service-proxies/ticket/subscribed.service-proxy').SubscribedServiceProxy;
  /**
   * The HTTP method in a route's name must be one of the five in `Method`, written in capitals.
   */
  Ticket: import('../../../src/app/core/service-proxies/ticket/ticket.service-proxy').TicketServiceProxy;
  TicketTemplate: import('../../../src/app/core/service-proxies/ticket/ticket-template.service-proxy').TicketTemplateServiceProxy;
}
