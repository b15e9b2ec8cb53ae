/*
 * Lets the user add pictures or files to a field and open them again. The uploads belong to the
 * entry, not to this editor, which only reads them and adds to them. Pictures come in through the
 * upload sheets, files through a file input whose choice ends in `addFile`. A tap on an upload
 * goes back to the sheets, which are handed `view` as the way to show it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { OpenedFiles } from '../../../../core/file/opened-files';
import { FieldComponent } from '../../../../share/entry/field.component';
import { uploadSheets } from '../../../shared/uploads/upload-sheets';
import type { Upload } from '../../../shared/uploads/uploads';
import { TicketFiles } from '../../service/ticket-files.service';
import { extensionOf, fileIcon, hasRoom, localName, offeredFileTypes, pictureAddress, Uploaded } from '../attachments';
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
  private readonly nav = inject(NavController);
  private readonly sheets = uploadSheets();

  /**
   * The entry must have `uploads`. That holds as long as `editors` names this component for the
   * two upload kinds alone.
   */
  protected readonly uploads = computed(() => this.entry().uploads!);
  protected readonly offeredFileTypes = offeredFileTypes.join();
  protected readonly isPicture = computed(() => this.field().type === 'UploadPicture');
  /**
   * Inside the function, `hasRoom` is the imported one; the member of the same name would need
   * `this`. Uploads still coming are passed along with those in the list.
   */
  protected readonly hasRoom = computed(() => hasRoom(this.field().jsonSettings, this.uploads().all().length, this.uploads().coming()));
  /**
   * File types are spaced out for reading: "pdf,doc" is shown as "pdf, doc". A missing `maxCount`
   * is shown as 0.
   */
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

  /** Files without one can be neither opened nor taken out again. */
  protected iconOf({ file }: Upload<Uploaded>): string | undefined {
    return fileIcon(extensionOf(file.name));
  }

  /**
   * For files this only opens the system's dialog; the choice arrives later, in `addFile`.
   */
  protected add(chooser: HTMLInputElement): void {
    if (this.isPicture()) this.sheets.add(this.uploads(), undefined);
    else chooser.click();
  }

  protected addFile(chooser: HTMLInputElement): void {
    // Must be read before the input is emptied, which also empties its `files`.
    const file = chooser.files?.[0];
    // So that the same one can be chosen again.
    chooser.value = '';
    // There is no file when the dialog gave none, and then nothing is added.
    if (file) this.uploads().add(file, undefined);
  }

  /**
   * `view` is passed as a callback and needs the service's answer, so it may only be called for an
   * upload that has one.
   */
  protected handle(upload: Upload<Uploaded, undefined>): void {
    this.sheets.handle(this.uploads(), upload, () => this.view(upload.answer()!));
  }

  /**
   * `name` is what the service is asked for, while `originalName` only serves to name the local
   * copy. The download is handed over as a function, not started here.
   */
  private view({ name, originalName }: Uploaded): void {
    if (!this.isPicture()) return void this.opened.open(localName(originalName), () => this.files.download(name));
    const queryParams = { thumbUrl: pictureAddress(name) };
    void this.nav.navigateForward(['/main/work-center/work-order/preview-picture'], { queryParams });
  }
}
