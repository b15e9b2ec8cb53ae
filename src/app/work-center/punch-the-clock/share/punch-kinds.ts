export enum EnumWorkAttendanceType {
  CheckIn = 0,
  CheckOut = 1,
  Inspection = 2,
}

export enum EnumWorkRuleType {
  Commute = 1,
  Inspection = 2,
}

/** The kinds of punches: their names and colours, the rule that each is judged by and where the latest of each stands. */
export const punchKinds = [
  {
    type: EnumWorkAttendanceType.CheckIn,
    name: 'PunchTheClock.CheckIn',
    color: 'var(--checkIn-punch-color)',
    isDark: false,
    rule: EnumWorkRuleType.Commute,
    latest: 'checkInRecord',
  },
  {
    type: EnumWorkAttendanceType.CheckOut,
    name: 'PunchTheClock.CheckOut',
    color: 'var(--checkOut-punch-color)',
    isDark: true,
    rule: EnumWorkRuleType.Commute,
    latest: 'checkOutRecord',
  },
  {
    type: EnumWorkAttendanceType.Inspection,
    name: 'PunchTheClock.Inspection',
    color: 'var(--inspection-punch-color)',
    isDark: false,
    rule: EnumWorkRuleType.Inspection,
    latest: 'inspectionRecord',
  },
] as const;

export type PunchKind = (typeof punchKinds)[number];
