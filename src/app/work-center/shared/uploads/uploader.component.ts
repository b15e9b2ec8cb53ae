import { Component, computed, inject, input, output } from '@angular/core';
import { Observable } from 'rxjs';
import { FileService, reduced } from '../../../core/file/file.service';
import { ToastService } from '../../../core/message/toast.service';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { createActionSheet } from '../../../share/overlays/overlays';
import { PictureComponent } from '../pictures/picture.component';
import { Upload, Uploads } from './uploads';

/** The pictures of a form, and the way to add one from the camera or the album. */
@Component({
  selector: 'picture-uploader',
  imports: [PictureComponent],
  templateUrl: './uploader.component.html',
  styleUrls: ['./upload-state.scss', './uploader.component.scss'],
})
export class UploaderComponent<T, A> extends AppComponentBase {
  private readonly pictures = inject(FileService);
  private readonly toast = inject(ToastService);
  private readonly open = opener();

  readonly uploads = input.required<Uploads<T, A>>();
  /** Which of them it shows and adds to, where they belong to several things. */
  readonly about = input<A>();
  /** The key of why there can't be any more. */
  readonly refusal = input('');
  /** The user means to add one. */
  readonly asked = output();
  /** The user pressed one that has arrived. */
  readonly chosen = output<T>();

  protected readonly shown = computed(() =>
    this.uploads()
      .all()
      .filter(upload => upload.about === this.about()),
  );

  protected add(): void {
    this.asked.emit();
    if (this.refusal()) return void this.toast.warn(this.l(this.refusal()));
    const { takesVideos } = this.uploads().kind;
    const from = (text: string, source: () => Observable<string>) => ({
      text: this.l(text),
      handler: () => void source().subscribe(address => this.uploads().take(address, this.about() as A, this.refusal)),
    });
    this.offer(this.l('UploadImg'), [
      from('Repair.TakePhoto', () => this.pictures.getPictureByCamera()),
      from('Repair.ChooseFromAlbums', () =>
        takesVideos ? this.pictures.getVideoOrPicsByAlbum(reduced) : this.pictures.getPictureByAlbum(),
      ),
    ]);
  }

  protected handle(upload: Upload<T, A>): void {
    const answer = upload.answer();
    if (answer) return this.chosen.emit(answer);
    const again = { text: this.l('TryAgain'), handler: () => this.uploads().start(upload) };
    const remove = { text: this.l('Delete'), role: 'destructive', handler: () => this.uploads().remove(upload) };
    this.offer(upload.failure(), upload.failure() ? [again, remove] : [remove]);
  }

  private offer(header: string, buttons: { text: string; handler: () => void }[]): void {
    this.open(() => createActionSheet({ header, buttons: [...buttons, { text: this.l('Cancel'), role: 'cancel' }] }));
  }
}
