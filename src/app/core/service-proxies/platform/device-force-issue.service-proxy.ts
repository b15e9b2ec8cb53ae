import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { id } from '../kit/field';
import { record } from '../kit/record';

export class ForceIssueInputDto extends record({ virtualDeviceId: id }) {}

@Injectable({ providedIn: 'root' })
export class DeviceForceIssueServiceProxy extends PlatformClient {
  forceIssue(input: ForceIssueInputDto) {
    return this.post('DeviceForceIssue/ForceIssue', input);
  }
}
