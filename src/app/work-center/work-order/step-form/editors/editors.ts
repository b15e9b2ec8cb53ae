import type { Type } from '@angular/core';
import type { FieldKind } from '../step-tables';
import { AttachmentsEditorComponent } from './attachments-editor.component';
import { ChoiceEditorComponent } from './choice-editor.component';
import type { FieldEditor } from './field-editor';
import { NumberEditorComponent } from './number-editor.component';
import { RecordEditorComponent } from './record-editor.component';
import { TextEditorComponent } from './text-editor.component';
import { TimeEditorComponent } from './time-editor.component';

/** What fills in each kind of field. */
export const editors: Record<FieldKind, Type<FieldEditor>> = {
  SingleLine: TextEditorComponent,
  Multiline: TextEditorComponent,
  Numeric: NumberEditorComponent,
  Date: TimeEditorComponent,
  Time: TimeEditorComponent,
  DateTime: TimeEditorComponent,
  Radio: ChoiceEditorComponent,
  CheckBox: ChoiceEditorComponent,
  UploadPicture: AttachmentsEditorComponent,
  UploadFile: AttachmentsEditorComponent,
  Device: RecordEditorComponent,
  Alarm: RecordEditorComponent,
  Event: RecordEditorComponent,
};
