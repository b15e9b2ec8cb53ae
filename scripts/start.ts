import { code, password } from '../sandbox/data/users';
import { settings } from '../sandbox/settings';
import { serve } from './serve';

const { appUrl, platformUrl, ticketUrl, domain, ended, stop } = await serve(settings);

console.log(`
  The app             ${appUrl}
  Tenant domain       ${domain} (to type into the app)
  Accounts            demo, viewer, reset, confirm, code
  Password and codes  ${password} and ${code}
  The platform        ${platformUrl}
  The ticket service  ${ticketUrl}

  sandbox/README.md tells how to make the servers misbehave. Ctrl-C ends all.
`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void stop());
await ended;
await stop();
