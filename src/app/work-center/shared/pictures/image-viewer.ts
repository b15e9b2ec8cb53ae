import { ModalController } from '@ionic/angular/modal-controller';
import { opener } from '../../../share/calls/busy';
import { ShowImageModalPage, ShownImage } from './show-image-modal.page';

/** Shows a picture large: `private readonly view = imageViewer();`. With `remove`, the user can delete it. */
export function imageViewer(): <T extends ShownImage>(image: T, remove?: (image: T) => void) => void {
  const modals = new ModalController();
  const open = opener();
  return (image, remove) =>
    open(async () => {
      const modal = await modals.create({ component: ShowImageModalPage, componentProps: { image, isDelete: !!remove } });
      void modal.onWillDismiss().then(({ data }) => data?.selectedImage && remove?.(image));
      return modal;
    });
}
