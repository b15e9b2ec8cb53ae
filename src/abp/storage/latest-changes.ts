import { StorageKeys } from './storage-keys';

interface Change {
  key: string;
  /** None once the key has been deleted. */
  value: string | null;
  stamp: number;
}

/** Asked for by the start page, while the app was still being read. */
const { firstChanges } = globalThis as unknown as { firstChanges: Promise<Change[]> };

/** How long the app's start waits for them, in milliseconds. */
const patience = 1000;

/**
 * Keeps the last change of each key once more, where it is written at once. With `localStorage`, a browser may take a minute to do that, and a
 * phone that closes the app doesn't wait for it. Whoever clears `localStorage` by hand has to clear this, too, or all is back.
 */
export function keepChange(key: string, value: string | null): void {
  if (!globalThis.indexedDB) return;
  // What `localStorage` has lost is newer than the stamp that it still has. A clock may have been set back.
  const stamp = Math.max(Date.now(), latestStamp() + 1);
  localStorage.setItem(StorageKeys.latestChange, String(stamp));
  write({ key, value, stamp }).catch(failure => console.warn('A change is kept only once.', failure));
}

/** Brings `localStorage` to where it stood when the app ended. Nothing should be read from there before. */
export async function catchUp(): Promise<void> {
  const late = new Promise<Change[]>(resolve => setTimeout(() => resolve([]), patience));
  try {
    const changes = await Promise.race([firstChanges, late]);
    const latest = latestStamp();
    const missing = changes.filter(({ stamp }) => stamp > latest).sort((one, other) => one.stamp - other.stamp);
    for (const { key, value, stamp } of missing) {
      if (value === null) localStorage.removeItem(key);
      else localStorage.setItem(key, value);
      localStorage.setItem(StorageKeys.latestChange, String(stamp));
    }
  } catch (failure) {
    console.warn('What was stored last may be missing.', failure);
  }
}

function latestStamp(): number {
  return Number(localStorage.getItem(StorageKeys.latestChange));
}

/** Stays open: a page that is about to be left can still write, but no longer hear that it may. */
let opened: Promise<IDBDatabase> | undefined;

async function write(change: Change): Promise<void> {
  const database = await (opened ??= open());
  const transaction = database.transaction('changes', 'readwrite');
  transaction.objectStore('changes').put(change);
  const written = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
  // By itself it would end only once the page has heard the answer.
  transaction.commit();
  return written;
}

function open(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open('storage');
    const forget = () => (opened = undefined);
    // The start page has done so, unless its user has cleared all since.
    opening.onupgradeneeded = () => opening.result.createObjectStore('changes', { keyPath: 'key' });
    opening.onerror = () => {
      forget();
      reject(opening.error);
    };
    opening.onsuccess = () => {
      // An iPhone may close it while the app sleeps.
      opening.result.onclose = forget;
      resolve(opening.result);
    };
  });
}
