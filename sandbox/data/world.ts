import { Users } from './users';

export interface WorldOptions {
  /** How many devices there are. */
  devices: number;
  /** Whether the machines live: temperatures drift, pumps switch, alarms come and go. */
  drift: boolean;
}

export const tenant = { id: 1, tenancyName: 'acme', name: 'Acme Process Systems 埃克姆工艺系统', appLogoId: 'logo' };

/** Everything the servers know. One made with the same options holds the same data. */
export class World {
  readonly users = new Users();

  constructor(readonly options: WorldOptions) {}
}
