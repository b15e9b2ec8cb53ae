import { Injectable } from '@angular/core';
import { TranslateDefaultParser, TranslateLoader, TranslationObject } from '@ngx-translate/core';
import { defer, Observable } from 'rxjs';

@Injectable()
export class TranslationFiles extends TranslateLoader {
  getTranslation(language: string): Observable<TranslationObject> {
    return defer(async () => (await fetch(`./assets/localization/${language}.json`)).json());
  }
}

/** Fills the `{{name}}` in texts. One that isn't given yet, such as a setting still being fetched, leaves a gap. */
@Injectable()
export class TextParameters extends TranslateDefaultParser {
  /** Names from servers are looked up as well, and one such as "valueOf" finds what every object has. */
  override interpolate(text: unknown, parameters?: Record<string, unknown>): string | undefined {
    return typeof text === 'string' ? this.interpolateString(text, parameters) : undefined;
  }

  protected override interpolateString(text: string, parameters?: Record<string, unknown>): string {
    return super.interpolateString(text, parameters ?? {}) ?? '';
  }

  protected override getInterpolationReplacement(parameters: Record<string, unknown>, name: string): string {
    return super.getInterpolationReplacement(parameters, name) ?? '';
  }
}
