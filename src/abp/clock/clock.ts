/** By what times are read and shown. The library that does so comes with the first page that has any, and is told then. */
export const clock = {
  zone: undefined as string | undefined,
  locale: undefined as string | undefined,
  set(defaults: { zone?: string; locale?: string }): void {
    Object.assign(clock, defaults);
    clock.told();
  },
  told: (): void => undefined,
};
