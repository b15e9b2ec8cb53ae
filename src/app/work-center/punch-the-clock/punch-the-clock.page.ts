import { Component, computed, inject, signal } from '@angular/core';
import type { ViewDidEnter, ViewDidLeave } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { ModalController } from '@ionic/angular/modal-controller';
import { DateTime } from 'luxon';
import { firstValueFrom, fromEvent, merge, take, timer } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { PhonePosition } from '../../core/phone/phone-position';
import { rows } from '../../core/service-proxies/kit/rows';
import type { DeviceForPunchTheClockDto } from '../../core/service-proxies/platform/punch-the-clock.records';
import {
  SaveWorkAttendanceDto,
  VerifyLocationRangeDto,
  WorkAttendanceServiceProxy,
  WorkConfiguration,
} from '../../core/service-proxies/platform/work-attendance.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { busyGuard, opener } from '../../share/calls/busy';
import { orderGuard } from '../../share/calls/orders';
import { sayWhile } from '../../share/calls/say-while';
import { phoneTimeText } from '../../share/dates';
import type { Place } from '../../share/map/map-view';
import { createAlert } from '../../share/overlays/overlays';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import { profilePicture } from '../../share/profile-picture';
import { PunchTheClockDeviceChoosePage } from './punch-the-clock-device-choose-page/punch-the-clock-device-choose.page';
import { LatestPunches } from './share/latest-punches';
import { Circumstances, EnumWorkAttendanceErrorType, faultOf } from './share/punch-fault';
import { PunchKind, punchKinds } from './share/punch-kinds';

/** The question before each punch is saved, by what is wrong with it. */
const reminders: Record<EnumWorkAttendanceErrorType, string> = {
  [EnumWorkAttendanceErrorType.None]: 'PunchTheClock.NormalPunchReminder',
  [EnumWorkAttendanceErrorType.NotInDeviceRange]: 'PunchTheClock.NotInDeviceRangePunchReminder',
  [EnumWorkAttendanceErrorType.NotDeviceLocation]: 'PunchTheClock.NoDeviceLocationPunchReminder',
  [EnumWorkAttendanceErrorType.NotSelectDevice]: 'PunchTheClock.NotSelectDevicePunchReminder',
  [EnumWorkAttendanceErrorType.PositioningFailed]: 'PunchTheClock.PositioningFailedReminder',
};

/** Milliseconds after which nobody is asked any more: the server stamps a punch with the time that it is saved at, wherever he was. */
const freshness = 60_000;

/** Here the user clocks in and out, and says that he has inspected a device. */
@Component({
  selector: 'punch-the-clock-page',
  templateUrl: './punch-the-clock.page.html',
  styleUrl: './punch-the-clock.page.scss',
  imports: [IonContent, PageHeaderComponent],
})
export class PunchTheClockPage extends AppComponentBase implements ViewDidEnter, ViewDidLeave {
  private readonly attendances = inject(WorkAttendanceServiceProxy);
  private readonly position = inject(PhonePosition);
  private readonly toast = inject(ToastService);
  private readonly modals = new ModalController();
  private readonly open = opener();
  private readonly judging = busyGuard();
  private readonly saving = orderGuard({ thing: () => `punch ${this.kind().type}` });

  protected readonly punchKinds = punchKinds;
  protected readonly profilePicture = profilePicture();
  protected readonly time = signal('');
  private clock?: ReturnType<typeof setInterval>;

  protected readonly kind = signal<PunchKind>(punchKinds[0]);
  private readonly punches = new LatestPunches(() => this.isDevicePicked || this.selectWorkAttendanceType(this.kind()));
  protected readonly latest = this.punches.all;
  protected readonly shownPunch = computed(() => this.punches.of(this.kind()));
  protected readonly punchTime = computed(() => phoneTimeText(this.shownPunch()?.dateTime));
  protected readonly selectedDevice = signal<DeviceForPunchTheClockDto | undefined>(undefined);
  /** Whether the user has picked it since the last punch. */
  private isDevicePicked = false;
  private rules = this.getWorkConfigurations();
  /** From the press to the question, and from its confirmation until the punch has been saved. */
  protected readonly isPunching = computed(() => this.judging.active() || this.open.active() || this.saving.active());

  constructor() {
    super();
    sayWhile(() => this.judging.active() || this.punches.isComing());
    this.profilePicture.load();
    this.rules.catch(failure => console.warn('The rules are asked for again when they are needed.', failure));
  }

  ionViewDidEnter(): void {
    const beat = () => this.time.set(DateTime.now().setZone('system').toFormat('HH:mm:ss'));
    beat();
    this.clock = setInterval(beat, 1000);
  }

  ionViewDidLeave(): void {
    clearInterval(this.clock);
  }

  /** Brings the device of the kind's latest punch along. */
  protected selectWorkAttendanceType(kind: PunchKind): void {
    this.kind.set(kind);
    const latest = this.latest();
    if (latest) this.selectedDevice.set(chosen(latest[kind.latest]?.device));
  }

  protected chooseDevice(): void {
    this.open(async () => {
      const componentProps = { selectedDeviceId: this.selectedDevice()?.id };
      const modal = await this.modals.create({ component: PunchTheClockDeviceChoosePage, componentProps });
      void modal.onWillDismiss<{ selectedDevice?: DeviceForPunchTheClockDto }>().then(({ data }) => {
        if (!data) return;
        this.isDevicePicked = true;
        this.selectedDevice.set(chosen(data.selectedDevice));
      });
      return modal;
    });
  }

  protected punchTheClockOperation(isAgain = false): void {
    // A punch can be under way for longer than anybody looks on.
    if (this.saving.active()) return this.toast.hint(this.l('Submitting'));
    if (this.isPunching()) return;
    const pressedAt = Date.now();
    this.judging(
      async () => {
        // It is the place of the press that counts.
        const found = this.position.find();
        // A second one would take the place of the first, such as the morning's check-in.
        if (!isAgain && !(await this.punches.settled())) return void this.toast.warn(this.l('Submitting'));
        return isAgain || !this.shownPunch() ? { punch: await this.judge(await found) } : undefined;
      },
      judged => {
        // The app may have been away meanwhile, or another page on screen.
        if (!judged || Date.now() - pressedAt > freshness) return;
        if (judged.punch) this.askToConfirm(judged.punch, isAgain);
        else this.offerSettings();
      },
      () => this.tellFailure(),
    );
  }

  /** The punch as it will be saved; nothing when the phone doesn't tell the app where it is. */
  private async judge(found: Place | 'off' | 'unknown'): Promise<SaveWorkAttendanceDto | undefined> {
    if (found === 'off') return undefined;
    const kind = this.kind();
    const device = this.selectedDevice();
    const position = found === 'unknown' ? undefined : found;
    // Without a place, they count for nothing.
    const rules = position ? await this.rules.catch(() => (this.rules = this.getWorkConfigurations())) : [];
    const rule = rules.find(({ workRuleType }) => workRuleType === kind.rule);
    const punch = { rule, device, position };
    const workAttendanceErrorType = faultOf(punch) ?? faultOf({ ...punch, isInRange: await this.verifyLocationRange(punch) });
    return new SaveWorkAttendanceDto({
      workAttendanceType: kind.type,
      isSucceed: workAttendanceErrorType === EnumWorkAttendanceErrorType.None,
      workAttendanceErrorType,
      ...position,
      deviceId: device?.id,
    });
  }

  private async verifyLocationRange({ rule, device, position }: Circumstances): Promise<boolean> {
    const place = { ...position, deviceLongitude: device?.longitude, deviceLatitude: device?.latitude };
    const input = new VerifyLocationRangeDto({ ...place, range: rule?.radius });
    return (await firstValueFrom(this.attendances.verifyLocationRange(input))) === true;
  }

  private askToConfirm(punch: SaveWorkAttendanceDto, isAgain: boolean): void {
    // The latest punches may have come since, and this kind's with them.
    const save = () => (isAgain || !this.shownPunch()) && this.save(punch);
    this.open(async () => {
      // Also once the app has been away, where no time passes for it.
      const isOld = merge(timer(freshness), fromEvent(document, 'visibilitychange')).pipe(take(1));
      const buttons = [
        { text: this.l('PunchTheClock.PunchTheClockCancle'), role: 'cancel' },
        // It takes a moment to go.
        { text: this.l('PunchTheClock.PunchTheClockConfirm'), handler: () => void (closing.closed || save()) },
      ];
      const question = await createAlert({ header: this.l(reminders[punch.workAttendanceErrorType]), buttons });
      const closing = isOld.subscribe(() => void question.dismiss());
      void question.onDidDismiss().then(() => closing.unsubscribe());
      return question;
    });
  }

  private offerSettings(): void {
    const buttons = [
      { text: this.l('Cancel'), role: 'cancel' },
      { text: this.l('Confirm'), handler: () => void this.position.openSettings().catch(() => this.toast.warn(this.l('NoPermission'))) },
    ];
    this.open(() => createAlert({ header: this.l('PunchTheClock.LocatinSettingReminder'), buttons }));
  }

  private save(punch: SaveWorkAttendanceDto): void {
    const kind = this.kind();
    const device = this.selectedDevice();
    this.saving(
      () => this.punches.save(punch),
      () => {
        void this.toast.success(this.l('PunchTheClock.Saved'));
        this.isDevicePicked = false;
        this.punches.add(kind, punch, device);
      },
      async (_, tell) => {
        const settle = tell.owe('error', this.l('PunchTheClock.PunchTheClockFailed'));
        await this.tellFailure();
        settle();
      },
    );
  }

  /** Also to a user who has left the page meanwhile. Done when he has read it. */
  private async tellFailure(): Promise<void> {
    const buttons = [this.l('Device.ConfirmOfDeviceFilter')];
    const alert = await createAlert({ header: this.l('PunchTheClock.PunchTheClockFailed'), buttons });
    await alert.present();
    await alert.onDidDismiss();
  }

  private async getWorkConfigurations(): Promise<WorkConfiguration[]> {
    return rows(await firstValueFrom(this.attendances.getWorkConfigurations()));
  }
}

/** The servers also give a device without an id, and mean none. */
function chosen(device: DeviceForPunchTheClockDto | undefined): DeviceForPunchTheClockDto | undefined {
  return device && device.id > 0 ? device : undefined;
}
