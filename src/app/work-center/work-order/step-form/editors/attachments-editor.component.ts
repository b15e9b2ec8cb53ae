import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ActionSheetButton } from '@ionic/angular';
import { Observable } from 'rxjs';
import { FileService } from '../../../../core/file/file.service';
import { OpenedFiles } from '../../../../core/file/opened-files';
import { ToastService } from '../../../../core/message/toast.service';
import { opener } from '../../../../share/calls/busy';
import { FieldComponent } from '../../../../share/entry/field.component';
import { createActionSheet } from '../../../../share/overlays/overlays';
import { TicketFiles } from '../../service/ticket-files.service';
import {
  entriesText,
  extensionOf,
  getImageMimeType,
  hasRoom,
  isAllowedFile,
  localName,
  maxFileSize,
  offeredFileTypes,
} from '../attachments';
import type { PictureEntry } from '../attachments';
import { pictureAt } from '../pictures';
import { FieldEditor } from './field-editor';
import { Upload } from './upload';

/** Pictures and files. Each goes to the service as soon as it has been chosen. */
@Component({
  selector: 'attachments-editor',
  imports: [FieldComponent],
  templateUrl: './attachments-editor.component.html',
  styleUrls: ['../tiles.scss', './attachments-editor.component.scss'],
})
export class AttachmentsEditorComponent extends FieldEditor {
  private readonly files = inject(TicketFiles);
  private readonly opened = inject(OpenedFiles);
  private readonly pictures = inject(FileService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly open = opener();

  protected readonly uploads = signal<Upload[]>([]);
  protected readonly offeredFileTypes = offeredFileTypes.join();
  private readonly isPicture = computed(() => this.field().type === 'UploadPicture');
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
    inject(DestroyRef).onDestroy(() => this.uploads().forEach(upload => upload.end()));
  }

  protected add(chooser: HTMLInputElement): void {
    if (!this.isPicture()) return chooser.click();
    const from = (text: string, source: () => Observable<string>) => ({
      text: this.l(text),
      handler: () => void source().subscribe(address => void this.addPicture(address)),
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

  protected handle(upload: Upload): void {
    const again = { text: this.l('TryAgain'), handler: () => this.start(upload) };
    const view = { text: this.l('WorkOrder.View'), handler: () => this.view(upload) };
    const remove = { text: this.l('Delete'), role: 'destructive', handler: () => this.remove(upload) };
    const first = upload.failure() ? [again] : upload.entry() ? [view] : [];
    this.offer([...first, remove], upload.failure());
  }

  private offer(buttons: ActionSheetButton[], header?: string): void {
    this.open(() => createActionSheet({ header, buttons: [...buttons, { text: this.l('Cancel'), role: 'cancel' }] }));
  }

  private async addPicture(address: string): Promise<void> {
    const picture = await pictureAt(address).catch(failure => void console.warn(failure));
    if (!picture || !getImageMimeType(extensionOf(picture.name))) return void this.toast.error(this.l('WorkOrder.ImageFormatError'));
    if (picture.size > maxFileSize) return void this.toast.error(this.l('WorkOrder.ImageSizeMustLess10M'));
    this.upload(picture);
  }

  private upload(file: File): void {
    const { templateId, step } = this.entry().form;
    const upload = new Upload(file, this.isPicture(), { formFieldId: this.field().id, mainId: templateId, stepId: step.id }, this.files);
    this.uploads.update(uploads => [...uploads, upload]);
    this.start(upload);
  }

  private start(upload: Upload): void {
    upload.start(() => this.keep());
    this.keep();
  }

  private remove(upload: Upload): void {
    upload.end();
    this.uploads.update(uploads => uploads.filter(each => each !== upload));
    this.keep();
  }

  /** Puts what has arrived into the field. */
  private keep(): void {
    const entry = this.entry();
    entry.isUploading.set(this.uploads().some(upload => upload.isRunning));
    entry.value.set(entriesText(this.uploads().flatMap(upload => upload.entry() ?? [])));
  }

  private view(upload: Upload): void {
    const held = upload.entry()!;
    const { thumbUrl } = held as PictureEntry;
    if (thumbUrl) return void this.nav.navigateForward('/main/work-center/work-order/preview-picture', { queryParams: { thumbUrl } });
    void this.opened.open(this.files.download(held.name), localName(held.originalName));
  }
}
