/** Gives the app ids under which pages subscribe at the hub: a fresh one for each visit, so that an old visit's end never ends a new one. */
export class GuidGenerator {
  static newGuid(): string {
    return Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('');
  }
}
