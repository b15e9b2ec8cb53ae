/* The fixed choices of a screen's settings. Screens store the numbers. */

/** Any element's settings, straight from its node: keys as the screen spells them. */
export class BaseElementModel {}

export enum BarGraphDirection {
  DownToUp = 0,
  UpToDown = 1,
  LeftToRight = 2,
  RightToLeft = 3,
}

export enum DateFormatType {
  YYMMDD = 0,
  MMDDYY = 1,
  DDMMYY = 2,
}

export enum DatetimeSeparatorType {
  Dot = 0,
  Line = 1,
  Slash = 2,
  CHS = 3,
}

export enum TimeFormatType {
  HHMM = 0,
  HHMMSS = 1,
}

export enum CurveType {
  Line = 0,
  BarGroup = 1,
  BarStack = 2,
}

export enum AxisRangeType {
  Auto = 0,
  Custom = 1,
}

export enum ImageFillType {
  Image = 0,
  Graph = 1,
}

/** Any other number means that nothing is scaled. */
export enum NumericalOperationType {
  ProportionalConversion = 2,
  Zoom = 4,
}

export enum FlowDirectionType {
  Positive = 0,
  Negative = 1,
}

export enum ViewBackgroundFillType {
  SolidColor = 0,
  Image = 1,
  Graph = 2,
}

export enum ViewPopupBackdropType {
  Shadow = 0,
  Musk = 1,
}

export enum ViewPopupLocationType {
  Center = 0,
  Custom = 1,
}

export enum DisplayDataType {
  Decimal = 0,
  Hex = 1,
  Binary = 2,
}

export enum SwitchType {
  Bit = 0,
  Word = 1,
}

export enum BitSwitchOperation {
  On = 0,
  Off = 1,
  Inverse = 2,
  /** 1 once held for a second, 0 on the release. */
  Restoration = 3,
}

export enum WordSwitchOperation {
  Add = 0,
  Subtract = 1,
  SetConstant = 2,
}

export enum IndicatorLightType {
  Bit = 0,
  Word = 1,
}

/** What blinks while a state shows a fault. */
export enum Flicker {
  Nothing = 0,
  Image = 1,
  Label = 2,
}

export enum ViewOperationType {
  ToggleView = 0,
  PopupView = 1,
  CloseView = 2,
  /** A handle that drags the open pop-up. */
  ControlView = 3,
}
