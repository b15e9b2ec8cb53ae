import { inject, Injectable } from '@angular/core';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { LastingWords, ToastService } from '../message/toast.service';

type Texts = Record<string, unknown>;

interface Left {
  owner: string;
  texts: Texts;
  /** Which he may not have read yet. */
  words: readonly LastingWords[];
}

/**
 * What its user has entered and no server has taken, and what he has been told of that, for when the app ends without asking him: his
 * session may be over, and phones close what they don't show. He gets it back when he is in again, and nobody else does.
 */
@Injectable({ providedIn: 'root' })
export class LeftBehind {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly toast = inject(ToastService);
  private owner?: string;

  /** Gives what he has entered, by the names of the things that it is for: from before this start, until `Drafts` takes over. */
  gather = (): Texts => ({});

  /** Tells who is in, if anybody. */
  belongsTo(tenantId: unknown, userId: unknown): void {
    if (userId === undefined) return;
    const owner = JSON.stringify([this.storage.getCookieValue(StorageKeys.domain), tenantId, userId]);
    if (owner === this.owner) return;
    const follow = () => (document.hidden ? this.write() : this.remove());
    if (!this.owner) document.addEventListener('visibilitychange', follow);
    // A slow start has brought them back for somebody else.
    else this.closeWords();
    this.owner = owner;
    const left = this.read();
    const { texts = {}, words = [] } = left?.owner === owner ? left : {};
    this.gather = () => texts;
    for (const each of words) this.toast.keep(each);
    // Whoever has turned to another app while this one started may lose it once more.
    follow();
  }

  /** For what goes on while the phone doesn't show the app. */
  renew(): void {
    if (this.owner && document.hidden) this.write();
  }

  write(): void {
    if (!this.owner) return;
    const left: Left = { owner: this.owner, texts: this.gather(), words: this.toast.atNextStart() };
    if (!Object.keys(left.texts).length && !left.words.length) return this.remove();
    try {
      this.storage.setCookieValue(StorageKeys.leftBehind, JSON.stringify(left));
    } catch (failure) {
      console.warn('The phone has no room for what has been entered.', failure);
      // What stands there from before may have arrived since.
      this.remove();
    }
  }

  /** Its user leaves for good, or has done so before the app started. */
  forget(): void {
    this.storage.deleteCookie(StorageKeys.leftBehind);
    this.owner = undefined;
    this.closeWords();
  }

  private closeWords(): void {
    for (const each of this.toast.kept()) this.toast.close(each);
  }

  private read(): Partial<Left> | null {
    try {
      return JSON.parse(this.storage.getCookieValue(StorageKeys.leftBehind) ?? 'null');
    } catch (failure) {
      console.warn('What had been entered is damaged.', failure);
      return null;
    }
  }

  /** While nobody is in, it waits for its user. */
  private remove(): void {
    if (this.owner) this.storage.deleteCookie(StorageKeys.leftBehind);
  }
}
