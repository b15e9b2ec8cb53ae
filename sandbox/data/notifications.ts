/*
 * Keeps a list of notifications in memory and fills it with 52 samples at the start. The
 * constructor takes alarms, events and fixed kinds in turn, sorts them by time and passes each to
 * add, which puts it in front. The list therefore stays newest first only if callers add in order
 * of time. Who has read what is a set of user ids on each notification, and unread filters by it.
 */
import type { Alarm, Alarms } from './alarms';
import type { Events, MachineEvent } from './events';
import type { User } from './users';

/**
 * The numbers follow from the order, Alarm 0 to System 7, so a member put in between renumbers
 * those after it.
 */
export enum NotificationType {
  Alarm,
  Event,
  Repair,
  WorkOrder,
  Maintenance,
  Message,
  Fence,
  System,
}

export interface Notification {
  id: string;
  name: string;
  type: NotificationType;
  properties: Record<string, unknown>;
  creationTime: number;
  /** The ids of the users who have read it. */
  readBy: Set<number>;
}

type Kind = Pick<Notification, 'name' | 'type' | 'properties'>;

const repair = (name: string, id: number, description: string): Kind => ({
  name: `Repair.${name}`,
  type: NotificationType.Repair,
  properties: { id, description },
});
const workOrder = (name: string, id: number, description: string): Kind => ({
  name: `WorkOrder.${name}`,
  type: NotificationType.WorkOrder,
  properties: { id, description },
});

const kinds: Kind[] = [
  repair('NewRepairSumbitted', 1, 'Boiler 1: the feed pump makes a grinding noise since this morning'),
  repair('NewRepairAssigned', 1, '请处理：一号锅炉给水泵异响'),
  repair('RepairAccepted', 2, 'Mara Holt has accepted the repair'),
  repair('RepairCompleted', 3, '维修已完成'),
  workOrder('NewWorkOrderCreated', 1, 'Replace the burner nozzle'),
  workOrder('WorkOrderAccepted', 1, 'The work order has been accepted'),
  workOrder('CompletedWorkOrder', 2, '工单已完成'),
  workOrder('TodoTicket', 3, 'A ticket is waiting for you: quarterly inspection of the pressure vessels in the north hall'),
  {
    name: 'MaintenancePlan.ToWarranty',
    type: NotificationType.Maintenance,
    properties: { description: 'The warranty of Boiler 1 ends in 30 days' },
  },
  {
    name: 'App.CustomManualNotification',
    type: NotificationType.Message,
    properties: {
      title: 'Power cut on Saturday 周六停电',
      content: 'The grid operator works on the feeder.',
      customNotificationId: 7,
      hasGraphicContent: true,
    },
  },
  {
    name: 'Device.ElectronicFenceAlarmTriggered',
    type: NotificationType.Fence,
    properties: { deviceName: 'Mobile Compressor', name: 'Construction site 工地', state: 1, alarmLevel: 2 },
  },
  { name: 'App.NewVersion', type: NotificationType.System, properties: { Message: 'The platform has a new version' } },
];

export class Notifications {
  /** Newest first. */
  readonly all: Notification[] = [];

  constructor(alarms: Alarms, events: Events, begin: number) {
    const seeds = Array.from({ length: 52 }, (_, index) => {
      // The slots are 45 minutes apart: index 0 lies 39 hours before begin, index 51 lies 45
      // minutes before it.
      const time = begin - (52 - index) * 2_700_000;
      const isPast = ({ triggeredTime }: { triggeredTime: number }) => triggeredTime <= time;
      const alarm = alarms.all.find(alarm => alarm.level === 3 && isPast(alarm));
      const event = events.all.find(isPast);
      // An alarm or event keeps the time at which it was triggered, which may be well before the
      // slot. Without one the turn gets shorter: 14 entries with both, 12 with neither.
      const all = [
        ...(alarm ? [{ kind: alarmRaised(alarm), time: alarm.triggeredTime }] : []),
        ...(event ? [{ kind: eventRaised(event), time: event.triggeredTime }] : []),
        ...kinds.map(kind => ({ kind, time })),
      ];
      return all[index % all.length];
    });
    // The slots rise by themselves, but an alarm's or event's own time can lie before that of
    // earlier slots.
    seeds.sort((one, other) => one.time - other.time);
    for (const [index, { kind, time }] of seeds.entries()) {
      const notification = this.add(kind, time);
      // The older half has been read by everybody.
      if (index < 26) for (let userId = 1; userId <= 5; userId++) notification.readBy.add(userId);
    }
  }

  unread(user: User) {
    return this.all.filter(({ readBy }) => !readBy.has(user.id));
  }

  add(kind: Kind, creationTime = Date.now()) {
    // The number comes from the list's length, so ids stay unique only while nothing is removed.
    // The first ends in 000000000001.
    const id = `5ca1ab1e-0000-4000-8000-${String(this.all.length + 1).padStart(12, '0')}`;
    // Notifications made from the same kind share its properties object, but each gets a readBy
    // set of its own.
    const notification = { ...kind, id, creationTime, readBy: new Set<number>() };
    this.all.unshift(notification);
    return notification;
  }
}

function eventRaised(event: MachineEvent): Kind {
  // An event's content takes the place of the message. Name and type stand after the spread, so
  // that they replace those of the alarm.
  return { ...alarmRaised({ ...event, message: event.content }), name: 'Device.EventTriggered', type: NotificationType.Event };
}

export function alarmRaised({ device, message, triggeredTime }: Pick<Alarm, 'device' | 'message' | 'triggeredTime'>): Kind {
  return {
    name: 'Device.AlarmTriggered',
    type: NotificationType.Alarm,
    properties: {
      '0': device.data.name,
      '1': message,
      '2': new Date(triggeredTime).toISOString(),
      deviceId: device.id,
      virtualDeviceId: device.virtualId,
    },
  };
}
