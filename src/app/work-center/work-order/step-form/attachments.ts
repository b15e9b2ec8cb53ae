import type { Json } from '../../../core/service-proxies/kit/record';
import type { FileUploadResultDto } from '../../../core/service-proxies/ticket/ticket.service-proxy';
import { AppConsts } from '../../../share/app-consts';
import type { EditedField, FieldSettings } from './form-fields';

/** The service's answer to an upload. */
export type Uploaded = Json<FileUploadResultDto>;

/** What picture and file fields store of each upload: the service's answer, and what shows it. */
export type PictureEntry = Uploaded & { thumbUrl?: string };
export type FileEntry = Uploaded & { fileName?: string; fileId?: string; type?: string };

const maxFileSize = 10 * 1024 * 1024;

const pictureTypes: Record<string, string | undefined> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  bmp: 'image/bmp',
  svg: 'image/svg+xml',
};

/** What the file chooser offers. */
export const offeredFileTypes = [
  'application/pdf',
  'text/plain',
  'application/vnd.ms-excel',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
];

const icons: Record<string, string | undefined> = { pdf: 'pdf', xlsx: 'excel', xls: 'excel', txt: 'txt', doc: 'word', docx: 'word' };

/** The picture for a kind of file. Files without one open only where a ticket is worked on, and only those of earlier steps. */
export function fileIcon(type: string): string | undefined {
  return icons[type] && `assets/svg/${icons[type]}.svg`;
}

/** "pdf" for "Report.PDF"; the whole name for one without a point. */
export function extensionOf(name: string): string {
  return name
    .slice(name.lastIndexOf('.') + 1)
    .trim()
    .toLowerCase();
}

/** The type of a picture that can be added; empty text for all else. */
export function getImageMimeType(extension: string): string {
  return pictureTypes[extension.trim().toLowerCase()] ?? '';
}

/** The key of why a file can't be attached. */
export function faultOf({ name, size }: Pick<File, 'name' | 'size'>, { type, jsonSettings }: EditedField): string {
  const isTooLarge = size > maxFileSize;
  if (type === 'UploadPicture') {
    if (!getImageMimeType(extensionOf(name))) return 'WorkOrder.ImageFormatError';
    return isTooLarge ? 'WorkOrder.ImageSizeMustLess10M' : '';
  }
  if (isTooLarge) return 'WorkOrder.FileSizeMustLess10M';
  return isAllowedFile(name, jsonSettings) ? '' : 'WorkOrder.FileFormatError';
}

export function isAllowedFile(name: string, { fileTypes }: FieldSettings): boolean {
  const allowed = (fileTypes || '*').split(',').map(type => type.trim().toLowerCase());
  return allowed.includes('*') || allowed.includes(extensionOf(name));
}

/** Whether one more fits in. Those still on their way count, or they would all arrive in the end. */
export function hasRoom({ maxCount = 0 }: FieldSettings, held: number, onTheirWay: number): boolean {
  return held + onTheirWay < maxCount;
}

/** How large a picture is sent: half its size and at most 600 pixels wide, but never so flat that nothing is left of it. */
export function pictureSize(width: number, height: number): { width: number; height: number } {
  const half = Math.floor(width / 2);
  const size = half > 600 ? [600, height * (600 / width)] : [half, height / 2];
  const [w, h] = size.map(side => Math.max(1, Math.floor(side)));
  return { width: w, height: h };
}

export function pictureEntry(answer: Uploaded, originalName: string): PictureEntry {
  return { ...answer, originalName, thumbUrl: pictureAddress(answer.name) };
}

export function fileEntry(answer: Uploaded, fileName: string): FileEntry {
  return { ...answer, fileName: fileName.slice(-300), fileId: answer.id, type: extensionOf(answer.originalName ?? fileName) };
}

/** What a picture or file field holds for its entries. */
export function entriesText(entries: (PictureEntry | FileEntry)[]): string {
  return entries.length ? JSON.stringify(entries) : '';
}

/** Pictures are had without a token, so that they can stand in a page. */
export function pictureAddress(name: string): string {
  return `${AppConsts.remoteWorkServiceUrl}/uploads/host/ticket-container/${encodeURIComponent(name).replaceAll('%2F', '/')}`;
}

/** The file itself, which only signed-in users get. */
export function fileAddress(name: string): string {
  return `${AppConsts.remoteWorkServiceUrl}/api/app/ticket/file?fileName=${encodeURIComponent(name)}`;
}

/** The name for a copy on the phone. What somebody else called a file must not lead out of the folder that it goes to. */
export function localName(originalName: string): string {
  return originalName.split(/[\\/]/).pop() ?? '';
}
