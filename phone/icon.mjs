// What `icon.svg` shows, as phones ask for it: it fills a square, with room around the mark for the shapes that they cut out.
import { readFileSync } from 'node:fs';
import sharp from 'sharp';
import { arePale, differFrom, reach, readDots, shareOf } from './dots.mjs';

const file = 'phone/icon.svg';
const clear = '#0000';
/** Pixels along a side of what is drawn once, and made smaller afterwards. */
const fine = 1000;
/** Phones show this much of Android's layers, and the rest only while these move. */
const shown = 2 / 3;
/** How far from the middle a logo may reach, where the sides are 1: some phones cut out a circle. */
const room = 0.84;
/** Below logos that would be lost on the ground that they are meant for. */
const contrasts = { pale: '#152642', other: '#fff' };

/**
 * Gives the `whole` icon in any size, and Android's two layers, `ground` and `mark`. A drawing with parts of these names is taken as
 * it is; any other is put on a ground, in the colour of its own if it has one. `isShape` says whether the mark does without colours.
 */
export async function readIcon(background) {
  const text = readFileSync(file, 'utf8');
  if (!/<svg[^>]*\s(viewBox|width)=/.test(text)) throw new Error(`${file} doesn't say how large it is: it needs a viewBox.`);
  if (['ground', 'mark'].every(part => new RegExp(`\\sid=["']${part}["']`).test(text))) return inParts;
  const logo = await cutOut();
  const dots = await readDots(logo);
  if (!dots.length) throw new Error(`${file} shows nothing.`);
  const outline = dots.filter(({ isOutline }) => isOutline);
  const isOther = differFrom(outline[0]);
  const marks = dots.filter(isOther);
  const isShape = !marks.length;
  // Its corners may be round.
  const hasGround = shareOf(dots) > 0.9;
  if (!hasGround) {
    const isPale = arePale(outline);
    const isLost = isPale === arePale(await readDots(await plain(1, background)));
    const ground = isLost ? contrasts[isPale ? 'pale' : 'other'] : background;
    return onGround(ground, logo, room / reach(dots), isShape);
  }
  if (outline.some(isOther)) return spread(logo);
  return onGround(outline[0].colour, logo, Math.min(room / reach(marks), 1), isShape);
}

const inParts = {
  whole: async size => lay(await draw(size, 'ground'), await draw(size, 'mark')),
  ground: size => draw(size, 'mark'),
  mark: async size => widen(await draw(size * shown, 'ground'), size),
  isShape: true,
};

/** The drawing without one of its parts. If it isn't square, its ground is cut to one, and its mark stands in the middle. */
function draw(size, hidden) {
  const svg = { stylesheet: `#${hidden} { display: none !important }` };
  return save(fit(sharp(file, { svg }), size, hidden === 'mark' ? 'cover' : 'contain'));
}

/** The drawing without the empty space around it, in the middle of a square. */
async function cutOut() {
  const page = sharp(await save(fit(sharp(file), fine)));
  const { info } = await page.trim({ background: clear, threshold: 1 }).toBuffer({ resolveWithObject: true });
  // On a large page it is small, so it is drawn anew.
  const scale = Math.min(fine / Math.max(info.width, info.height), 16);
  const [left, top, width, height] = [-info.trimOffsetLeft, -info.trimOffsetTop, info.width, info.height].map(at => Math.floor(at * scale));
  const logo = await save(fit(sharp(file), fine * scale).extract({ left, top, width, height }));
  return save(fit(sharp(logo), fine));
}

function onGround(colour, logo, scale, isShape) {
  const ground = size => plain(size, colour);
  const mark = async (size, part) => widen(await save(fit(sharp(logo), size * part)), size);
  return {
    whole: async size => lay(await mark(size, scale), await ground(size)),
    ground,
    mark: size => mark(size, scale * shown),
    isShape,
  };
}

/** For one that is a picture throughout: around it, its edges go on. */
async function spread(logo) {
  // Missing corners are filled with what lies further in.
  const [edge, inside] = [fine / 10, (fine * 8) / 10];
  const inner = sharp(logo).extract({ left: edge, top: edge, width: inside, height: inside });
  const square = sharp(await lay(logo, await save(fit(inner, fine))));
  return {
    whole: size => save(fit(square.clone(), size)),
    ground: async size => widen(await save(fit(square.clone(), size * shown)), size, 'copy'),
    mark: size => plain(size, clear),
    isShape: false,
  };
}

const fit = (picture, size, how = 'contain') => picture.resize(Math.round(size), Math.round(size), { fit: how, background: clear });
const save = picture => picture.png().toBuffer();
const plain = (size, background) => save(sharp({ create: { width: size, height: size, channels: 4, background } }));
const lay = (mark, ground) => save(sharp(ground).composite([{ input: mark }]));

/** Adds the same margin on all sides, empty or with the colours of the edge. */
export async function widen(picture, size, extendWith = 'background') {
  const { width } = await sharp(picture).metadata();
  const before = Math.floor((size - width) / 2);
  const after = size - width - before;
  const margin = { left: before, top: before, right: after, bottom: after };
  return save(sharp(picture).extend({ ...margin, background: clear, extendWith }));
}
