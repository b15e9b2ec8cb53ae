export type { AlarmPush, VariableCommunicator } from './communication/variable/variable-communicator';
export { VariableDefinition, VariableState, VariableStateEnum, VariableValue } from './communication/variable/variable-records';
export { GetAlarmsArgs } from './config/alarm';
export type { AlarmPage, AlarmRow, AlarmsStore } from './config/alarm';
export { Graph, GraphResult, GraphType } from './config/graph';
export type { ExtendedStyle, GraphStore, ImageStore } from './config/graph';
export { GetHistoryDataArgs, HistoryDataModel, HistoryDataValue } from './config/history-data';
export type { HistoryDataStore } from './config/history-data';
export { GetVariableNameArgs } from './config/variable';
export type { VariableStore } from './config/variable';
export { ViewModel } from './config/view';
export type { ViewStore } from './config/view';
export { StringifyingMap } from './core/stringifying-map';
export type * from './gui/gui-context';
export {
  BarGraphDirection,
  BaseElementModel,
  BitSwitchOperation,
  DisplayDataType,
  Flicker,
  FlowDirectionType,
  IndicatorLightType,
  NumericalOperationType,
  SwitchType,
  ViewOperationType,
  ViewPopupBackdropType,
  ViewPopupLocationType,
  WordSwitchOperation,
} from './model/element-model';
export { Size } from './model/size';
export { State } from './model/state';
export type * from './remote/remote-protocols';
export { DefaultLocalization, LOCALIZATION, Localization_zh_CN } from './localization';
export { ConsoleLoggerService, LOGGER_SERVICE_TOKEN } from './logger';
export { ConfigIsEmptyError, GuiConsts, OperationHelper } from './shared';
