/*
 * Keeps the list as JSON in storage and reads it anew at each call, so there is no copy in memory
 * to go stale.
 */
import { inject, Injectable } from '@angular/core';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';

/** The domains that were once accepted, oldest first. */
@Injectable({ providedIn: 'root' })
export class DomainHistory {
  private readonly storage = inject(LocalStorageUtilsService);

  get domains(): string[] {
    try {
      // A missing entry fails to parse just as broken text does, and both end as an empty list.
      const stored: unknown = JSON.parse(this.storage.getCookieValue(StorageKeys.domainHistory) ?? '');
      return Array.isArray(stored) ? stored.filter(domain => typeof domain === 'string') : [];
    } catch {
      return [];
    }
  }

  add(domain: string): void {
    // A domain entered again keeps its old place: a, b and then a stays a, b. Only `typedDomain`
    // tells which came last.
    const domains = [...new Set([...this.domains, domain])];
    this.storage.setCookieValue(StorageKeys.domainHistory, JSON.stringify(domains));
    this.storage.setCookieValue(StorageKeys.typedDomain, domain);
  }
}
