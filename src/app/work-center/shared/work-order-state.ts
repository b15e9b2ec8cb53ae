import { Badge } from '../../share/badge';

/** How far an older work order has come. Plain codes, so that they fit the enumerations of every request. */
export const WorkOrderStatus = { Dispatched: 1, Processing: 512, Completed: 1024 } as const;

export enum WorkOrderType {
  BrokenDownMaintenance = 1,
  PlanMaintenance = 2,
}

export const workOrderBadges: Record<number, Badge | undefined> = {
  [WorkOrderStatus.Dispatched]: { name: 'WorkOrder.Dispatched', color: 'var(--dispatched-order-color)', isDark: true },
  [WorkOrderStatus.Processing]: { name: 'WorkOrder.Processing', color: 'var(--processing-order-color)' },
  [WorkOrderStatus.Completed]: { name: 'WorkOrder.Completed', color: 'var(--completed-order-color)' },
};

/** What a list of work orders can be narrowed to. */
export const workOrderStatusList = [
  { value: 0, name: 'All' },
  { value: WorkOrderStatus.Dispatched, name: 'WorkOrder.Dispatched' },
  { value: WorkOrderStatus.Processing, name: 'WorkOrder.Processing' },
  { value: WorkOrderStatus.Completed, name: 'WorkOrder.CompletedState' },
] as const;
