/*
 * Checks the tree of handlers on one small set of organizations and users: whom a step's handlers
 * cover, where users stand, which rows show and what a search leaves. The tests share one tree and
 * only read it.
 */
import { expect, test } from 'vitest';
import { buildHandlerTree, found, organizationsIn, scopeOf, treeRows, usersIn } from './handler-tree';

const organization = (id: string, parentId: string | null) => ({ id, displayName: id.toUpperCase(), parentId });
const organizations = [
  organization('acme', null),
  organization('service', 'acme'),
  organization('east', 'service'),
  organization('vacant', 'acme'),
  organization('partner', null),
];
const user = (userId: string, ...organizationIds: string[]) => ({ userId, name: `Mr ${userId}`, organizationIds });
const handlers = [{ organizationId: 'service' }, { userId: 'free', organizationId: 'partner' }];
/**
 * Lin stands at two places, and free only where a handler names him. Lost belongs to an
 * organization that isn't listed, so he appears nowhere, and vacant drops out for having nobody.
 */
const tree = buildHandlerTree(
  organizations,
  [user('lin', 'east', 'acme'), user('holt', 'service'), user('free'), user('lost', 'gone')],
  handlers,
);

/**
 * Opens every organization, so that no row is hidden, and puts the level before each title.
 */
const lines = (nodes: typeof tree) =>
  treeRows(nodes, new Set(organizationsIn(nodes).map(({ id }) => id))).map(({ node, level }) => `${level} ${node.title}`);

test('an organization stands for all below it', () => {
  // East comes in through service. Partner doesn't, because that handler names a user.
  expect(scopeOf(handlers, organizations)).toEqual({ orgIds: ['service', 'east'], userIds: ['free'] });
});

test('users stand below each of their organizations, after the smaller ones; who has none, where the template names him', () => {
  expect(lines(tree)).toEqual(['0 ACME', '1 SERVICE', '2 EAST', '3 Mr lin', '2 Mr holt', '1 Mr lin', '0 PARTNER', '1 Mr free']);
  // Service and partner show but stay closed, as only acme is expanded.
  expect(treeRows(tree, new Set(['acme'])).map(({ node }) => node.title)).toEqual(['ACME', 'SERVICE', 'Mr lin', 'PARTNER']);
  // Lin comes twice, since each of his places is a node of its own.
  expect(usersIn(tree[0]).map(({ organizationId }) => organizationId)).toEqual(['east', 'service', 'acme']);
});

test.each([
  ['a user', 'holt', ['0 ACME', '1 SERVICE', '2 Mr holt']],
  ['an organization, with all below it', 'SERV', ['0 ACME', '1 SERVICE', '2 EAST', '3 Mr lin', '2 Mr holt']],
  ['nothing in other letters', 'serv', []],
])('a search finds %s', (_, text, shown) => expect(lines(found(tree, text))).toEqual(shown));

test('a search goes past those without a name', () => {
  // Parsed from JSON, because the type of a user wouldn't let a null name through.
  const nameless = JSON.parse('[{ "userId": "1", "name": null, "organizationIds": ["service"] }]');
  expect(found(buildHandlerTree(organizations, nameless, []), 'holt')).toEqual([]);
});
