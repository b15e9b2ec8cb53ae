import { startSandbox } from './server/sandbox';

const setting = (name: string, value: number) => Number(process.env[name] ?? value);

const { platformUrl, ticketUrl, stop } = await startSandbox({
  platformPort: setting('PLATFORM_PORT', 8200),
  ticketPort: setting('TICKET_PORT', 8300),
  devices: setting('DEVICES', 240),
  host: process.env.HOST,
});
console.log(`The platform listens at ${platformUrl}, the ticket service at ${ticketUrl}.`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void stop());
