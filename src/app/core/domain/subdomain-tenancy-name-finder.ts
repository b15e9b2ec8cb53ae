import { AppConsts } from '../../share/app-consts';
import { FormattedStringValueExtracter } from './formatted-string-value-extracter';

export class SubdomainTenancyNameFinder {
  /** What stands in `currentRootAddress` where `rootAddress` has its placeholder; null when the two don't fit. */
  getCurrentTenancyNameOrNull(rootAddress: string, currentRootAddress: string): string | null {
    if (!rootAddress.includes(AppConsts.tenancyNamePlaceHolderInUrl)) return null;
    return new FormattedStringValueExtracter().IsMatch(currentRootAddress, rootAddress)[0] ?? null;
  }
}
