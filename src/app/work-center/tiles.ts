/**
 * Holds the table of tiles that lead to the kinds of work, in two titled groups. The work center
 * page takes it as it stands, in this order, and leaves out the tiles whose permission the user
 * hasn't been granted.
 */
interface Tile {
  /** The key of its caption. */
  name: string;
  icon: string;
  /** Below the work center. */
  path: string;
  /** Without which it isn't there. */
  permission?: string;
}

/**
 * The first segment of a path has to be a route of the work center module: `repair/all-repair`
 * loads the repair module, which resolves the rest.
 */
export const tileGroups: { title: string; tiles: Tile[] }[] = [
  {
    title: 'WorkOrder.AfterService',
    tiles: [
      { name: 'WorkCenter.CreatedManage', icon: 'work-order-create', path: 'work-order/work-order-creation' },
      { name: 'WorkCenter.All', icon: 'work-order-all', path: 'work-order/work-order-all' },
    ],
  },
  {
    title: 'WorkCenter.Other',
    tiles: [
      {
        name: 'WorkCenter.DemandManage',
        icon: 'demand-manage',
        path: 'repair/all-repair',
        permission: 'Pages.WorkCenter.DemandManage.RepairList.View',
      },
      { name: 'WorkCenter.PunchTheClockManage', icon: 'punch-the-clock', path: 'punch-the-clock/punch-the-clock-record' },
      { name: 'WorkCenter.RequestManage', icon: 'request-manage', path: 'request' },
      { name: 'WorkOrder.MyWorkOrder', icon: 'notifications-workorder', path: 'work-order' },
      { name: 'Repair.MyRepair', icon: 'notifications-repair', path: 'repair/my-repair' },
    ],
  },
];
