import { listIn } from '../../step-form/json-texts';

/** Whom a step went to; nothing when it went to nobody in particular. In Chinese, as the actions of templates are. */
export function assignment({ actionName, assignTo }: { actionName: string; assignTo?: string | null }): string {
  return assignTo ? `${actionName === '转交' ? '转交给：' : '指派给：'}${listIn<string>(assignTo).join(', ')}` : '';
}
