import type { OrganizationDto, QueryUserDto, UserDetailInfoDto } from '../../../../core/service-proxies/ticket/organization.records';
import type { ChosenHandler } from '../../../../core/service-proxies/ticket/ticket.records';
import type { HandlerEntry } from '../../step-form/handlers';

/** An organization with what is below it, or a user at one of his places in the tree. */
export interface TreeNode {
  id: string;
  title: string;
  organizationId: string;
  userId?: string;
  children: TreeNode[];
}

type Organization = Pick<OrganizationDto, 'id' | 'displayName' | 'parentId'>;
type User = Pick<UserDetailInfoDto, 'userId' | 'name' | 'organizationIds'>;

/** Whom the handlers of a step mean: an organization without a user stands for all below it, too. */
export function scopeOf(handlers: HandlerEntry[], organizations: Organization[]): Pick<QueryUserDto, 'orgIds' | 'userIds'> {
  const below = childrenOf(organizations);
  const withAll = (id: string): string[] => [id, ...below(id).flatMap(child => withAll(child.id))];
  return {
    orgIds: handlers.flatMap(({ userId, organizationId }) => (userId || !organizationId ? [] : withAll(organizationId))),
    userIds: handlers.flatMap(({ userId }) => userId ?? []),
  };
}

/** The organizations with the users, who stand below each of theirs. One that holds nobody is left out. */
export function buildHandlerTree(organizations: Organization[], users: User[], handlers: HandlerEntry[]): TreeNode[] {
  const below = childrenOf(organizations);
  const members = new Map<string, TreeNode[]>();
  for (const { userId, name, organizationIds } of users) {
    // Somebody without an organization stands where the template names him.
    const named = handlers.filter(handler => handler.userId === userId).flatMap(handler => handler.organizationId ?? []);
    for (const organizationId of new Set(organizationIds?.length ? organizationIds : named)) {
      // Some have none.
      const title = name ?? '';
      put(members, organizationId, { id: `${organizationId}/${userId}_user`, title, organizationId, userId, children: [] });
    }
  }
  const nodesOf = (parentId: string | null): TreeNode[] =>
    below(parentId)
      .map(({ id, displayName }) => ({
        id,
        title: displayName ?? '',
        organizationId: id,
        children: [...nodesOf(id), ...(members.get(id) ?? [])],
      }))
      .filter(({ children }) => children.length);
  return nodesOf(null);
}

function childrenOf(organizations: Organization[]): (id: string | null) => Organization[] {
  const children = new Map<string | null, Organization[]>();
  for (const each of organizations) put(children, each.parentId ?? null, each);
  return id => children.get(id) ?? [];
}

function put<K, T>(lists: Map<K, T[]>, key: K, item: T): void {
  const list = lists.get(key);
  if (list) list.push(item);
  else lists.set(key, [item]);
}

/** What a text finds: a matching organization with all below it, a matching user with all above him. */
export function found(nodes: TreeNode[], text: string): TreeNode[] {
  return nodes.flatMap(node => {
    if (node.title.includes(text)) return node;
    const children = found(node.children, text);
    return children.length ? { ...node, children } : [];
  });
}

export interface TreeRow {
  node: TreeNode;
  level: number;
}

/** The lines that are to be seen. */
export function treeRows(nodes: TreeNode[], expanded: ReadonlySet<string>, level = 0): TreeRow[] {
  return nodes.flatMap(node => [{ node, level }, ...(expanded.has(node.id) ? treeRows(node.children, expanded, level + 1) : [])]);
}

/** The users below a node, or the user that it is, in their order. */
export function usersIn(node: TreeNode): TreeNode[] {
  return node.userId ? [node] : node.children.flatMap(usersIn);
}

export function organizationsIn(nodes: TreeNode[]): TreeNode[] {
  return nodes.flatMap(node => (node.userId ? [] : [node, ...organizationsIn(node.children)]));
}

export function chosenHandler({ userId, title, organizationId }: TreeNode): ChosenHandler {
  return { userId: userId!, userName: title, organizationId };
}
