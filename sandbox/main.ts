/*
 * Starts the sandbox, prints where its two services listen and stops it on SIGINT or SIGTERM.
 */
import { startSandbox } from './server/sandbox';
import { settings } from './settings';

const { platformUrl, ticketUrl, stop } = await startSandbox(settings);
console.log(`The platform listens at ${platformUrl}, the ticket service at ${ticketUrl}.`);

// With `once`, a second signal of the same kind ends the process even if stopping hangs.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void stop());
