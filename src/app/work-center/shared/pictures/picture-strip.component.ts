import { booleanAttribute, Component, input, output } from '@angular/core';
import { AppComponentBase } from '../../../share/app-component-base';
import { AppConsts } from '../../../share/app-consts';
import { imageViewer } from './image-viewer';
import { PictureComponent } from './picture.component';
import { ShownImage } from './show-image-modal.page';

export interface StripPicture extends ShownImage {
  /** Shown in the strip; the whole picture without one of its own. */
  thumbUrl: string;
  isVideo?: boolean;
  /** How far it has come, while it is on its way to the platform. */
  progress?: number;
  /** What is wrong with it. */
  note?: string;
}

/** Pictures and videos of the platform in a row that scrolls sideways. A press shows a picture large. */
@Component({
  selector: 'picture-strip',
  imports: [PictureComponent],
  template: `
    @for (picture of pictures(); track $index) {
      <div>
        <button type="button" [attr.aria-label]="l('Images')" [disabled]="picture.isVideo" (click)="view(picture)">
          <app-picture [address]="picture.address || (picture.thumbUrl && baseImageUrl + picture.thumbUrl)" [isVideo]="!!picture.isVideo" />
          @if (picture.note) {
            <strong>{{ picture.note }}</strong>
          } @else if (picture.progress !== undefined) {
            <progress [value]="picture.progress"></progress>
          }
        </button>
        @if (removable()) {
          <button type="button" class="remove" [attr.aria-label]="l('Delete')" (click)="removed.emit(picture)">
            <svg viewBox="0 0 24 24"><path d="m7 7 10 10M17 7 7 17" /></svg>
          </button>
        }
      </div>
    }
  `,
  styleUrls: ['../uploads/upload-state.scss', './picture-strip.component.scss'],
})
export class PictureStripComponent<T extends StripPicture> extends AppComponentBase {
  protected readonly view = imageViewer();
  protected readonly baseImageUrl = AppConsts.remoteServiceBaseUrl;

  readonly pictures = input.required<readonly T[]>();
  /** Whether each can be taken out. */
  readonly removable = input(false, { transform: booleanAttribute });
  readonly removed = output<T>();
}
