import { crc32, deflateSync } from 'node:zlib';

const drawn = new Map<string, string>();

/** A PNG of a coloured disc with a white ring, as Base64: small pictures that the platform keeps as bytes. Each world has the same ones. */
export function discPicture(red: number, green: number, blue: number, size = 40): string {
  const key = [red, green, blue, size].join();
  const picture = drawn.get(key) ?? draw(red, green, blue, size);
  drawn.set(key, picture);
  return picture;
}

function draw(red: number, green: number, blue: number, size: number): string {
  const rows = Buffer.alloc(size * (size * 4 + 1));
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const distance = Math.hypot(x - size / 2 + 0.5, y - size / 2 + 0.5) / (size / 2);
      const isRing = distance > 0.45 && distance < 0.65;
      const colour = isRing ? [255, 255, 255] : [red, green, blue];
      rows.set([...colour, distance > 1 ? 0 : 255], y * (size * 4 + 1) + 1 + x * 4);
    }
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  header.set([8, 6, 0, 0, 0], 8); // 8 bits a channel, with transparency
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(rows)), chunk('IEND', Buffer.alloc(0))]).toString(
    'base64',
  );
}

function chunk(type: string, data: Buffer) {
  const named = Buffer.concat([Buffer.from(type), data]);
  const framed = Buffer.alloc(named.length + 8);
  framed.writeUInt32BE(data.length, 0);
  framed.set(named, 4);
  framed.writeUInt32BE(crc32(named), named.length + 4);
  return framed;
}
