import { inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { FileSender } from '../../../core/file/file-sender';
import { LocalizationService } from '../../../core/localization/localization.service';
import { ToastService } from '../../../core/message/toast.service';
import { AppConsts } from '../../../share/app-consts';
import type { Destination } from './uploads';

/** How the platform takes files of one kind. */
interface TempFileKind<T> {
  /** Below the platform's address. */
  path: string;
  /** What the server calls the part that holds the file. */
  part: string;
  /** The file under the name and type that the server expects. */
  sentAs(file: File): File;
  /** What shows a file that has arrived, below the platform's address. */
  shownAt(answer: T): string;
}

interface Envelope<T> {
  success?: boolean;
  result?: T;
  error?: unknown;
}

/** Pictures and videos that the platform keeps until the form that they belong to has been sent. */
export function tempFiles<T>({ path, part, sentAs, shownAt }: TempFileKind<T>): Destination<T> {
  const files = inject(FileSender);
  const toast = inject(ToastService);
  return {
    send(file) {
      const body = new FormData();
      const sent = sentAs(file);
      body.append(part, sent, sent.name);
      return files.send(AppConsts.remoteServiceBaseUrl + path, body).pipe(
        map(({ progress, ...end }) => {
          if (!('answer' in end)) return { progress };
          const { success, result, error } = (end.answer ?? {}) as Envelope<T>;
          if (!success || !result) throw error;
          return { progress, answer: result };
        }),
        tap(({ answer }) => answer && toast.success(LocalizationService.getString('Repair.UploadSuccessfully'))),
      );
    },
    shownAt: answer => AppConsts.remoteServiceBaseUrl + shownAt(answer),
  };
}
