import { Component, computed, input, model, output, signal } from '@angular/core';
import type { FormValueControl } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { DateTime, Settings } from 'luxon';
import { AppComponentBase } from '../app-component-base';
import { boundsOf, choices, turned, Unit, wheelsOf, within } from './wheels';

/**
 * Shows a time and lets the user pick it on wheels, down to the seconds, which phones' own pickers leave out. The format
 * says which wheels there are. Times are those of the app's zone. It is a form control for any kind of form.
 */
@Component({
  selector: 'date-time-field',
  imports: [IonButton, IonButtons, IonModal, IonPicker, IonPickerColumn, IonPickerColumnOption, IonTitle, IonToolbar],
  templateUrl: './date-time-field.component.html',
  styleUrl: './date-time-field.component.scss',
})
export class DateTimeFieldComponent extends AppComponentBase implements FormValueControl<DateTime | null | undefined> {
  readonly value = model<DateTime | null>();
  readonly min = input<DateTime>();
  readonly max = input<DateTime>();
  readonly format = input('yyyy-MM-dd HH:mm:ss');
  readonly placeholder = input('');
  readonly cancelText = input<string>();
  readonly doneText = input<string>();
  readonly disabled = input(false);
  readonly touch = output();

  protected readonly text = computed(() => this.value()?.toLocal().toFormat(this.format()));
  protected readonly isOpen = signal(false);
  /** The time on the wheels, for as long as these are there. */
  protected readonly picked = signal<DateTime | undefined>(undefined);
  private readonly units = computed(() => wheelsOf(this.format()));
  private readonly bounds = computed(() => boundsOf(this.units(), this.min(), this.max()));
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
    this.picked.set(within(this.value() ?? DateTime.local(), this.units(), this.bounds()));
    this.isOpen.set(true);
  }

  protected turn(unit: Unit, to: unknown): void {
    this.picked.update(picked => picked && turned(picked, unit, Number(to), this.bounds()));
  }

  protected take(): void {
    const picked = this.picked();
    // Rounded once more: where summer time skips midnight, passing that day moves the time behind the wheels.
    this.value.set(picked && within(picked, this.units(), this.bounds()));
    this.isOpen.set(false);
  }

  protected closed(): void {
    this.isOpen.set(false);
    this.picked.set(undefined);
    this.touch.emit();
  }
}
