/*
 * Pins down `reportedOnly`: a ticked item keeps its memo, an unticked or untouched one loses it,
 * and a false flag stays.
 */
import { expect, test } from 'vitest';
import { reportedOnly } from './maintain-items';

test('what was not done is reported without its memo', () => {
  const report = { isChangeOil: true, changeOilMaintenanceMemo: '20 l', isAdvanced: false, advancedMaintenanceMemo: 'New seals' };
  expect(reportedOnly({ ...report, checkAllMaintenanceMemo: 'Never ticked' })).toEqual({
    isChangeOil: true,
    changeOilMaintenanceMemo: '20 l',
    isAdvanced: false,
  });
});
