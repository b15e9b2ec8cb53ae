import { inject, Injectable } from '@angular/core';
import { catchError, filter, map, Observable, throwError } from 'rxjs';
import { ajax, AjaxError } from 'rxjs/ajax';
import { Credentials } from '../../../../abp/auth/credentials';
import { LostConnection } from '../../../../abp/http/lost-connection';
import type { Json } from '../../../core/service-proxies/kit/record';
import type { FileUploadResultDto } from '../../../core/service-proxies/ticket/ticket.service-proxy';
import { AppConsts } from '../../../share/app-consts';
import { LocalizationService } from '../../../core/localization/localization.service';
import { fileAddress, offeredFileTypes } from '../step-form/attachments';

/** What a file is attached to: a field of a step of a ticket, or of the template that the ticket is made from. */
export interface AttachedTo {
  formFieldId: string;
  mainId: string | undefined;
  stepId: string;
}

/** How far an upload has come, from 0 to 1, and what the service said at its end. */
export interface UploadState {
  progress: number;
  answer?: Json<FileUploadResultDto>;
}

/** Milliseconds until a file counts as lost: large ones take their time. */
const patience = 180_000;

/** Attachments go to and from the ticket service past its clients: as they are, and with nothing but the token. */
@Injectable({ providedIn: 'root' })
export class TicketFiles {
  private readonly credentials = inject(Credentials);

  /** Broken off when nobody listens any more. */
  upload(file: File, to: AttachedTo): Observable<UploadState> {
    const body = new FormData();
    body.append('file', file, file.name);
    body.append('extraData', JSON.stringify({ fileUid: generatorFileuid(), ...to }));
    const url = `${AppConsts.remoteWorkServiceUrl}/api/app/ticket/file`;
    return ajax<Json<FileUploadResultDto>>({ url, method: 'POST', headers: this.headers, body, includeUploadProgress: true }).pipe(
      filter(({ type }) => type === 'upload_progress' || type === 'download_load'),
      map(({ type, loaded, total, response }) => {
        if (type === 'upload_progress') return { progress: total && loaded / total };
        if (!response) throw { message: LocalizationService.getString('RequestError') };
        return { progress: 1, answer: response };
      }),
      catchError(failure => {
        if (!(failure instanceof AjaxError)) throw failure;
        return failure.status ? throwError(() => failure.response) : lost(failure);
      }),
    );
  }

  async download(name: string): Promise<Blob> {
    const reply = await fetch(fileAddress(name), { headers: this.headers, signal: AbortSignal.timeout(patience) }).catch(lost);
    if (!reply.ok) throw await reply.json().catch(() => undefined);
    const content = await reply.blob().catch(lost);
    return new Blob([content], { type: safeType(content.type) });
  }

  private get headers() {
    return { Authorization: `Bearer ${this.credentials.accessToken}` };
  }
}

function lost({ message }: Error): Promise<never> {
  return Promise.reject(new LostConnection(message));
}

/** Opened as what it calls itself, a page that somebody attached could act for whoever opens it. */
function safeType(type: string): string {
  // Without an encoding, browsers guess a Western one.
  if (type === 'text/plain') return `${type};charset=utf-8`;
  return /^image\/(?!svg)/.test(type) || offeredFileTypes.includes(type) ? type : 'application/octet-stream';
}

function generatorFileuid(): string {
  return `rc-upload-${Date.now()}`;
}
