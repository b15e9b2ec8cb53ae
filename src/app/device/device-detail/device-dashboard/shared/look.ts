import { Badge } from '../../../../share/badge';

/** How a code of the servers is shown. Filters offer it by the same name. */
export interface Look<T extends number = number> extends Badge {
  value: T;
}
