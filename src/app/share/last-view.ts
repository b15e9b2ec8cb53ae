import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { AppConsts } from './app-consts';

/** The view of the device center that the user saw last. What is stored may come from a version that had others. */
export function lastView(storage: LocalStorageUtilsService): string {
  const stored = storage.getCookieValue(StorageKeys.lastView);
  return Object.values(AppConsts.deviceModePaths).find(path => path === stored) ?? AppConsts.defaultPath;
}
