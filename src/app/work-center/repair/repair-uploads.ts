import { Id } from '../../core/service-proxies/kit/field';
import { tempFiles } from '../shared/uploads/temp-files';

/** What the platform says of a picture that it keeps for a repair. */
export interface RepairPicture {
  thumbId: Id;
  imageId: Id;
  url: string;
  thumbUrl: string;
}

export const repairUploads = () =>
  tempFiles<RepairPicture>({
    path: '/Repair/UploadTempFile',
    part: 'ionicfile',
    // The server knows pictures by this, whatever they are.
    sentAs: file => new File([file], 'ionicfile', { type: 'image/png' }),
    shownAt: ({ url }) => url,
  });
