import { Component, computed, inject, input, signal, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { ToastService } from '../../core/message/toast.service';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { CreateRepairDto, RepairImageDto, RepairServiceProxy } from '../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { failureText } from '../../share/calls/failure-text';
import { loaded } from '../../share/calls/loaded';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { TextAreaComponent } from '../../share/entry/text-area.component';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { AwaitedComponent } from '../../share/no-data/awaited.component';
import { DeviceSummaryComponent } from '../shared/device-summary/device-summary.component';
import { entryFor } from '../shared/entry-for';
import { FormHeaderComponent } from '../shared/form-header.component';
import { isPhoneNumber } from '../shared/phone-number';
import { imageViewer } from '../shared/pictures/image-viewer';
import { UploaderComponent } from '../shared/uploads/uploader.component';
import { Uploads } from '../shared/uploads/uploads';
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
  private readonly toast = inject(ToastService);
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
  protected readonly faultDescription = entryFor(this.deviceId, '');
  /** Both undefined until the user types: then what the server knows stands there. */
  protected readonly typedName = signal<string | undefined>(undefined);
  protected readonly typedPhoneNumber = signal<string | undefined>(undefined);
  protected readonly contactName = computed(() => this.typedName() ?? this.contact.value()?.name);
  protected readonly contactPhoneNumber = computed(() => this.typedPhoneNumber() ?? this.contact.value()?.phoneNumber);
  protected readonly pictures = new Uploads(repairUploads());
  protected readonly refusal = computed(() =>
    this.pictures.all().length + this.pictures.coming() < maxPictures ? '' : 'Repair.LessThan5Pics',
  );
  /** A repair without pictures doesn't speak of them, unless the user has meant to add one. */
  protected hasPictures = false;

  ionViewWillEnter(): void {
    this.device.reload();
    this.contact.reload();
  }

  protected goEditImage(picture: RepairPicture): void {
    this.view(picture, () => this.pictures.remove(...this.pictures.all().filter(upload => upload.answer()?.thumbId === picture.thumbId)));
  }

  protected async save(): Promise<void> {
    const fault = this.fault();
    if (fault) return void this.toast.warn(this.l(fault));
    // What the user sees at this moment goes out, however long the pictures take.
    const request = new CreateRepairDto({
      deviceId: this.deviceId(),
      faultDescription: this.faultDescription(),
      contactName: this.contactName(),
      contactPhoneNumber: this.contactPhoneNumber(),
    });
    if (!(await this.header().areSent(this.pictures))) return;
    if (this.hasPictures) {
      request.images = this.pictures.answers().map(({ thumbId, imageId }) => new RepairImageDto({ thumbId, imageId }));
    }
    this.header().submit(
      this.repairs.createRepair(request),
      () => this.toast.success(this.l('Repair.RepairSuccessfully')),
      failure => this.toast.error(`${this.l('Repair.RepairFailed')}\r\n${failureText(failure)}`),
    );
  }

  /** The key of what is wrong with the form. */
  private fault(): string {
    if (!this.faultDescription().trim()) return 'Repair.RequireFaultDescription';
    if (!this.contactPhoneNumber()) return 'Repair.ReuqireContactPhoneNumber';
    return isPhoneNumber(this.contactPhoneNumber()) ? '' : 'Repair.IncorrectPhoneNumber';
  }
}
