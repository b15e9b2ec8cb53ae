import { Badge } from '../../share/badge';

/** How far a repair has come. Its progress entries have codes of their own. */
export enum RepairState {
  Wait = 0,
  Dispatched = 10,
  Received = 20,
  Completed = 999,
}

export const repairBadges: Record<number, Badge | undefined> = {
  [RepairState.Wait]: { name: 'Repair.Wait', color: 'var(--wait-repair-color)' },
  [RepairState.Dispatched]: { name: 'Repair.Dispatched', color: 'var(--dispatched-order-color)', isDark: true },
  [RepairState.Received]: { name: 'Repair.Received', color: 'var(--processing-order-color)' },
  [RepairState.Completed]: { name: 'Repair.Completed', color: 'var(--completed-order-color)' },
};
