/*
 * Checks that a half-filled request survives being stored as JSON and taken up again by begin(),
 * with its form, device and picture intact.
 */
import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import { platformClients } from '../../../../testing/platform-clients';
import { ServiceRequestDeviceDto } from '../../../core/service-proxies/field-service/service-request.records';
import { RequestService } from './request.service';

const start = () => platformClients({ platformUrl: '', ticketUrl: '' }, RequestService).get(RequestService);

test('a request that the phone has closed the app with goes on as it was filled in', () => {
  const request = start();
  // An untouched request leaves nothing behind: its form is still the very emptyForm object and it
  // has no devices.
  expect(request.leftBehind()).toBeUndefined();
  request.requestForm.update(form => ({ ...form, companyName: 'Acme', dueDate: DateTime.fromISO('2026-07-01') }));
  request.requestDevice.set([new ServiceRequestDeviceDto({ deviceId: 7, deviceName: 'Boiler', description: 'Leaks' })]);
  const medium = { id: 3, filePath: '/3.png' };
  // The picture is about 7, the device's id; sentPics() leaves out pictures whose device isn't in
  // the request.
  request.requestPics.restore([{ name: 'gauge.png', type: 'image/png', about: 7, answer: medium }]);

  // The trip through JSON turns dueDate into text, which begin() must parse back into a DateTime
  // for the bodies to be equal.
  const next = start().begin(JSON.parse(JSON.stringify(request.leftBehind())));
  expect(next.body('')).toEqual(request.body(''));
  expect(next.sentPics()).toMatchObject([{ deviceId: 7, fileId: 3, filePath: '/3.png' }]);
});
