/** No answer came, or only a part of one: there is no line, it was cut, or the server took too long. */
export class LostConnection extends Error {}
