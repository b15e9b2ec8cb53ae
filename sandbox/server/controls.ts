import type { Fault } from './faults';
import type { Sandbox } from './sandbox';
import type { WorldOptions } from '../data/world';

/** What tests, and people trying things by hand, can ask below `/sandbox/`. */
export const controls: Record<string, (sandbox: Sandbox, input: unknown) => unknown> = {
  'POST next': (sandbox, input) => {
    const fault = input as Fault;
    if (!fault.path) throw new Error('The path is missing.');
    sandbox.faults.add(fault);
  },
  'POST reset': (sandbox, options) => sandbox.reset(options as Partial<WorldOptions>),
  'GET log': sandbox => sandbox.journal.entries,
};
