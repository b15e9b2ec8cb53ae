import type { Json } from '../../src/app/core/service-proxies/kit/record';
import type { FileUploadResultDto } from '../../src/app/core/service-proxies/ticket/ticket.service-proxy';
import { discPicture } from './picture';
import type { StoredFile } from './temp-files';

/** What was attached to tickets, under the names that the service gives it. */
export class TicketFiles {
  private readonly all = new Map<string, StoredFile>();

  add(originalName: string, file: StoredFile, callbackExtraData: unknown = null): Json<FileUploadResultDto> {
    // People's own names stay part of it, so that an address can hold anything that a name can.
    const name = `${this.all.size + 1}_${originalName}`;
    this.all.set(name, file);
    return {
      id: `file-${this.all.size}`,
      name,
      mimeType: file.type,
      size: file.content.length,
      url: null,
      callbackExtraData,
      originalName,
    };
  }

  get(name: string | undefined) {
    return this.all.get(name ?? '');
  }

  addPicture(originalName: string, ...colour: [red: number, green: number, blue: number]) {
    return this.add(originalName, { type: 'image/png', content: Buffer.from(discPicture(...colour, 240), 'base64') });
  }

  addText(originalName: string, text: string) {
    return this.add(originalName, { type: 'text/plain', content: Buffer.from(text) });
  }
}
