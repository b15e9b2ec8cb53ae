import type { User } from './users';

export interface Organization {
  id: string;
  name: string;
  parentId: string | null;
}

/** Somebody who can get a ticket. Not all of them have an account. */
export interface Person {
  id: string;
  name: string;
  organizationIds: string[];
}

/** Part of the staff, as templates name it: a person, or an organization with all below it. */
export interface Handler {
  userId?: string;
  organizationId?: string;
}

const organizations: Organization[] = [
  { id: 'acme', name: 'Acme Process Systems 埃克姆工艺系统', parentId: null },
  { id: 'service', name: 'Service 售后服务部', parentId: 'acme' },
  { id: 'east', name: '华东服务站', parentId: 'service' },
  { id: 'hamburg', name: 'Hamburg Service Station with Spare Parts Store and Training Centre', parentId: 'service' },
  { id: 'quality', name: 'Quality', parentId: 'acme' },
  { id: 'vacant', name: 'Vacant 空缺', parentId: 'acme' },
  { id: 'partner', name: 'Northern Partners', parentId: null },
];

const accounts: Record<string, string[]> = {
  demo: ['east'],
  viewer: ['hamburg', 'quality'],
  reset: ['hamburg'],
  confirm: ['east'],
  code: [],
};

const others: [name: string, organizationId: string][] = [
  ['陈立', 'east'],
  ['王秀英', 'east'],
  ['Anneliese Schmidt-Wittgenstein von Hohenfels', 'hamburg'],
  ['Omar Haddad', 'hamburg'],
  ['Priya Nair', 'service'],
  ['Lena Vogt', 'quality'],
  ['Erik Dahl', 'partner'],
];

export class People {
  readonly organizations = organizations;
  readonly all: Person[];

  constructor(users: User[]) {
    this.all = [
      ...users.map(user => ({ id: String(user.id), name: fullName(user), organizationIds: accounts[user.userName] ?? [] })),
      ...others.map(([name, organizationId], index) => ({ id: String(101 + index), name, organizationIds: [organizationId] })),
    ];
  }

  /** Those named, and those of the organizations, but not of the ones below them. */
  find(organizationIds: string[], ids: string[]): Person[] {
    return this.all.filter(person => ids.includes(person.id) || person.organizationIds.some(id => organizationIds.includes(id)));
  }

  /** Everybody that a template means. */
  among(handlers: Handler[]): Person[] {
    const within = (id?: string): string[] =>
      id ? [id, ...organizations.filter(({ parentId }) => parentId === id).flatMap(each => within(each.id))] : [];
    return this.find(
      handlers.flatMap(({ userId, organizationId }) => (userId ? [] : within(organizationId))),
      handlers.flatMap(({ userId }) => userId ?? []),
    );
  }
}

export function fullName({ name, surname }: User) {
  return `${name} ${surname}`;
}
