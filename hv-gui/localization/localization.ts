import { InjectionToken } from '@angular/core';
import { DefaultLocalization } from './default-localization';

/** The engine's texts. They are read when they are shown, so a host's table may answer in the language of the moment. */
export type LocalizationTexts = Readonly<Record<keyof typeof DefaultLocalization, string>>;

export const LOCALIZATION = new InjectionToken<LocalizationTexts>('hv.gui.loc');
