/*
 * Ties a field's uploads to its stored text: a chosen file is checked, shrunk if it is a picture,
 * and sent, and the answers are written to the field as JSON. Must be called where Angular can
 * inject.
 */
import { inject } from '@angular/core';
import { from, Observable, switchMap } from 'rxjs';
import type { UploadState } from '../../../core/file/file-sender';
import { LocalizationService } from '../../../core/localization/localization.service';
import { UnfitFile, Uploads } from '../../shared/uploads/uploads';
import { TicketFiles } from '../service/ticket-files.service';
import { entriesText, faultOf, fileEntry, pictureAddress, pictureEntry, Uploaded } from './attachments';
import { shrunk } from './pictures';
import type { FieldEntry } from './step-form';

/** The pictures or files of a field. Each goes to the service as soon as it has been chosen, and into the field once it has arrived. */
export function attachmentUploads({ field, form, value }: FieldEntry): Uploads<Uploaded> {
  const files = inject(TicketFiles);
  const isPicture = field.type === 'UploadPicture';
  const entryOf = isPicture ? pictureEntry : fileEntry;
  const to = { formFieldId: field.id, mainId: form.target().templateId, stepId: form.step.id };

  const send = (file: File): Observable<UploadState<Uploaded>> => {
    const noPicture = new UnfitFile(LocalizationService.getString('WorkOrder.ImageFormatError'));
    // Both branches give from() something that yields one file: a promise of the shrunk picture,
    // or an array of one. A picture that can't be shrunk fails as an unfit file, before anything
    // is sent.
    const sent = isPicture ? shrunk(file).catch(() => Promise.reject(noPicture)) : [file];
    return from(sent).pipe(switchMap(each => files.upload(each, to)));
  };
  const uploads: Uploads<Uploaded> = new Uploads<Uploaded>({
    faultOf: file => faultOf(file, field),
    send,
    shownAt: ({ name }) => pictureAddress(name),
    // Rewrites the whole text each time, leaving out uploads that have no answer yet.
    changed: () => value.set(entriesText(uploads.all().flatMap(({ file, answer }) => (answer() ? entryOf(answer()!, file.name) : [])))),
  });
  return uploads;
}
