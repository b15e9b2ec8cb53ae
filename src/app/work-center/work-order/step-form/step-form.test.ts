/*
 * Checks that a begun form can be taken up again from what it left behind. One form is changed,
 * its `leftBehind` goes through JSON, and a second form is built from the result. Options are
 * offered only after the restoring, as in the constructor's order.
 */
import { runInInjectionContext } from '@angular/core';
import { expect, test } from 'vitest';
import { rootInjector } from '../../../../testing/root-injector';
import { LocalizationService } from '../../../core/localization/localization.service';
import { StepForm, StepLeft } from './step-form';

const field = { id: 'severity', name: 'Severity', type: 'Radio', defaultValue: 'minor' };
const options = [{ id: 'minor' }, { id: 'major' }];

/** The form of a step with one choice, once its options are there. */
function open(left?: StepLeft) {
  const step = { id: 's', name: 'Report', formFields: JSON.stringify([field]), actions: '' };
  // An empty localization service is enough, as the texts of `errors` are never asked for here.
  const form = runInInjectionContext(rootInjector({ provide: LocalizationService, useValue: {} }), () => new StepForm(step, {}, left));
  form.entries[0].offer(options);
  return form;
}

// The empty choice is the harder case: its restored start is still "minor", so it counts as
// touched and the default doesn't return with the options.
test.each(['major', ''])('a choice changed from its default to "%s" is so again after the app has ended', value => {
  const form = open();
  form.entries[0].value.set(value);
  const left = JSON.parse(JSON.stringify(form.leftBehind()));
  expect(open(left).values()).toEqual({ severity: value || null });
});
