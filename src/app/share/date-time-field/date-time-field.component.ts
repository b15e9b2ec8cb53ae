import { Component, computed, input, model, signal } from '@angular/core';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import { DateTime, Settings } from 'luxon';
import { emptied, PickBase, PickedComponent } from '../entry/picked.component';
import { SheetComponent } from '../sheet/sheet.component';
import { readTime, TimeKind, writeTime } from './time-kinds';
import { boundsOf, choices, turned, Unit, wheelsOf, within } from './wheels';

/**
 * Shows a time and lets the user pick it on wheels, down to the seconds, which phones' own pickers leave out. The format says which
 * wheels there are. Times are those of the app's zone.
 */
@Component({
  selector: 'date-time-field',
  imports: [IonPicker, IonPickerColumn, IonPickerColumnOption, PickedComponent, SheetComponent],
  templateUrl: './date-time-field.component.html',
  styleUrl: './date-time-field.component.scss',
})
export class DateTimeFieldComponent extends PickBase {
  readonly value = model<DateTime | string | null>();
  /** What a picked time becomes. The field shows any kind. */
  readonly gives = input<TimeKind>('time');
  readonly earliest = input<DateTime>();
  readonly latest = input<DateTime>();
  /** Where the wheels of an empty field stand, unless that is now. */
  readonly start = input<DateTime>();
  readonly format = input('yyyy-MM-dd HH:mm:ss');

  private readonly time = computed(() => readTime(this.value(), this.format()));
  protected readonly text = computed(() => this.time()?.toFormat(this.format()) ?? '');
  /** The time on the wheels, for as long as these are there. */
  protected readonly picked = signal<DateTime | undefined>(undefined);
  private readonly units = computed(() => wheelsOf(this.format()));
  private readonly bounds = computed(() => boundsOf(this.units(), this.earliest(), this.latest()));
  protected readonly wheels = computed(() => {
    const picked = this.picked();
    if (!picked) return undefined;
    const names = new Intl.DisplayNames(Settings.defaultLocale, { type: 'dateTimeField' });
    return this.units().map(unit => ({
      unit,
      name: names.of(unit) ?? unit,
      at: picked[unit],
      offered: choices(unit, picked, this.bounds()),
    }));
  });

  protected open(): void {
    this.picked.set(within(this.time() ?? this.start() ?? DateTime.local(), this.units(), this.bounds()));
  }

  protected turn(unit: Unit, to: unknown): void {
    this.picked.update(picked => picked && turned(picked, unit, Number(to), this.bounds()));
  }

  protected take(picked: DateTime): void {
    // Rounded once more: where summer time skips midnight, passing that day moves the time behind the wheels.
    const time = within(picked, this.units(), this.bounds());
    this.value.set(writeTime(time, this.gives(), this.format()));
  }

  protected clear(): void {
    this.value.update(emptied);
  }
}
