/** Whether a key goes to an input method: people who type Chinese also take over by Enter what they have spelled so far. */
export function isSpelling({ isComposing, keyCode }: KeyboardEvent): boolean {
  // Safari ends the spelling before it tells of the key, and leaves only this code as a hint.
  return isComposing || keyCode === 229;
}
