import { randomBytes } from 'node:crypto';

export const password = 'Sandbox#1';
export const code = '012345';

/** What stands between a right password and the app. */
export type Gate = 'reset' | 'confirm' | 'code';

export interface User {
  id: number;
  userName: string;
  name: string;
  surname: string;
  emailAddress: string;
  phoneNumber: string;
  password: string;
  isLocationEnabled: boolean;
  /** Whether every permission is granted, or none. */
  mayDoEverything: boolean;
  gate?: Gate;
  /** Where the person was last. */
  position?: { longitude: number; latitude: number; isOnline: boolean };
  /** The part of the map that the user wants to see first. */
  mapView?: { zoomLevel: number; longitude: string; latitude: string };
  /** Proves that a password may be set anew without the old one. */
  resetCode?: string;
}

function account(id: number, userName: string, name: string, surname: string, more: Partial<User> = {}): User {
  return {
    id,
    userName,
    name,
    surname,
    emailAddress: `${userName}@example.com`,
    phoneNumber: `1380000${String(id).padStart(4, '0')}`,
    password,
    isLocationEnabled: false,
    mayDoEverything: true,
    // Most machines stand in the east of China.
    mapView: { zoomLevel: 5, longitude: '117', latitude: '26' },
    ...more,
  };
}

export class Users {
  readonly all: User[] = [
    account(1, 'demo', 'Wei', 'Lin', { isLocationEnabled: true }),
    account(2, 'viewer', 'Mara', 'Holt', { mayDoEverything: false, position: { longitude: 121.49, latitude: 31.24, isOnline: true } }),
    account(3, 'reset', 'Jonas', 'Reed', {
      gate: 'reset',
      phoneNumber: '',
      position: { longitude: 120.6, latitude: 31.31, isOnline: false },
    }),
    account(4, 'confirm', 'Ying', 'Zhou', { gate: 'confirm' }),
    account(5, 'code', 'Tomas', 'Brandt', { gate: 'code' }),
  ];

  byId(id: number | string) {
    return this.all.find(user => user.id === Number(id));
  }

  byName(userName: string | undefined) {
    return this.all.find(user => user.userName.toLowerCase() === userName?.toLowerCase());
  }

  /** By user name, e-mail address or phone number, as people sign in. */
  byLogin(login: string | undefined) {
    const wanted = login?.toLowerCase();
    if (!wanted) return undefined;
    return this.all.find(user => [user.userName, user.emailAddress, user.phoneNumber].some(name => name.toLowerCase() === wanted));
  }

  add(user: Omit<User, 'id' | 'isLocationEnabled' | 'mayDoEverything'>) {
    const added = { ...user, id: Math.max(...this.all.map(({ id }) => id)) + 1, isLocationEnabled: false, mayDoEverything: true };
    this.all.push(added);
    return added;
  }

  remove(user: User) {
    this.all.splice(this.all.indexOf(user), 1);
  }
}

/** The tokens given out. They outlive a reset, so that a browser stays signed in through it. */
export class SignIns {
  private readonly names = new Map<string, string>();

  start(user: User) {
    const accessToken = randomBytes(24).toString('base64url');
    // The real one is Base64 with characters that an address may not hold, which its readers must encode.
    const encryptedAccessToken = randomBytes(48).toString('base64').replace(/^./, '+').replace(/.$/, '=');
    this.names.set(accessToken, user.userName).set(encryptedAccessToken, user.userName);
    return { accessToken, encryptedAccessToken, expireInSeconds: 86400, userId: user.id };
  }

  userName(token: string | null | undefined) {
    return token ? this.names.get(token) : undefined;
  }

  /** Signs the user out everywhere. */
  end(user: User) {
    for (const [token, name] of this.names) if (name === user.userName) this.names.delete(token);
  }
}
