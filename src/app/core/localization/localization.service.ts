import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { forkJoin, lastValueFrom } from 'rxjs';
import { clock } from '../../../abp/clock/clock';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { LanguageInfo } from './language-info';

type LanguageName = LanguageInfo['name'];

const languages: LanguageInfo[] = [
  { name: 'zh', displayName: '简体中文' },
  { name: 'en', displayName: 'English' },
];

/** The language as the servers and the dates know it. */
const cultures: Record<LanguageName, { culture: string; dateLocale: string }> = {
  zh: { culture: 'zh-Hans', dateLocale: 'zh-cn' },
  en: { culture: 'en', dateLocale: 'en' },
};

const defaultLanguage: LanguageName = 'en';

@Injectable({ providedIn: 'root' })
export class LocalizationService {
  private static readonly currentLanguage = signal<LanguageName>(defaultLanguage);
  private static running?: LocalizationService;

  private readonly translations = inject(TranslateService);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly page = inject(DOCUMENT).documentElement;

  static getCurrentLanguage(): LanguageName {
    return this.currentLanguage();
  }

  static isChineseCulture(): boolean {
    return this.currentLanguage() === 'zh';
  }

  /** For plain functions, which can't have the service injected. */
  static getString(key: string): string {
    return this.running?.getString(key) ?? key;
  }

  constructor() {
    LocalizationService.running = this;
  }

  getAvaliableLanguages(): readonly LanguageInfo[] {
    return languages;
  }

  /** The language that the user once picked, else the one that the phone speaks. Done when its texts are there. */
  async initDefaultLanguage(): Promise<void> {
    const fallback = this.translations.setFallbackLang(defaultLanguage);
    const picked = this.storage.getCookieValue(StorageKeys.language);
    const texts = this.apply(supported(picked || navigator.language) ?? defaultLanguage);
    await lastValueFrom(forkJoin([fallback, texts]));
  }

  setCurrentLanguage(name: string): void {
    const language = supported(name);
    if (!language) throw new Error('Unsupported language type.');
    this.storage.setCookieValue(StorageKeys.language, language);
    this.apply(language);
  }

  /** The text for a dotted key, or the key itself when there is none: callers also pass names that come from servers. */
  getString(key: string, interpolateParams?: Record<string, unknown>): string {
    const text: unknown = key && this.translations.instant(key, interpolateParams);
    return typeof text === 'string' ? text : key;
  }

  private apply(language: LanguageName) {
    const { culture, dateLocale } = cultures[language];
    LocalizationService.currentLanguage.set(language);
    this.storage.setCookieValue(StorageKeys.culture, culture);
    clock.set({ locale: dateLocale });
    // Chinese and Japanese share characters that their fonts draw differently.
    this.page.lang = culture;
    return this.translations.use(language);
  }
}

function supported(name: string): LanguageName | undefined {
  const short = name.slice(0, 2).toLowerCase();
  return languages.find(language => language.name === short)?.name;
}
