import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ActionSheetButton } from '@ionic/angular';
import { concatMap, finalize, from, Observable, switchMap } from 'rxjs';
import { FileService } from '../../../../core/file/file.service';
import { OpenedFiles } from '../../../../core/file/opened-files';
import { ToastService } from '../../../../core/message/toast.service';
import { opener } from '../../../../share/calls/busy';
import { FieldComponent } from '../../../../share/entry/field.component';
import { createActionSheet } from '../../../../share/overlays/overlays';
import { Upload, withArrived } from '../../../shared/uploads/uploads';
import { TicketFiles } from '../../service/ticket-files.service';
import {
  entriesText,
  extensionOf,
  fileEntry,
  fileIcon,
  getImageMimeType,
  hasRoom,
  isAllowedFile,
  localName,
  maxFileSize,
  offeredFileTypes,
  pictureAddress,
  pictureEntry,
  Uploaded,
} from '../attachments';
import { pictureAt, shrunk } from '../pictures';
import { FieldEditor } from './field-editor';

/** Pictures and files. Each goes to the service as soon as it has been chosen. */
@Component({
  selector: 'attachments-editor',
  imports: [FieldComponent],
  templateUrl: './attachments-editor.component.html',
  styleUrls: ['../tiles.scss', '../../../shared/uploads/upload-state.scss', './attachments-editor.component.scss'],
})
export class AttachmentsEditorComponent extends FieldEditor {
  private readonly files = inject(TicketFiles);
  private readonly opened = inject(OpenedFiles);
  private readonly pictures = inject(FileService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly page = inject(DestroyRef);
  private readonly open = opener();

  protected readonly uploads = computed(() => this.entry().uploads());
  protected readonly offeredFileTypes = offeredFileTypes.join();
  protected readonly isPicture = computed(() => this.field().type === 'UploadPicture');
  protected readonly hasRoom = computed(() => hasRoom(this.field().jsonSettings, this.uploads().length, 0));
  protected readonly hint = computed(() => {
    const { maxCount, fileTypes } = this.field().jsonSettings;
    const limits = this.l(this.isPicture() ? 'WorkOrder.ImageSizeLimited' : 'WorkOrder.FileSizeLimited', { value: maxCount ?? 0 });
    return limits + (fileTypes ? this.l('WorkOrder.FormatIs', { value: fileTypes.replaceAll(',', ', ') }) : '');
  });
  protected readonly look = {
    required: computed(() => !!this.field().isRequired),
    disabled: signal(false),
    touched: signal(true),
    errors: signal([]),
  };

  constructor() {
    super();
    this.page.onDestroy(() => this.uploads().forEach(upload => upload.end()));
  }

  /** Files without one can be neither opened nor taken out again. */
  protected iconOf({ file }: Upload<Uploaded>): string | undefined {
    return fileIcon(extensionOf(file.name));
  }

  protected add(chooser: HTMLInputElement): void {
    if (!this.isPicture()) return chooser.click();
    const from = (text: string, source: () => Observable<string>) => ({
      text: this.l(text),
      handler: () => this.take(source()),
    });
    this.offer([
      from('Repair.TakePhoto', () => this.pictures.getPictureByCamera()),
      from('Repair.ChooseFromAlbums', () => this.pictures.getPictureByAlbum()),
    ]);
  }

  protected addFile(chooser: HTMLInputElement): void {
    const file = chooser.files?.[0];
    // So that the same one can be chosen again.
    chooser.value = '';
    if (!file) return;
    if (file.size > maxFileSize) return void this.toast.error(this.l('WorkOrder.FileSizeMustLess10M'));
    if (!isAllowedFile(file.name, this.field().jsonSettings)) return void this.toast.error(this.l('WorkOrder.FileFormatError'));
    this.upload(file);
  }

  protected handle(upload: Upload<Uploaded>): void {
    const again = { text: this.l('TryAgain'), handler: () => this.start(upload) };
    const view = { text: this.l('WorkOrder.View'), handler: () => this.view(upload) };
    const remove = { text: this.l('Delete'), role: 'destructive', handler: () => this.remove(upload) };
    const first = upload.failure() ? [again] : upload.answer() ? [view] : [];
    this.offer([...first, remove], upload.failure() || undefined);
  }

  private offer(buttons: ActionSheetButton[], header?: string): void {
    this.open(() => createActionSheet({ header, buttons: [...buttons, { text: this.l('Cancel'), role: 'cancel' }] }));
  }

  private take(picture: Observable<string>): void {
    const { coming } = this.entry();
    coming.set(true);
    picture
      .pipe(
        concatMap(address => this.addPicture(address)),
        finalize(() => coming.set(false)),
      )
      .subscribe();
  }

  private async addPicture(address: string): Promise<void> {
    const picture = await pictureAt(address).catch(failure => void console.warn(failure));
    if (!picture || !getImageMimeType(extensionOf(picture.name))) return void this.toast.error(this.l('WorkOrder.ImageFormatError'));
    if (picture.size > maxFileSize) return void this.toast.error(this.l('WorkOrder.ImageSizeMustLess10M'));
    this.upload(picture);
  }

  private upload(file: File): void {
    // The camera can be slower than the user.
    if (this.page.destroyed || !this.hasRoom()) return;
    const { templateId, step } = this.entry().form;
    const to = { formFieldId: this.field().id, mainId: templateId, stepId: step.id };
    const noPicture = { message: this.l('WorkOrder.ImageFormatError') };
    const upload = new Upload<Uploaded>(file, undefined, given =>
      from(this.isPicture() ? shrunk(given).catch(() => Promise.reject(noPicture)) : [given]).pipe(
        switchMap(sent => this.files.upload(sent, to)),
      ),
    );
    this.entry().uploads.update(uploads => [...uploads, upload]);
    this.start(upload);
  }

  private start(upload: Upload<Uploaded>): void {
    upload.start(
      () => {
        this.entry().uploads.update(uploads => withArrived(uploads, upload));
        this.keep();
      },
      text => void this.toast.error(text),
    );
  }

  private remove(upload: Upload<Uploaded>): void {
    upload.end();
    this.entry().uploads.update(uploads => uploads.filter(each => each !== upload));
    this.keep();
  }

  /** Puts what has arrived into the field. */
  private keep(): void {
    const entryOf = this.isPicture() ? pictureEntry : fileEntry;
    const entries = this.uploads().flatMap(({ file, answer }) => (answer() ? entryOf(answer()!, file.name) : []));
    this.entry().value.set(entriesText(entries));
  }

  private view(upload: Upload<Uploaded>): void {
    const { name, originalName } = upload.answer()!;
    if (!this.isPicture()) return void this.opened.open(localName(originalName), () => this.files.download(name));
    const queryParams = { thumbUrl: pictureAddress(name) };
    void this.nav.navigateForward(['/main/work-center/work-order/preview-picture'], { queryParams });
  }
}
