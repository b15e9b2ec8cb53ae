import sharp from 'sharp';

const count = 128;

/** What can be seen of a square picture, as dots of a coarse copy. They are placed from its middle, where the sides are 1. */
export async function readDots(picture) {
  const data = await sharp(picture).resize(count, count).raw().toBuffer();
  const isVisible = (column, row) => column >= 0 && column < count && data[4 * (row * count + column) + 3] > 50;
  const dots = [];
  for (let row = 0; row < count; row++) {
    for (let column = 0; column < count; column++) {
      if (!isVisible(column, row)) continue;
      const [x, y] = [column, row].map(steps => (2 * steps + 1) / count - 1);
      const [r, g, b] = data.subarray(4 * (row * count + column));
      const isOutline = [-1, 1].some(step => !isVisible(column + step, row) || !isVisible(column, row + step));
      dots.push({ x, y, colour: { r, g, b }, isOutline });
    }
  }
  return dots;
}

/** Of the picture's area. */
export const shareOf = dots => dots.length / count ** 2;

/** How far the furthest one is from the middle. */
export const reach = dots => Math.max(0, ...dots.map(({ x, y }) => Math.hypot(x, y)));

export const differFrom = other => dot => Math.hypot(...['r', 'g', 'b'].map(part => dot.colour[part] - other.colour[part])) > 40;

/** Whether more of them would be lost on a pale ground than on a dark one. */
export function arePale(dots) {
  const lights = dots.map(({ colour: { r, g, b } }) => 0.3 * r + 0.6 * g + 0.1 * b);
  return lights.filter(light => light > 215).length > lights.filter(light => light < 60).length;
}
