/** The screen has no content: it isn't released. Hosts tell it apart from every other failed load. */
export class ConfigIsEmptyError extends Error {
  constructor() {
    super('The config is empty.');
  }
}
