/*
 * Shows users the work orders they are to carry out and lets them accept and complete them. The
 * handlers look an order up in `world.repairs` and leave the change itself to that store, together
 * with the user who asked for it. `faultTypes` is used twice: it is the dictionary offered to the
 * app, and it turns the number chosen on completion back into a name.
 */
import type { MyWorkOrderDto } from '../../src/app/core/service-proxies/platform/work-order.service-proxy';
import { fullName } from '../data/people';
import type { WorkOrder } from '../data/repairs';
import { page } from './kit/paging';
import type { Routes, Sent } from './kit/route';
import { deviceRow } from './devices';
import { addresses, progress } from './repairs';
import { isoTime } from './shared';

/**
 * Ids are texts counted from "1" by position, so inserting or moving an entry changes the ids
 * after it.
 */
const faultTypes = [
  'Mechanical 机械',
  'Electrical 电气',
  'Hydraulic 液压',
  'Software 软件',
  'Wear of a part beyond its planned service life',
].map((name, index) => ({ id: String(index + 1), name }));

export const routes: Routes = {
  'WorkOrder/GetMyWorkOrders': ({ world, query, user }) => {
    const state = query.number('State');
    // State 0 counts as no filter here, just like a missing one.
    const mine = world.repairs.workOrders.filter(order => order.executorId === user.id && (!state || order.state === state));
    return page(mine, query, workOrderRow);
  },
  'WorkOrder/GetMyWorkOrderInfo': ({ world, query }) => {
    const order = world.repairs.workOrderById(query.text('Id'));
    const { name, serialNumber, deviceState } = deviceRow(order.device);
    const { customerName, customerPhoneNumber: customerConcat, dispatcher, executorId, type, repair, report } = order;
    // An order may have no repair behind it; `images` is then an empty list.
    return {
      workOrder: {
        ...workOrderRow(order),
        customerName,
        customerConcat,
        workOrderCreatorName: fullName(dispatcher),
        workOrderCreatorConcat: dispatcher.phoneNumber,
        executorId,
        workOrderType: type,
      },
      images: repair?.pictures.map(addresses) ?? [],
      device: { name, serialNumber, deviceState },
      report,
    };
  },
  'WorkOrder/AcceptedWorkOrder': ({ world, body, user }) => world.repairs.accept(world.repairs.workOrderById(body().id), user),
  'WorkOrder/CompletedWorkOrder': ({ world, body, user }) => {
    // Order id and fault number are split off so that they don't end up in the stored report,
    // which gets the name of the fault instead.
    const { workOrderId, faultType, ...report } = body();
    // The ids are texts and `faultType` is compared as a number, hence the conversion: 2 finds
    // "2", the electrical fault. A number that isn't listed leaves the name undefined.
    const faultTypeName = faultTypes.find(({ id }) => Number(id) === faultType)?.name;
    world.repairs.complete(world.repairs.workOrderById(workOrderId), { ...report, faultTypeName }, user);
  },
  'WorkOrderProgress/GetProgresses': ({ world, query }) =>
    world.repairs.workOrderById(query.text('workOrderId')).steps.map(step => progress(step)),
  'DataDictionary/GetDataDictionaryItemByCode': ({ query }) => ({ items: query.text('code') === 'FaultType' ? faultTypes : [] }),
};

function workOrderRow({ id, description, state, steps }: WorkOrder): Sent<MyWorkOrderDto> {
  // Id 42 gives "WO202600042". The first step dates the order, so an order needs at least one
  // step.
  return { serialNumber: `WO2026${String(id).padStart(5, '0')}`, description, state, creationTime: isoTime(steps[0].time), id };
}
