export enum EnumRequestPriorityType {
  HIGH = 0,
  MIDDLE = 1,
  LOW = 2,
}

export enum EnumRequestStatusType {
  HOLD = 0,
  APPROVE = 1,
  REJECT = 2,
}

export enum EnumRequestSourceType {
  CUSTOMERPHONE = 0,
  APP = 1,
  WEB = 2,
  EXTERNALORGANIZATION = 3,
  OTHER = 4,
}

export const priorities = [
  { value: EnumRequestPriorityType.HIGH, name: 'Status.High', color: 'var(--default-state-color1)' },
  { value: EnumRequestPriorityType.MIDDLE, name: 'Status.Middle', color: 'var(--default-state-color2)' },
  { value: EnumRequestPriorityType.LOW, name: 'Status.Low', color: 'var(--default-state-color3)' },
];

const creation = { time: 'creationTime', timeName: 'RequestManage.CreationTime' } as const;
const approval = { time: 'approveTime', timeName: 'RequestManage.ApproveTime' } as const;

/** With the time that a list tells of each. */
export const statuses = [
  { value: EnumRequestStatusType.HOLD, name: 'Status.Hold', ...creation },
  { value: EnumRequestStatusType.APPROVE, name: 'Status.Approve', ...approval },
  { value: EnumRequestStatusType.REJECT, name: 'Status.Reject', ...creation },
];

const sources: Record<number, string | undefined> = {
  [EnumRequestSourceType.CUSTOMERPHONE]: 'RequestManage.CustomerPhone',
  [EnumRequestSourceType.WEB]: 'RequestManage.Web',
  [EnumRequestSourceType.EXTERNALORGANIZATION]: 'RequestManage.ExternalOrganization',
  [EnumRequestSourceType.OTHER]: 'RequestManage.Other',
};

// Servers newer than the app may have codes that it doesn't know.

export function priorityOf(code: number | undefined) {
  return priorities.find(({ value }) => value === code) ?? priorities[1];
}

/** The key of its name. */
export function statusName(code: number | undefined): string {
  return (statuses.find(({ value }) => value === code) ?? statuses[0]).name;
}

/** The key of its name; this app's own has none, and reads the same in every language. */
export function sourceName(code: number | undefined): string {
  return sources[code ?? EnumRequestSourceType.APP] ?? 'APP';
}
