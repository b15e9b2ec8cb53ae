import { signal } from '@angular/core';
import { DefaultLocalization, LOCALIZATION, Localization_zh_CN } from '../public_api';

export const isChinese = signal(false);

/** The engine's texts in the language of the moment, as an app binds them. */
export function provideTexts() {
  const useValue = new Proxy(DefaultLocalization, {
    get: (_, key: keyof typeof DefaultLocalization) => (isChinese() ? Localization_zh_CN : DefaultLocalization)[key],
  });
  return { provide: LOCALIZATION, useValue };
}
