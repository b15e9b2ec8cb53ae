/** The address to play, always over a safe line; nothing for what is no live stream. */
export function getStreamAddress(url?: string | null): string | undefined {
  const address = url?.replace('http:', 'https:');
  return address && /https:.+.m3u8/.test(address) ? address : undefined;
}
