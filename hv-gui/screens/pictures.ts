/** Pictures that a real platform would keep: each a drawing of one state of a thing, in the colours asked for. */
type Draw = (fill: string, stroke: string) => string;

export const graphs: Record<number, Draw[]> = {
  // A valve: closed, open.
  1: [
    (fill, stroke) => `<path d="M10 30L90 70V30L10 70z" fill="${fill}" stroke="${stroke}" stroke-width="4"/>`,
    (fill, stroke) =>
      `<path d="M10 30L90 70V30L10 70z" fill="${fill}" stroke="${stroke}" stroke-width="4"/><path d="M50 50V10M30 10H70" stroke="${stroke}" stroke-width="8"/>`,
  ],
  // A pump: standing, running.
  2: [
    (fill, stroke) =>
      `<circle cx="50" cy="50" r="40" fill="${fill}" stroke="${stroke}" stroke-width="4"/><path d="M50 50V14" stroke="${stroke}" stroke-width="6"/>`,
    (fill, stroke) =>
      `<circle cx="50" cy="50" r="40" fill="${fill}" stroke="${stroke}" stroke-width="4"/><path d="M30 24L86 50L30 76z" fill="${stroke}"/>`,
  ],
};

export function drawGraph(graphId: number, stateIndex: number, fill = '#cfd8dc', stroke = '#37474f'): string | undefined {
  const draw = graphs[graphId]?.[stateIndex];
  return draw && drawing(draw(plain(fill), plain(stroke)));
}

/** Any uploaded picture. */
export function drawImage(imageId: string): string {
  return drawing(
    `<rect width="100" height="100" fill="#b0bec5"/><text x="50" y="56" font-size="14" text-anchor="middle">${plain(imageId)}</text>`,
  );
}

function drawing(content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="100" height="100" preserveAspectRatio="none">${content}</svg>`;
}

/** What came through an address is no markup. */
function plain(text: string): string {
  return text.replace(/["&<>]/g, '');
}
