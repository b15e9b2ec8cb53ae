/** Stands for a device that has no picture of its own. It isn't a file, as that would not know the accent colour. */
export function deviceDrawing(): string {
  return (drawing ??= draw(getComputedStyle(document.documentElement).getPropertyValue('--mark-color').trim()));
}

let drawing: string | undefined;

const draw = (accent: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" fill="none" stroke-linecap="round" stroke-linejoin="round" stroke-width="4">
  <circle cx="50" cy="50" r="48" fill="${accent}" fill-opacity="0.1" />
  <rect x="24" y="26" width="52" height="38" rx="6" fill="#fff" stroke="${accent}" />
  <path d="M33 47h8l5-10 8 17 5-7h8" stroke="#18c2a4" />
  <path d="M50 64v10M36 76h28" stroke="${accent}" />
</svg>`)}`;
