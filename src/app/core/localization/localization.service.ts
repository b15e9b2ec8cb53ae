import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { clock } from '../../../abp/clock/clock';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { LanguageInfo } from './language-info';

type LanguageName = LanguageInfo['name'];

/** A language's texts as its file groups them. */
interface Texts {
  [name: string]: Texts | string | undefined;
}
type Files<File> = Partial<Record<LanguageName, File>>;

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

/** Asked for by the start page, while the app was still being read. */
const { firstTexts } = globalThis as { firstTexts?: Files<Promise<Texts | undefined>> };

@Injectable({ providedIn: 'root' })
export class LocalizationService {
  private static readonly currentLanguage = signal<LanguageName>(defaultLanguage);
  private static running?: LocalizationService;

  private readonly texts = signal<Files<Texts>>({});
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
  initDefaultLanguage(): Promise<void> {
    const picked = this.storage.getCookieValue(StorageKeys.language);
    return this.apply(supported(picked || navigator.language) ?? defaultLanguage);
  }

  setCurrentLanguage(name: string): void {
    const language = supported(name);
    if (!language) throw new Error('Unsupported language type.');
    this.storage.setCookieValue(StorageKeys.language, language);
    void this.apply(language);
  }

  /**
   * The text for a dotted key, else the default language's, else the key itself: callers also pass names that come from servers. A
   * `{{name}}` in it that isn't given yet, such as a setting still being fetched, leaves a gap.
   */
  getString(key: string, interpolateParams?: Record<string, unknown>): string {
    if (!key) return key;
    const texts = this.texts();
    const text = textOf(texts[LocalizationService.currentLanguage()], key) ?? textOf(texts[defaultLanguage], key);
    return text?.replace(/{{(.*?)}}/g, (_, name: string) => String(interpolateParams?.[name] ?? '')) ?? key;
  }

  private apply(language: LanguageName): Promise<void> {
    const { culture, dateLocale } = cultures[language];
    LocalizationService.currentLanguage.set(language);
    this.storage.setCookieValue(StorageKeys.culture, culture);
    clock.set({ locale: dateLocale });
    // Chinese and Japanese share characters that their fonts draw differently.
    this.page.lang = culture;
    if (language !== defaultLanguage) void this.load(defaultLanguage);
    return this.load(language);
  }

  private async load(language: LanguageName): Promise<void> {
    if (this.texts()[language]) return;
    try {
      const texts = (await firstTexts?.[language]) ?? (await (await fetch(`./assets/localization/${language}.json`)).json());
      this.texts.update(held => ({ ...held, [language]: texts }));
    } catch (failure) {
      console.error(failure);
    }
  }
}

/** A numeric part of the key picks a text from a list. */
function textOf(texts: Texts | undefined, key: string): string | undefined {
  let found: Texts | string | undefined = texts;
  for (const name of key.split('.')) found = typeof found === 'object' && Object.hasOwn(found, name) ? found[name] : undefined;
  return typeof found === 'string' ? found : undefined;
}

function supported(name: string): LanguageName | undefined {
  const short = name.slice(0, 2).toLowerCase();
  return languages.find(language => language.name === short)?.name;
}
