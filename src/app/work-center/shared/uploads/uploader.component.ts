import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { ToastService } from '../../../core/message/toast.service';
import { AppComponentBase } from '../../../share/app-component-base';
import { sayWhile } from '../../../share/calls/say-while';
import { PictureComponent } from '../pictures/picture.component';
import { uploadSheets } from './upload-sheets';
import { Upload, Uploads } from './uploads';

/** The pictures of a form, and the way to add one from the camera or the album. */
@Component({
  selector: 'picture-uploader',
  imports: [PictureComponent],
  templateUrl: './uploader.component.html',
  styleUrls: ['./upload-state.scss', './uploader.component.scss'],
})
export class UploaderComponent<T, A> extends AppComponentBase {
  private readonly toast = inject(ToastService);
  private readonly sheets = uploadSheets();

  readonly uploads = input.required<Uploads<T, A>>();
  /** Which of them it shows and adds to, where they belong to several things. */
  readonly about = input<A>();
  /** Whether videos can be chosen, too. */
  readonly takesVideos = input(false, { transform: booleanAttribute });
  /** The key of why there can't be any more. */
  readonly refusal = input('');
  /** The user means to add one. */
  readonly asked = output();
  /** The user pressed one that has arrived. */
  readonly chosen = output<Upload<T, A>>();

  protected readonly shown = computed(() =>
    this.uploads()
      .all()
      .filter(upload => upload.about === this.about()),
  );

  constructor() {
    super();
    sayWhile(() => this.shown().some(upload => upload.isRunning()));
  }

  protected add(): void {
    this.asked.emit();
    if (this.refusal()) return void this.toast.warn(this.l(this.refusal()));
    this.sheets.add(this.uploads(), this.about() as A, { header: this.l('UploadImg'), takesVideos: this.takesVideos() });
  }

  protected handle(upload: Upload<T, A>): void {
    if (upload.answer()) this.chosen.emit(upload);
    else this.sheets.handle(this.uploads(), upload);
  }
}
