/*
 * Holds repairs and work orders in memory and moves them through their states. A report starts a
 * repair as Waiting, dispatch makes a work order of it, and accept and complete then move both on
 * together. A maintenance order takes the same way without a repair. Changes of state go through
 * advance, which checks the old state and adds a step, so a call out of order ends in a Refusal.
 */
import { Refusal } from '../answer';
import type { Device } from './devices';
import { fullName } from './people';
import type { User } from './users';

export enum RepairState {
  Waiting = 0,
  Dispatched = 10,
  Received = 20,
  Completed = 999,
}

export enum WorkOrderState {
  Dispatched = 1,
  Processing = 512,
  Completed = 1024,
}

export enum WorkOrderType {
  Repair = 1,
  Maintenance = 2,
}

/** One entry of a course. Repairs and work orders number their steps each in their own way. */
export interface Step<State extends number = number> {
  state: State;
  handlerName: string;
  time: number;
  memo?: string;
}

export interface Picture {
  thumbId: string;
  imageId: string;
}

export interface Repair {
  id: number;
  device: Device;
  creator: User;
  description?: string;
  contactName?: string;
  contactPhoneNumber?: string;
  state: RepairState;
  isCompletedByAssigner: boolean;
  pictures: Picture[];
  /**
   * These differ from RepairState: 0 reported, 20 dispatched, 30 accepted, 100 completed through
   * the work order, 200 marked as completed without one.
   */
  steps: Step<0 | 20 | 30 | 100 | 200>[];
}

/** What a report says; its fields are those that the app sends. */
export type Report = Record<string, unknown>;

export interface WorkOrder {
  id: number;
  type: WorkOrderType;
  device: Device;
  repair?: Repair;
  dispatcher: User;
  executorId: number;
  description?: string;
  customerName?: string;
  customerPhoneNumber?: string;
  state: WorkOrderState;
  report?: Report;
  /**
   * 0 ordered, 100 accepted, 200 completed. Accepting thus adds 100 here and 30 to the repair.
   */
  steps: Step<0 | 100 | 200>[];
}

/**
 * The fields in Given are required, the others may be left out.
 */
type New<T, Given extends keyof T> = Pick<T, Given> & Partial<T>;

/** Repairs and the older work orders that come of them, or of a maintenance plan. */
export class Repairs {
  /** Newest first, both. */
  readonly all: Repair[] = [];
  readonly workOrders: WorkOrder[] = [];

  byId(id: number | string | undefined): Repair {
    return found(this.all, id);
  }

  workOrderById(id: number | string | undefined): WorkOrder {
    return found(this.workOrders, id);
  }

  report(given: New<Repair, 'device' | 'creator'>, time = Date.now()): Repair {
    const steps = [step(0, given.creator, time)];
    // Given fields replace the defaults before them, even when they are present but undefined. The
    // steps come last and can't be replaced.
    const repair = { id: this.all.length + 1, state: RepairState.Waiting, isCompletedByAssigner: false, pictures: [], ...given, steps };
    this.all.unshift(repair);
    return repair;
  }

  /** Makes a repair the work order of one repairer. */
  dispatch(repair: Repair, given: New<WorkOrder, 'dispatcher' | 'executorId'>, time = Date.now()): WorkOrder {
    // Comes first, so that a repair that isn't Waiting is refused before a work order exists.
    advance(repair, RepairState.Waiting, RepairState.Dispatched, step(20, given.dispatcher, time));
    return this.order({ type: WorkOrderType.Repair, device: repair.device, repair, ...given }, time);
  }

  order(given: New<WorkOrder, 'type' | 'device' | 'dispatcher' | 'executorId'>, time = Date.now()): WorkOrder {
    const order = { id: this.workOrders.length + 1, state: WorkOrderState.Dispatched, ...given, steps: [step(0, given.dispatcher, time)] };
    this.workOrders.unshift(order);
    return order;
  }

  accept(order: WorkOrder, user: User, time = Date.now()) {
    checkExecutor(order, user);
    advance(order, WorkOrderState.Dispatched, WorkOrderState.Processing, step(100, user, time));
    if (order.repair) advance(order.repair, RepairState.Dispatched, RepairState.Received, step(30, user, time));
  }

  complete(order: WorkOrder, report: Report, user: User, time = Date.now()) {
    checkExecutor(order, user);
    advance(order, WorkOrderState.Processing, WorkOrderState.Completed, step(200, user, time));
    // The name comes last, so a field of the same name in the report can't replace it.
    order.report = { ...report, creatorUserName: fullName(user) };
    if (order.repair) advance(order.repair, RepairState.Received, RepairState.Completed, step(100, user, time));
  }

  /**
   * Goes past the work order straight to Completed, which works only while the repair is Waiting,
   * not once it is dispatched.
   */
  markAsCompleted(repair: Repair, memo: string | undefined, user: User, time = Date.now()) {
    advance(repair, RepairState.Waiting, RepairState.Completed, { ...step(200, user, time), memo });
  }
}

function found<T extends { id: number }>(rows: T[], id: number | string | undefined): T {
  // Ids may come as text: '12' finds 12. An undefined one becomes NaN, which equals nothing, and
  // so ends in the Refusal.
  const row = rows.find(each => each.id === Number(id));
  if (!row) throw new Refusal('It does not exist any more.');
  return row;
}

function step<State extends number>(state: State, user: User, time: number): Step<State> {
  return { state, handlerName: fullName(user), time };
}

/** Each step is taken once: two people may be at it at the same time. */
function advance<S, T>(work: { state: S; steps: T[] }, from: S, to: S, taken: T) {
  // Nothing is awaited between check and change, so of two calls for the same step the second
  // finds the new state and is refused.
  if (work.state !== from) throw new Refusal('Somebody else was quicker. 已被他人处理。');
  work.state = to;
  work.steps.push(taken);
}

function checkExecutor({ executorId }: WorkOrder, user: User) {
  if (executorId !== user.id) throw new Refusal('The work order is not yours.');
}
