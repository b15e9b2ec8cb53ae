import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { Credentials } from '../../../../abp/auth/credentials';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { FileSender, UploadState } from '../../../core/file/file-sender';
import { SessionCheck } from '../../../core/session/session-check';
import { AppConsts } from '../../../share/app-consts';
import { LocalizationService } from '../../../core/localization/localization.service';
import { fileAddress, offeredFileTypes, Uploaded } from '../step-form/attachments';

/** What a file is attached to: a field of a step of a ticket, or of the template that the ticket is made from. */
interface AttachedTo {
  formFieldId: string;
  mainId: string | undefined;
  stepId: string;
}

/** Milliseconds until a file counts as lost: large ones take their time. */
const patience = 180_000;

/** Attachments go to and from the ticket service past its clients: as they are, and with nothing but the token. */
@Injectable({ providedIn: 'root' })
export class TicketFiles {
  private readonly credentials = inject(Credentials);
  private readonly files = inject(FileSender);
  private readonly session = inject(SessionCheck);

  upload(file: File, to: AttachedTo): Observable<UploadState<Uploaded>> {
    const body = new FormData();
    body.append('file', file, file.name);
    body.append('extraData', JSON.stringify({ fileUid: generatorFileuid(), ...to }));
    return this.files.send(`${AppConsts.remoteWorkServiceUrl}/api/app/ticket/file`, body).pipe(
      map(state => {
        if ('answer' in state && !state.answer) throw { message: LocalizationService.getString('RequestError') };
        return state as UploadState<Uploaded>;
      }),
    );
  }

  async download(name: string): Promise<Blob> {
    const token = this.credentials.accessToken;
    const headers = { Authorization: `Bearer ${token}` };
    const reply = await fetch(fileAddress(name), { headers, signal: AbortSignal.timeout(patience) }).catch(lost);
    if (reply.status === 401) void this.session.refused(token);
    if (!reply.ok) throw await reply.json().catch(() => undefined);
    const content = await reply.blob().catch(lost);
    return new Blob([content], { type: safeType(content.type) });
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
