import type { Params } from '@angular/router';
import type { TenantNotification } from '../core/service-proxies/platform/notification.service-proxy';
import { VirtualDeviceMapState } from '../share/virtual-device/hub-records';

export type Notified = Partial<Pick<TenantNotification, 'notificationName' | 'data' | 'creationTime'>>;

interface Look {
  /** What the notification's name must be, or begin with. */
  name: RegExp;
  icon: string;
  avatar: string;
  /** The key of its title, or the property that holds it. */
  title: { key: string } | { property: string };
}

/** The first that fits holds. */
const looks: Look[] = [
  { name: /^Repair/, icon: 'repair', avatar: 'm-repair-avatar', title: { key: 'Repair.Repair' } },
  { name: /^MaintenancePlan/, icon: 'maintenance', avatar: 'm-maintenance-avatar', title: { key: 'Maintain.Maintenance' } },
  { name: /^WorkOrder/, icon: 'workorder', avatar: 'm-workerOrder-avatar', title: { key: 'WorkOrder.WorkOrder' } },
  { name: /^Device\.AlarmTriggered$/, icon: 'alarm', avatar: 'm-alarm-avatar', title: { property: '0' } },
  { name: /^Device\.ElectronicFenceAlarmTriggered$/, icon: 'alarm', avatar: 'm-alarm-avatar', title: { property: 'deviceName' } },
  { name: /^Device\.EventTriggered$/, icon: 'event', avatar: 'm-system-avatar', title: { property: '0' } },
  { name: /^App\.CustomManualNotification$/, icon: 'system', avatar: 'm-system-avatar', title: { property: 'title' } },
  { name: /^/, icon: 'system', avatar: 'm-system-avatar', title: { key: 'System' } },
];

interface Message {
  /** The property that holds what it says. */
  content: string;
  /** The property that holds when it happened, where that isn't when the notification was made. */
  time?: string;
  /** Where it leads, and which properties the address takes. One without a target has a page of its own. */
  target?: { path: string; query: Record<string, string>; fixed?: Params };
}

const machine: Message = {
  content: '1',
  time: '2',
  target: {
    path: '/main/device-center/device-detail',
    query: { virtualDeviceId: 'virtualDeviceId', deviceId: 'deviceId', name: '0' },
    // What has just sent something is on the line.
    fixed: { virtualDeviceState: VirtualDeviceMapState.Connected },
  },
};
const repair: Message = {
  content: 'description',
  target: { path: '/main/work-center/repair/repair-detail', query: { repairId: 'id' } },
};
const workOrder: Message = {
  content: 'description',
  target: { path: '/main/work-center/work-order/work-order-detail', query: { workOrderId: 'id' } },
};

const messages: Record<string, Message | undefined> = {
  'Device.AlarmTriggered': machine,
  'Device.EventTriggered': machine,
  'Device.ElectronicFenceAlarmTriggered': { content: 'name' },
  'Repair.NewRepairSumbitted': repair,
  'Repair.NewRepairAssigned': repair,
  'Repair.RepairAccepted': repair,
  'Repair.RepairCompleted': repair,
  'WorkOrder.NewWorkOrderCreated': workOrder,
  'WorkOrder.WorkOrderAccepted': workOrder,
  'WorkOrder.CompletedWorkOrder': workOrder,
  'WorkOrder.TodoTicket': { content: 'description' },
  'MaintenancePlan.ToWarranty': { content: 'description' },
  'App.CustomManualNotification': { content: 'content' },
};

export function lookOf({ notificationName = '' }: Notified): Look {
  return looks.find(({ name }) => name.test(notificationName))!;
}

export function messageOf({ notificationName = '' }: Notified): Message {
  return messages[notificationName] ?? { content: 'Message' };
}

/** The start of a text that would not fit beside the avatar on a screen of this width, in pixels. */
export function truncated(text: string, screenWidth: number): string {
  const limit = Math.round((screenWidth - 80) / 12);
  return text.length > limit ? text.slice(0, Math.max(limit - 3, 0)) + '...'.slice(0, limit) : text;
}
