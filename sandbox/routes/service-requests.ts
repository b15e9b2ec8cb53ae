/*
 * Answers the calls about service requests: listing them, showing one in full, picking devices for
 * one, creating one, and storing and fetching picture files. An upload goes into `world.tempFiles`
 * and gives back an id and an address; a later create call stores only the picture references it
 * is sent. List and detail both build on `requestRow`, so a request has the same base fields in
 * either.
 */
import type { ServiceRequestDto } from '../../src/app/core/service-proxies/field-service/service-request.records';
import { Answer, Refusal } from '../answer';
import { fullName } from '../data/people';
import { regionsWithin } from '../data/regions';
import { fileAddress, type ServiceRequest } from '../data/service-requests';
import { page } from './kit/paging';
import type { OpenRoutes, Routes, Sent } from './kit/route';
import { deviceRow } from './devices';
import { deviceOf, isoTime } from './shared';

export const openRoutes: OpenRoutes = {
  '/FsmTempFile/GetTempFile': ({ world, query }) => {
    // The `name` parameter is the key into the same store that the upload below fills. The content
    // goes out with the type stored beside it.
    const file = world.tempFiles.get(query.text('name'));
    if (!file) throw new Refusal('There is no such file.', { status: 404 });
    return new Answer(file.content, file.type);
  },
};

export const routes: Routes = {
  'fsm/ServiceRequestMobile/GetMobileServiceRequests': ({ world, query }) => {
    // Lower-cased once here, as the device names are below, so that the search ignores case. A
    // missing parameter becomes an empty text, which switches this filter off.
    const name = query.text('DeviceName')?.toLowerCase() ?? '';
    const priority = query.number('Priority');
    const status = query.number('ServiceRequestStatus');
    // A request has to pass all the filters that were given. For the name, one fitting device is
    // enough: "pump" finds a request that has "Pump 3" among its devices. Priority and status are
    // compared with undefined and not tested for truth, because 0 is a real status, the one that
    // new requests get.
    const found = world.serviceRequests.all.filter(
      request =>
        (!name || request.devices.some(({ device }) => device.data.name.toLowerCase().includes(name))) &&
        (priority === undefined || request.facts.priority === priority) &&
        (status === undefined || request.facts.serviceRequestStatus === status),
    );
    return page(found, query, requestRow);
  },
  'fsm/ServiceRequestMobile/GetMobileServiceRequestDetail': ({ world, query }) => {
    const request = world.serviceRequests.byId(query.text('Id'));
    if (!request) throw new Refusal('There is no such request.');
    return {
      serviceRequestInfo: requestRow(request),
      serviceRequestDevices: request.devices.map(({ device, description, malfunctionCode }) => {
        const { name: deviceName, serialNumber, thumbnailFilePath: deviceThumbnailPicture } = deviceRow(device);
        return { deviceId: device.id, deviceName, serialNumber, deviceThumbnailPicture, description, malfunctionCode };
      }),
      serviceRequestDevicePictures: request.pictures,
    };
  },
  'fsm/ServiceRequestMobile/GetServiceRequestDevices': ({ world, query }) => {
    const name = query.text('Name')?.toLowerCase() ?? '';
    // An empty text is contained in every name, so without `Name` the whole list of devices is
    // offered.
    const found = world.devices.all.filter(({ data }) => data.name.toLowerCase().includes(name));
    return page(found, query, device => {
      const { name, serialNumber, thumbnailFilePath: deviceThumbnailPicture } = deviceRow(device);
      return {
        name,
        serialNumber,
        deviceState: device.connection,
        deviceThumbnailPicture,
        virtualDeviceId: device.virtualId,
        id: device.id,
      };
    });
  },
  'fsm/ServiceRequestMobile/CreateOrUpdateServiceRequestAsync': ({ world, body, user }) => {
    // The two lists are taken out because they are stored in a shape of their own; what remains
    // becomes the facts. The status is written after the spread, so a request sent with status 3
    // still starts at 0.
    const { serviceRequestDevices, serviceRequestDevicePictures, ...facts } = body();
    // The argument is built before `add` runs. An unknown device id therefore throws in `deviceOf`
    // and no half-filled request is stored.
    world.serviceRequests.add({
      creator: user,
      facts: { ...facts, serviceRequestStatus: 0 },
      devices: (serviceRequestDevices ?? []).map(({ deviceId, description, malfunctionCode }) => ({
        device: deviceOf(world, deviceId),
        description,
        malfunctionCode,
      })),
      pictures: (serviceRequestDevicePictures ?? []).map(({ deviceId, fileId, filePath }) => ({ deviceId, fileId, filePath })),
    });
  },
  '/FsmTempFile/UploadTempFile': async ({ world, form }) => {
    const file = (await form()).get('File');
    // `get` gives null for a missing part and a string for a plain text field; this check turns
    // both away.
    if (!(file instanceof File)) throw new Refusal('The file is missing.', { status: 400 });
    const id = await world.tempFiles.add(file);
    return { id, filePath: fileAddress(id) };
  },
  'Region/QueryRegion': ({ body }) => {
    const { provinceId, cityId } = body();
    return regionsWithin(provinceId, cityId).map(({ id: regionId, name }) => ({ name, regionId }));
  },
};

function requestRow({ id, creator, creationTime, facts }: ServiceRequest): Sent<ServiceRequestDto> {
  // The facts are spread first so that the computed fields win over facts of the same name. Id 7
  // gives "SR202600007"; padding only fills up to five digits, so a longer id stays whole.
  return {
    ...facts,
    requestNumber: `SR2026${String(id).padStart(5, '0')}`,
    creatorUserName: fullName(creator),
    creationTime: isoTime(creationTime),
    id,
  };
}
