/*
 * Fetches the address of a video for a virtual device, with `tag` as a second, optional parameter,
 * wrapped in a record with one field.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { Id, text } from '../kit/field';
import { record } from '../kit/record';

export class VideoUrlDto extends record({ videoUrl: text }) {}

@Injectable({ providedIn: 'root' })
export class VirtualDeviceVideoServiceProxy extends PlatformClient {
  getVideoUrl(virtualDeviceId?: Id, tag?: string) {
    return this.get('VirtualDeviceVideo/GetVideoUrl', { VirtualDeviceId: virtualDeviceId, Tag: tag }, VideoUrlDto);
  }
}
