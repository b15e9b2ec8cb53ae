/*
 * Checks which picture a device's mark gets from its state, its own status and the tenant's
 * permission.
 */
import { expect, test } from 'vitest';
import { stateMark } from './state-mark';

/**
 * State 1 matters only in the rows that fall back to the connection's picture.
 */
const custom = { deviceState: 1, customStatus: 'Service', customColor: '#f80' };

// Only what follows the last slash is compared.
test.each([
  ['an alarm', { deviceState: 4 }, true, 'alarms.svg'],
  ['an unknown state', { deviceState: 2 }, true, undefined],
  ['a status of its own', custom, true, 'default-status.svg'],
  ['a status with a picture', { ...custom, iconByteString: 'AAAA' }, true, 'jpeg;base64,AAAA'],
  ['a status without a colour', { ...custom, customColor: '' }, true, 'online.svg'],
  ['a status that the tenant may not have', custom, false, 'online.svg'],
])('%s', (_, device, isAllowed, picture) => expect(stateMark(device, isAllowed)?.picture.split('/').at(-1)).toBe(picture));
