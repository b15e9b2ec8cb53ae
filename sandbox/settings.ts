import type { SandboxOptions } from './server/sandbox';

const number = (name: string, otherwise: number) => Number(process.env[name] || otherwise);

/** What the environment says about where to listen and how much there is. */
export const settings = {
  appPort: number('APP_PORT', 8100),
  platformPort: number('PLATFORM_PORT', 8200),
  ticketPort: number('TICKET_PORT', 8300),
  screensPort: number('SCREENS_PORT', 8400),
  devices: number('DEVICES', 240),
  drift: true,
  // Whoever looks at the newest alarms compares them with his own clock.
  timeZone: new Intl.DateTimeFormat().resolvedOptions().timeZone,
  host: process.env.HOST || 'localhost',
} satisfies SandboxOptions & { appPort: number; screensPort: number };
