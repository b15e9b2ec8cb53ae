import type { CameraPlugin, ChooseFromGalleryOptions, MediaTypeSelection, TakePhotoOptions } from '@capacitor/camera';
import { Injectable } from '@angular/core';
import { defer, EMPTY, from, Observable, switchMap } from 'rxjs';
import { AppComponentBase } from '../../share/app-component-base';
import { createAlert } from '../../share/overlays/overlays';
import { pictureFailure } from './picture-failure';

const IMAGE_SIZE = 1024;
const QUALITY_SIZE = 94;
/** Large enough to see what is wrong with a machine, small enough for the line in its hall. */
export const reduced = { quality: QUALITY_SIZE, targetWidth: IMAGE_SIZE, targetHeight: IMAGE_SIZE };
const png = 1;
const anyMedia = 2;

export interface PictureSettings extends TakePhotoOptions {
  /** A file address, which the web view can show and send, or the picture itself as a data address. */
  destination?: 'file' | 'data';
}

/**
 * Pictures from the camera or the photo library. Each listener opens it once and gets one address, or none: then the user has
 * backed out, or has been told what went wrong.
 */
@Injectable({ providedIn: 'root' })
export class FileService extends AppComponentBase {
  getPictureByAlbum(): Observable<string> {
    return this.ask(async camera => (await camera.chooseFromGallery({})).results[0]?.webPath);
  }

  getVideoOrPicsByAlbum(options?: ChooseFromGalleryOptions): Observable<string> {
    const mediaType = anyMedia as MediaTypeSelection;
    return this.ask(async camera => (await camera.chooseFromGallery({ mediaType, ...options })).results[0]?.webPath);
  }

  getPictureByCamera({ destination, ...options }: PictureSettings = {}): Observable<string> {
    const defaults = { ...reduced, encodingType: png, webUseInput: true };
    return this.ask(async camera => {
      const { webPath } = await camera.takePhoto({ ...defaults, ...options });
      return destination === 'data' && webPath ? dataAddress(webPath) : webPath;
    });
  }

  async alert(header: string, subHeader = ''): Promise<void> {
    const alert = await createAlert({ header, subHeader, buttons: [this.l('Confirm')] });
    await alert.present();
  }

  private ask(picture: (camera: CameraPlugin) => Promise<string | undefined>): Observable<string> {
    return defer(async () => {
      try {
        const { Camera } = await import('@capacitor/camera');
        return await picture(Camera);
      } catch (failure) {
        console.warn(failure);
        const text = pictureFailure(failure);
        if (text) void this.alert(this.l(text));
        return undefined;
      }
    }).pipe(switchMap(address => (address ? from([address]) : EMPTY)));
  }
}

async function dataAddress(fileAddress: string): Promise<string> {
  const bytes = new Uint8Array(await (await fetch(fileAddress)).arrayBuffer());
  const binary = Array.from(bytes, byte => String.fromCharCode(byte)).join('');
  // The servers know pictures by this prefix, whatever they are.
  return `data:image/jpg;base64,${btoa(binary)}`;
}
