import { IANAZone, Settings } from 'luxon';
import { clock } from './clock';

// Luxon's own defaults serve the whole app: every time that is read or shown without a zone obeys them.
clock.told = () => {
  // A zone that the phone doesn't know changes nothing.
  if (clock.zone && IANAZone.isValidZone(clock.zone)) Settings.defaultZone = clock.zone;
  if (clock.locale) Settings.defaultLocale = clock.locale;
};
clock.told();
