import { extensionOf, getImageMimeType, pictureSize } from './attachments';

/** Sent as they are: drawn anew, they would lose what makes them. */
const untouched = ['image/gif', 'image/svg+xml'];

/** As small as pictures are sent, under its own name. Fails for what is no picture. */
export async function shrunk(picture: File): Promise<File> {
  const type = getImageMimeType(extensionOf(picture.name));
  if (untouched.includes(type)) return picture;
  const drawing = await createImageBitmap(picture);
  const { width, height } = pictureSize(drawing.width, drawing.height);
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('2d')!.drawImage(drawing, 0, 0, width, height);
  drawing.close();
  const content = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve));
  return new File([content!], picture.name, { type });
}
