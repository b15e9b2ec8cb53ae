/** The platform's codes of data types. */
export enum HalvaneDataType {
  Int32 = 1,
  Float = 2,
  Bool = 4,
  String = 8,
  Binary = 90,
  Hex = 99,
}
