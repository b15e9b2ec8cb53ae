/*
 * Offers action sheets and passes what the user presses on to the `Uploads` handed in, which keep
 * the files and their state. Both sheets go through `offer`, which adds the cancel button.
 * `uploadSheets` injects its services, so it has to be called where injection is possible, such as
 * in a field initializer.
 */
import { inject } from '@angular/core';
import type { ActionSheetButton } from '@ionic/angular';
import { FileService, reduced } from '../../../core/file/file.service';
import { LocalizationService } from '../../../core/localization/localization.service';
import { opener } from '../../../share/calls/busy';
import { createActionSheet } from '../../../share/overlays/overlays';
import type { Upload, Uploads } from './uploads';

/** The sheets by which pictures are added to a form, and its files tried again and taken out: `private readonly sheets = uploadSheets();`. */
export function uploadSheets() {
  const camera = inject(FileService);
  const texts = inject(LocalizationService);
  const open = opener();
  const button = (text: string, press: () => unknown, role?: string) => ({
    text: texts.getString(text),
    role,
    // Gives back nothing, because Ionic keeps a sheet open when a handler returns false.
    handler: () => void press(),
  });
  const offer = (header: string, buttons: ActionSheetButton[]) =>
    open(() => createActionSheet({ header: header || undefined, buttons: [...buttons, button('Cancel', () => undefined, 'cancel')] }));

  return {
    add<T, A>(uploads: Uploads<T, A>, about: A, { header = '', takesVideos = false } = {}): void {
      // Put off until the press, so that the album doesn't open along with the sheet.
      const album = () => (takesVideos ? camera.getVideoOrPicsByAlbum(reduced) : camera.getPictureByAlbum());
      offer(header, [
        button('Repair.TakePhoto', () => uploads.take(camera.getPictureByCamera(), about)),
        button('Repair.ChooseFromAlbums', () => uploads.take(album(), about)),
      ]);
    },

    /** `view` shows one that has arrived. */
    handle<T, A>(uploads: Uploads<T, A>, upload: Upload<T, A>, view?: () => unknown): void {
      // An upload still under way has neither failure nor answer, so its sheet offers just
      // deleting and cancelling. A failed one has its failure as the header.
      const again = upload.failure() ? [button('TryAgain', () => uploads.start(upload))] : [];
      const look = upload.answer() && view ? [button('WorkOrder.View', view)] : [];
      offer(upload.failure(), [...again, ...look, button('Delete', () => uploads.remove(upload), 'destructive')]);
    },
  };
}
