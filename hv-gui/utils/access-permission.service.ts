/*
 * Tells what an element's permission allows, by comparing it with the enum's numbers.
 */
import { Injectable } from '@angular/core';

export enum AccessPermission {
  Write = 2,
  ReadOnly = 4,
  ReadWrite = 6,
}

@Injectable()
export class AccessPermissionService {
  getAccessPermissions() {
    // A numeric enum also maps numbers back to names, which gives { key: 4, value: 'ReadOnly' }.
    // Write only isn't in the list.
    return [AccessPermission.ReadOnly, AccessPermission.ReadWrite].map(key => ({ key, value: AccessPermission[key] }));
  }

  isReadOnly(privilege: unknown): boolean {
    return privilege === AccessPermission.ReadOnly;
  }

  /** Some screens hold the number as a text. */
  isReadWrite(privilege: unknown): boolean {
    return Number(privilege) === AccessPermission.ReadWrite;
  }

  canWrite(privilege: unknown): boolean {
    // Compares strictly, so the text '6' doesn't count here.
    return privilege === AccessPermission.ReadWrite || privilege === AccessPermission.Write;
  }
}
