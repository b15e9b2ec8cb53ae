/*
 * Reports a fault of the device named by deviceId, with a contact and up to five pictures. The
 * device and the user's contact are loaded separately, and the contact fills in the first values
 * of the entry. Pictures are uploaded on their own and known by the ids that the server answers
 * with; the repair itself then carries only those ids. So save has to wait for the uploads before
 * it can complete the request.
 */
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { form, FormField } from '@angular/forms/signals';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { CreateRepairDto, RepairImageDto, RepairServiceProxy } from '../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { loaded } from '../../share/calls/loaded';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { TextAreaComponent } from '../../share/entry/text-area.component';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { AwaitedComponent } from '../../share/no-data/awaited.component';
import { DeviceSummaryComponent } from '../shared/device-summary/device-summary.component';
import { tellUnanswered } from '../shared/drafts';
import { FormHeaderComponent } from '../shared/form-header.component';
import { entryFor, filledIn, tellUnless } from '../shared/forms';
import { isPhoneNumber } from '../shared/phone-number';
import { imageViewer } from '../shared/pictures/image-viewer';
import { UploaderComponent } from '../shared/uploads/uploader.component';
import { Upload, Uploads } from '../shared/uploads/uploads';
import { RepairPicture, repairUploads } from './repair-uploads';

/** How many pictures a repair can have. */
const maxPictures = 5;

/** Reports a fault of one device. */
@Component({
  selector: 'repair-page',
  templateUrl: './repair.page.html',
  styleUrl: './repair.page.scss',
  imports: [
    AwaitedComponent,
    DeviceSummaryComponent,
    EntryFormDirective,
    FormField,
    FormHeaderComponent,
    IonContent,
    TextAreaComponent,
    TextFieldComponent,
    UploaderComponent,
  ],
})
export class RepairPage extends AppComponentBase implements ViewWillEnter {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly repairs = inject(RepairServiceProxy);
  private readonly header = viewChild.required(FormHeaderComponent);
  private readonly view = imageViewer();

  readonly deviceId = input<string>();

  protected readonly device = loaded(
    () => this.deviceId(),
    id => this.devices.getDeviceForRepair(id),
  );
  private readonly contact = loaded(
    () => '',
    () => this.repairs.getRepairContact(),
  );
  /**
   * The contact is read inside the function, so its name and number are those known when the first
   * values are made, or null if none has come.
   */
  protected readonly entry = entryFor(
    'repair',
    this.deviceId,
    () => ({
      faultDescription: null as string | null,
      contactName: this.contact.value()?.name ?? null,
      contactPhoneNumber: this.contact.value()?.phoneNumber ?? null,
      /** A repair without pictures doesn't speak of them, unless the user has meant to add one. */
      hasPictures: false,
    }),
    () => new Uploads(repairUploads()),
  );
  protected readonly pictures = this.entry.files;
  /**
   * Trimming makes a description of nothing but spaces count as missing. The phone number has two
   * rules, so that a missing one and a malformed one get different messages.
   */
  protected readonly form = form(this.entry, path => {
    tellUnless(path, ({ faultDescription }) => faultDescription?.trim(), 'Repair.RequireFaultDescription');
    tellUnless(path, ({ contactPhoneNumber }) => contactPhoneNumber, 'Repair.ReuqireContactPhoneNumber');
    tellUnless(path, ({ contactPhoneNumber }) => isPhoneNumber(contactPhoneNumber), 'Repair.IncorrectPhoneNumber');
  });
  /**
   * Pictures still on their way count as well. With 3 there and 1 coming, 4 is below maxPictures
   * and another may be added; with 4 and 1 it is refused. Without coming(), quick additions could
   * pass the limit.
   */
  protected readonly refusal = computed(() =>
    this.pictures().all().length + this.pictures().coming() < maxPictures ? '' : 'Repair.LessThan5Pics',
  );

  constructor() {
    super();
    tellUnanswered(this.entry.draft);
  }

  ionViewWillEnter(): void {
    this.device.reload();
    this.contact.reload();
  }

  /**
   * Only for a picture that the server has answered, as its ids are taken from the answer; without
   * one, the destructuring would throw.
   */
  protected goEditImage(picture: Upload<RepairPicture, undefined>): void {
    // Pictures and draft are fetched before the viewer opens. Its callback runs later, when the
    // entry may have moved on to another draft, and has to work on the one that the picture
    // belongs to.
    const pictures = this.pictures();
    const draft = this.entry.draft()!;
    const { url, thumbId, imageId } = picture.answer()!;
    this.view({ url, address: picture.address() }, () => {
      pictures.remove(picture);
      // The repair may be there, and then this is its picture, too.
      if (draft.mayHaveArrived) return;
      // The picture has already left the form, so a failure here is only logged and doesn't bring
      // it back.
      this.repairs
        .deleteTempImage(thumbId, imageId)
        .subscribe({ error: failure => console.warn('The server keeps the picture.', failure) });
    });
  }

  protected async save(): Promise<void> {
    // What the user sees at this moment goes out, however long the pictures take.
    const pictures = this.pictures();
    // hasPictures only steers this page, so it is taken out before the rest goes into the request.
    const { hasPictures, ...repair } = this.entry();
    const request = new CreateRepairDto({ deviceId: this.deviceId(), ...filledIn(repair) });
    // Has to come before the images are read, since an upload has no ids until it is answered.
    // When the header reports that they aren't all sent, nothing is submitted.
    if (!(await this.header().areSent(pictures))) return;
    if (hasPictures) {
      // An upload without an answer becomes an empty list, which flatMap drops, so each image in
      // the request has both ids.
      request.images = pictures
        .all()
        .flatMap(upload => upload.answer() ?? [])
        .map(({ thumbId, imageId }) => new RepairImageDto({ thumbId, imageId }));
    }
    this.header().submit(this.repairs.createRepair(request), 'Repair.RepairSuccessfully', 'Repair.RepairFailed');
  }
}
