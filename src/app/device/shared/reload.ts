import { LoadingService } from '../../core/loading/loading.service';
import { PagedList } from '../../share/calls/paged-list';
import { AppHelper } from '../../share/helpers/app-helper';

/** Milliseconds after which an answer is waited for. Before that, the loading indicator would only flash. */
const patience = 300;

/**
 * Tells questions apart, so that rows stay while the same is asked again. Unless it was chosen to see only devices in no
 * group, it doesn't matter whether that was ever touched.
 */
export function keyOf(question: object): string {
  return JSON.stringify(question, (_, part) => (part === false ? undefined : part));
}

/**
 * Loads a list anew, and says whether that was answered. Rows that are `kept`, as they answer the same question, stay with
 * their place until the fresh ones are there; others go at once.
 */
export async function reload<T>(list: PagedList<T>, isKept: boolean, loading: LoadingService, size?: number): Promise<boolean> {
  if (!isKept) list.clear();
  const waiting = isKept ? undefined : setTimeout(() => loading.showLoading(), patience);
  const isAnswered = await list.refresh(size);
  clearTimeout(waiting);
  // An overtaken load leaves the indicator to the one that took its place.
  if (!list.loading()) loading.dismissLoading();
  // An empty list says itself why it is; rows that stay would pass for fresh ones.
  if (list.failure() && list.rows().length) void AppHelper.showToastTip(list.failure());
  return isAnswered;
}
