/**
 * The order matters: values count from 0, so DateTime is 3.
 */
export enum EnumDeviceFieldType {
  SingleLineText,
  MultiLineText,
  Number,
  DateTime,
}
