/*
 * Sends a generated photo and a hand-built video through withoutPlace and compares the bytes
 * before and after.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';

import { withoutPlace } from './withoutPlace';

async function send(content: Buffer<ArrayBuffer>, type: string) {
  const uri = URL.createObjectURL(new Blob([content], { type }));
  const sent = await withoutPlace({ uri, type, name: 'home', width: 1, height: 1 });
  return Buffer.from(await (await fetch(sent.uri)).arrayBuffer());
}

test('a photo keeps its pixels and its upper side, but not where it was taken', async () => {
  const place = { GPSLatitudeRef: 'N', GPSLatitude: '47/1 36/1 22/1' };
  const photo = await sharp({ create: { width: 30, height: 20, channels: 3, background: 'teal' } })
    .jpeg()
    .withExif({ IFD0: { Model: 'My phone' }, IFD3: place })
    .withMetadata({ orientation: 6 })
    .toBuffer();
  // The degrees 47/1 as two little-endian 32-bit numbers, then the first byte of the 36 minutes.
  // Finding them in the original first gives their later absence a meaning.
  const latitude = Buffer.from([47, 0, 0, 0, 1, 0, 0, 0, 36]);
  expect(photo.includes(latitude)).toBe(true);

  const sent = await send(Buffer.from(photo), 'image/jpeg');
  expect(sent.includes(latitude)).toBe(false);
  expect(sent.includes('My phone')).toBe(false);
  expect(await sharp(sent).metadata()).toMatchObject({ width: 30, height: 20, orientation: 6 });
  expect(await sharp(sent).raw().toBuffer()).toEqual(await sharp(photo).raw().toBuffer());
});

test('a video tells no place, wherever it has its notes', async () => {
  const box = (type: string, content: string) => {
    // The size counts its own four bytes and the four of the type, hence the 8.
    const size = Buffer.alloc(4);
    size.writeUInt32BE(8 + content.length);
    return Buffer.concat([size, Buffer.from(type + content)]);
  };
  // Looks like a place but lies outside moov, so it must come through unchanged on both sides.
  const pictures = box('mdat', 'pictures +11.1111+111.1111/');
  const video = (place: string) => Buffer.concat([pictures, box('moov', `udta${place}/`), pictures]);
  // Digits become zeros one for one, which keeps every length; the height after the two
  // coordinates stays.
  expect(await send(video('+47.6061-122.3320+012.345'), 'video/mp4')).toEqual(
    video('+00.0000-000.0000+012.345'),
  );
});
