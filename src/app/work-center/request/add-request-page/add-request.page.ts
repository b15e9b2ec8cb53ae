/*
 * Gathers a service request: company, address by region, contact, priority, due date, devices and
 * their pictures. The form, the devices and the pictures live in RequestService and not in the
 * page, so the pages that choose and describe devices work on the same request. Each region list
 * depends on the id chosen one level up. On submit, the body is built first, then the pictures are
 * awaited, and only then does the request go out.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { disabled, form, FormField, pattern, required } from '@angular/forms/signals';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { DateTime } from 'luxon';
import { ServiceRequestMobileServiceProxy } from '../../../core/service-proxies/field-service/service-request-mobile.service-proxy';
import { ServiceRequestDeviceDto } from '../../../core/service-proxies/field-service/service-request.records';
import { Id } from '../../../core/service-proxies/kit/field';
import type { QueryRegionDto } from '../../../core/service-proxies/platform/region.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { Loaded, loaded } from '../../../share/calls/loaded';
import { ChipsComponent } from '../../../share/chips/chips.component';
import { DateTimeFieldComponent } from '../../../share/date-time-field/date-time-field.component';
import { Choice, ChoiceFieldComponent } from '../../../share/entry/choice-field.component';
import { EntryFormDirective } from '../../../share/entry/entry-form.directive';
import { FieldComponent } from '../../../share/entry/field.component';
import { TextAreaComponent } from '../../../share/entry/text-area.component';
import { TextFieldComponent } from '../../../share/entry/text-field.component';
import { draftFor, tellUnanswered } from '../../shared/drafts';
import { FormHeaderComponent } from '../../shared/form-header.component';
import { unseenOpener } from '../../shared/open-unseen';
import { PictureStripComponent } from '../../shared/pictures/picture-strip.component';
import { priorities } from '../share/request-kinds';
import { RequestDeviceComponent } from '../share/request-device.component';
import { newRequest, RequestService } from '../share/request.service';

/** Asks the field service for help. The devices are chosen and described on pages of their own, which lead back here. */
@Component({
  selector: 'add-request-page',
  templateUrl: './add-request.page.html',
  styleUrl: './add-request.page.scss',
  imports: [
    ChipsComponent,
    ChoiceFieldComponent,
    DateTimeFieldComponent,
    EntryFormDirective,
    FieldComponent,
    FormField,
    FormHeaderComponent,
    IonContent,
    PictureStripComponent,
    RequestDeviceComponent,
    TextAreaComponent,
    TextFieldComponent,
  ],
})
export class AddRequestPage extends AppComponentBase implements ViewWillEnter {
  private readonly requests = inject(ServiceRequestMobileServiceProxy);
  private readonly openUnseen = unseenOpener();
  private readonly header = viewChild.required(FormHeaderComponent);

  protected readonly request = inject(RequestService);
  protected readonly draft = draftFor(() => newRequest, this.request.begin);
  protected readonly priorities = priorities;
  /**
   * The rules read the region lists, which are declared further down. That works because the
   * conditions run only when the form is evaluated, after all fields have been initialised.
   */
  protected readonly form = form(this.request.requestForm, path => {
    required(path.companyName);
    // Some countries have no provinces, some provinces no cities, and some cities no districts.
    required(path.provinceId, { when: () => this.provinces.value()?.length !== 0 });
    // Only a loaded, empty list lifts the demand. While the list is unknown, undefined !== 0 is
    // true and a city stays required.
    required(path.cityId, { when: () => this.cities.value()?.length !== 0 });
    required(path.districtId, { when: () => this.districts.value()?.length !== 0 });
    required(path.address);
    required(path.contactName);
    required(path.phoneNumber);
    required(path.priority);
    // Digits alone: "555 0100" fails for its space, and a leading plus fails, too. An empty number
    // passes here and is caught by the required rule.
    pattern(path.phoneNumber, /^[0-9]*$/);
    disabled(path.cityId, { when: ({ valueOf }) => valueOf(path.provinceId) === null });
    // Signal forms don't validate a disabled field. So in a province without cities the district
    // isn't demanded, although its list was never asked for and therefore isn't known to be empty.
    disabled(path.districtId, { when: ({ valueOf }) => valueOf(path.cityId) === null });
  });

  protected readonly provinces = this.regionsIn(() => ({}));
  /**
   * Without a chosen province idOf gives undefined and no cities are asked for. The districts
   * below depend on the city in the same way.
   */
  protected readonly cities = this.regionsIn(() => idOf('provinceId', this.form.provinceId().value()));
  protected readonly districts = this.regionsIn(() => idOf('cityId', this.form.cityId().value()));

  protected readonly today = signal(phoneToday());
  /**
   * Follows today, so both ends of the range move together. Luxon keeps to the month's end: three
   * months after 30 November is the last day of February.
   */
  protected readonly lastDay = computed(() => this.today().plus({ months: 3 }));
  /**
   * Puts each upload with the device it is about, by deviceId. Progress is given only while the
   * upload runs, and a note only once it has failed.
   */
  protected readonly devices = computed(() =>
    this.request.requestDevice().map(device => ({
      device,
      media: this.request.requestPics
        .all()
        .filter(({ about }) => about === device.deviceId)
        .map(upload => ({
          upload,
          url: '',
          thumbUrl: '',
          address: upload.address(),
          isVideo: upload.isVideo,
          progress: upload.isRunning() ? upload.progress() : undefined,
          note: upload.failure() && this.l('UploadFailed'),
        })),
    })),
  );

  constructor() {
    super();
    // One from an earlier run brings its regions along, which are asked for next.
    this.draft();
    tellUnanswered(this.draft);
  }

  ionViewWillEnter(): void {
    this.renewDays();
  }

  /** What lies within a region goes as soon as another one may be chosen. */
  protected clearWithin(...levels: ('cityId' | 'districtId')[]): void {
    // Clears just the levels named, so a new province needs both 'cityId' and 'districtId'; a city
    // left behind would belong to the former one.
    for (const level of levels) this.form[level]().value.set(null);
  }

  protected addDevice(): void {
    this.openUnseen('/main/work-center/request/request-device-list');
  }

  protected removeDevice(removed: ServiceRequestDeviceDto): void {
    // Compares the objects themselves, so it needs the very record from the list and not a copy.
    // The filter makes a new array, which is what lets the signal notice the change.
    this.request.requestDevice.update(devices => devices.filter(device => device !== removed));
  }

  /** Goes on when the page is left meanwhile. */
  protected async submitRequest(): Promise<void> {
    // Before the body is built, so that a due date which passed while the page stood open doesn't
    // go out.
    this.renewDays();
    // Lists and ids are read before the wait below, so the names match what was on the form when
    // the user sent it.
    const [province, city, district] = [this.provinces, this.cities, this.districts].map(regions => regions.value() ?? []);
    const { provinceId, cityId, districtId } = this.request.requestForm();
    // The names are joined from the largest region down, without anything between them; a level
    // that isn't chosen adds nothing.
    const body = this.request.body(nameIn(province, provinceId) + nameIn(city, cityId) + nameIn(district, districtId));
    if (!(await this.header().areSent(this.request.requestPics, upload => this.request.isSent(upload)))) return;
    // Filled in only now, because the pictures' records depend on uploads that have ended.
    body.serviceRequestDevicePictures = this.request.sentPics();
    this.header().submit(this.requests.createOrUpdateServiceRequestAsync(body), 'RequestManage.CommitSuccess');
  }

  /** A form may wait for days, until its due date has passed. To send none would say that there is no hurry. */
  private renewDays(): void {
    this.today.set(phoneToday());
    const { value } = this.form.dueDate();
    // With today at 5 May, a due date of 3 May becomes 5 May, while 5 May and later days stay.
    // None chosen stays none.
    if (value() && value()! < this.today()) value.set(this.today());
  }

  /** Asked for anew for each region that they lie within; what comes for an earlier one counts for nothing. */
  private regionsIn(within: () => Partial<QueryRegionDto> | undefined): Loaded<Choice<Id>[]> {
    return loaded(within, ids => this.request.regionsIn(ids));
  }
}

/**
 * Builds the query for one level: 'cityId' with 7 gives { cityId: 7 }. Null gives undefined, which
 * differs from the empty query that asks for the provinces.
 */
function idOf(name: keyof QueryRegionDto, id: Id | null): Partial<QueryRegionDto> | undefined {
  return id === null ? undefined : { [name]: id };
}

/**
 * Gives no text for an id that is null or not in the list, so the caller can join the levels
 * without checking each.
 */
function nameIn(regions: Choice<Id>[], id: Id | null): string {
  return regions.find(({ value }) => value === id)?.name ?? '';
}

/** The day on the phone's own clock, as the app's times have it. */
function phoneToday(): DateTime {
  // Takes midnight on the phone's clock and moves it to the app's zone with the same date and
  // hour. With the phone at UTC+2 and the app at UTC, 5 May 00:00 stays 5 May 00:00; without
  // keepLocalTime it would become 4 May 22:00 and the day would be wrong.
  return DateTime.now().setZone('system').startOf('day').setZone('default', { keepLocalTime: true });
}
