/*
 * Answers two yes-or-no questions about a virtual device: whether it is bound and whether an
 * element password is right. Both are sent as POST, which puts the password in the body, and come
 * back as bare booleans.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, id, text } from '../kit/field';
import { record } from '../kit/record';
import { VirtualDeviceIdDto } from './virtual-device.records';

export class VirtualDeviceElementPasswordDto extends record({ virtualDeviceId: id, elementPassword: text }) {}

@Injectable({ providedIn: 'root' })
export class VirtualDeviceServiceProxy extends PlatformClient {
  isBound(input: VirtualDeviceIdDto) {
    return this.post('VirtualDevice/IsBound', input, boolean);
  }

  checkElementPasswordValid(input: VirtualDeviceElementPasswordDto) {
    return this.post('VirtualDevice/CheckElementPasswordValid', input, boolean);
  }
}
