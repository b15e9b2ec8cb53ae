import { inject } from '@angular/core';
import { LocalizationService } from '../core/localization/localization.service';

/** The base of pages and services that show texts. A template that calls `l` follows a change of the language. */
export abstract class AppComponentBase {
  protected readonly localization = inject(LocalizationService);

  l(key: string, interpolateParams?: Record<string, unknown>): string {
    return this.localization.getString(key, interpolateParams);
  }
}
