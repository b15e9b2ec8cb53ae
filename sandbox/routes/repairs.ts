/*
 * Takes a fault report from its pictures to its completion. Pictures are uploaded first and kept
 * in `world.tempFiles`; the report then refers to them by id, and `addresses` turns those ids into
 * paths that the open image route serves. Repairs live in `world.repairs`, which the lists, the
 * detail and the progress read, and which dispatching and completing change after `checkManager`
 * has let the user through.
 */
import type { MyRepairListDto, RepairImageUrlDto } from '../../src/app/core/service-proxies/platform/repair.service-proxy';
import { Answer, Refusal } from '../answer';
import { fullName } from '../data/people';
import type { Picture, Repair, Step } from '../data/repairs';
import type { User } from '../data/users';
import { page } from './kit/paging';
import type { OpenRoutes, Routes, Sent } from './kit/route';
import { deviceRow } from './devices';
import { deviceOf, isoTime } from './shared';

/** Technicians without an account, so that there are more than a list loads at once. */
const technicians = Array.from({ length: 60 }, (_, index) => ({ name: `Technician ${index + 1}`, value: String(index + 201) }));

export const openRoutes: OpenRoutes = {
  '/Repair/GetImage': ({ world, query }) => {
    const file = world.tempFiles.get(query.text('name'));
    if (!file) throw new Refusal('There is no such picture.', { status: 404 });
    return new Answer(file.content, file.type);
  },
};

export const routes: Routes = {
  'Device/GetDeviceForRepair': ({ world, query }) => deviceRow(deviceOf(world, query.number('Id'))),
  'Repair/GetRepairContact': ({ user }) => ({ name: fullName(user), phoneNumber: user.phoneNumber }),
  '/Repair/UploadTempFile': async ({ world, form }) => {
    // The upload must use exactly this field name. A missing field, or plain text in it, is
    // refused with a 400.
    const file = (await form()).get('ionicfile');
    if (!(file instanceof File)) throw new Refusal('The picture is missing.', { status: 400 });
    // The one file is stored twice, so that thumbnail and picture have ids of their own, as the
    // client sends and deletes them separately. No smaller version is made.
    const picture = { thumbId: await world.tempFiles.add(file), imageId: await world.tempFiles.add(file) };
    return { ...picture, ...addresses(picture) };
  },
  'Repair/DeleteTempImage': ({ world, query }) => {
    world.tempFiles.remove(query.text('ThumbId'));
    world.tempFiles.remove(query.text('ImageId'));
  },
  'Repair/CreateRepair': ({ world, body, user }) => {
    const { deviceId, faultDescription: description, images, contactName, contactPhoneNumber } = body();
    // The ids are turned into strings, the form in which `addresses` puts them into a path. A
    // report without images gets an empty list.
    const pictures = (images ?? []).map(({ thumbId, imageId }) => ({ thumbId: String(thumbId), imageId: String(imageId) }));
    world.repairs.report({ device: deviceOf(world, deviceId), creator: user, description, contactName, contactPhoneNumber, pictures });
  },
  'Repair/GetMyRepairList': ({ world, query, user }) =>
    page(
      world.repairs.all.filter(({ creator }) => creator.id === user.id),
      query,
      repairRow,
    ),
  'Repair/GetRepairList': ({ world, query }) => ({ items: page(world.repairs.all, query, repairRow).items }),
  'Repair/GetRepairDetail': ({ world, query }) => {
    const repair = world.repairs.byId(query.text('Id'));
    const { name, serialNumber, deviceState } = deviceRow(repair.device);
    const { contactName, contactPhoneNumber, isCompletedByAssigner, pictures } = repair;
    return {
      repair: { ...repairRow(repair), contactName, contactPhoneNumber, isCompletedByAssigner },
      deviceSummary: { name, serialNumber, deviceCommunicationState: deviceState },
      images: pictures.map(addresses),
    };
  },
  'RepairProgress/GetProgresses': ({ world, query }) => world.repairs.byId(query.text('repairId')).steps.map(step => progress(step)),
  'Repair/GetAssigners': ({ world, query }) => {
    // Without a filter the empty string is contained in every name, so all pass. Case doesn't
    // matter: "technician 1" finds 1 and 10 to 19 among the technicians.
    const words = query.text('Filter')?.toLowerCase() ?? '';
    const all = [...world.people.all.map(({ id, name }) => ({ name, value: id })), ...technicians];
    return {
      items: page(
        all.filter(({ name }) => name.toLowerCase().includes(words)),
        query,
        row => row,
      ).items,
    };
  },
  'Repair/AssignWorkOrder': ({ world, body, user }) => {
    // Stands before the body is read and the repair looked up, so a refused user changes nothing.
    checkManager(user);
    const { assignOrderId, description, executorId, customerName, customerConcat: customerPhoneNumber } = body();
    const order = { dispatcher: user, executorId, description, customerName, customerPhoneNumber };
    world.repairs.dispatch(world.repairs.byId(assignOrderId), order);
  },
  'Repair/MarkAsCompleted': ({ world, body, user }) => {
    checkManager(user);
    const { repairId, memo } = body();
    world.repairs.markAsCompleted(world.repairs.byId(repairId), memo, user);
  },
};

function checkManager({ mayDoEverything }: User) {
  if (!mayDoEverything) throw new Refusal('You may not manage repairs. 您没有管理报修的权限。', { status: 403 });
}

/**
 * The code pads the id to five digits and never cuts it: 42 gives R202600042, 123456 gives
 * R2026123456. The creation time is that of the first step, so a repair must have at least one.
 */
function repairRow({ id, state, description, device, steps }: Repair): Sent<MyRepairListDto> {
  return {
    faultCode: `R2026${String(id).padStart(5, '0')}`,
    state,
    creationTime: isoTime(steps[0].time),
    faultDescription: description,
    deviceId: device.id,
    id,
  };
}

/**
 * The paths are relative to the host and must match the key in `openRoutes` and the `name` it
 * reads.
 */
export function addresses({ thumbId, imageId }: Picture): Sent<RepairImageUrlDto> {
  return { thumbUrl: `/Repair/GetImage?name=${thumbId}`, url: `/Repair/GetImage?name=${imageId}` };
}

export function progress<State extends number>({ handlerName, state, time, memo }: Step<State>) {
  // Without a memo `parameters` is null, but an empty memo is still sent as `Memo`.
  return { handlerName, state, handleTime: isoTime(time), parameters: memo === undefined ? null : { Memo: memo } };
}
