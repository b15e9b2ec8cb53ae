export { linePoints, loadChart, timeMarkText } from './chart';
export type { Chart, ChartOption } from './chart';
export type { AlarmPush, VariableCommunicator } from './communication/variable/variable-communicator';
export { VariableDefinition, VariableState, VariableStateEnum, VariableValue } from './communication/variable/variable-records';
export type { WriteOutcome } from './communication/variable/write-outcome';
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
export { ConditionHelper } from './elements/shared/conditions/condition-helper';
export { ConditionItemsResultObserver } from './elements/shared/conditions/condition-items-result-observer';
export { BitConditonLogic, RelationalOperator } from './elements/shared/conditions/condition-records';
export { loadVideoPlayer, VIDEO_PLAYER } from './elements/video/video-player';
export type { VideoPlayer, VideoPlayerFactory } from './elements/video/video-player';
export { GuiModule } from './gui.module';
export type * from './gui/gui-context';
export { GuiComponent } from './gui/gui.component';
export { GuiView } from './gui/gui-view';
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
export { RemoteVariableCommunicator } from './remote/communication/variable/remote-variable-communicator';
export { RemoteGraphStore } from './remote/config/remote-graph-store';
export { RemoteImageStore } from './remote/config/remote-image-store';
export { RemoteViewStore } from './remote/config/remote-view-store';
export type * from './remote/remote-protocols';
export { DefaultLocalization, LOCALIZATION, Localization_zh_CN } from './localization';
export type { LocalizationTexts } from './localization';
export { ConsoleLoggerService, LOGGER_SERVICE_TOKEN } from './logger';
export type { LoggerService } from './logger';
export { ConfigIsEmptyError, GuiConsts, OperationHelper } from './shared';
