import { Id } from '../../../core/service-proxies/kit/field';
import { deviceDrawing } from '../../../share/device-row/device-drawing';
import { StripPicture } from '../../shared/pictures/picture-strip.component';
import { tempFiles } from '../../shared/uploads/temp-files';

/** What the platform says of a picture or video that it keeps for a request. */
export interface RequestMedium {
  id: Id;
  filePath: string;
}

const pictures = ['png', 'jpeg', 'jpg', 'gif', 'bmp'];
const videos = ['mov', 'mp4'];
const sentNames = [
  { name: 'file.png', extensions: pictures, type: /^image\// },
  { name: 'file.mp4', extensions: videos, type: /^video\// },
];

/** Whether the platform's file is a picture. All else is shown as a video. */
export function isImage(filePath: string | undefined): boolean {
  return !filePath || pictures.includes(filePath.slice(filePath.lastIndexOf('.') + 1));
}

/** The name that a file is sent under. Its end is all that the platform goes by; it is empty for what is neither picture nor video. */
export function sentName({ name, type }: Pick<File, 'name' | 'type'>): string {
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  const kind = sentNames.find(({ extensions }) => extensions.includes(extension)) ?? sentNames.find(kind => kind.type.test(type));
  return kind?.name ?? '';
}

/** What shows a file of the platform; a picture of a device stands for one without an address. */
export function shownMedium(filePath = ''): StripPicture {
  return { url: filePath, thumbUrl: filePath, address: filePath ? undefined : deviceDrawing(), isVideo: !isImage(filePath) };
}

export const requestUploads = () =>
  tempFiles<RequestMedium>({
    path: '/FsmTempFile/UploadTempFile',
    part: 'File',
    sentAs: file => new File([file], sentName(file)),
    shownAt: ({ filePath }) => filePath,
  });
