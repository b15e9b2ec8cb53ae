import { Injectable } from '@angular/core';
import { keepChange } from './latest-changes';

/** Named texts that outlast the app's runs. An absent key reads as null. */
@Injectable({ providedIn: 'root' })
export class LocalStorageUtilsService {
  getCookieValue(key: string): string | null {
    return localStorage.getItem(key);
  }

  /** Values never lapse: the two last arguments only serve callers that know cookies. */
  setCookieValue(key: string, value: string | null | undefined, _expireDate?: Date, _path?: string): void {
    this.change(key, value ?? '');
  }

  deleteCookie(key: string, _path?: string): void {
    this.change(key, null);
  }

  private change(key: string, value: string | null): void {
    if (value === localStorage.getItem(key)) return;
    if (value === null) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
    keepChange(key, value);
  }
}
