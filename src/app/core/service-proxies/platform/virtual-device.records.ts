/*
 * Holds just the id of a virtual device, as a shared request.
 */
import { id } from '../kit/field';
import { record } from '../kit/record';

export class VirtualDeviceIdDto extends record({ id }) {}
