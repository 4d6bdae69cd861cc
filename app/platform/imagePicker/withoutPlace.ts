import type { PickedFile } from './types';

const NOTES = 0xffe1;
const PIXELS = 0xffda;
/** How the camera's own notes begin. Programs add others. */
const EXIF = 0x45786966;
const ORIENTATION = 0x0112;
const MOOV = 0x6d6f6f76;

function orientationOf(notes: DataView) {
  const isLittle = notes.getUint8(0) === 0x49;
  const first = notes.getUint32(4, isLittle) + 2;
  const end = first + 12 * notes.getUint16(first - 2, isLittle);
  for (let entry = first; entry < end; entry += 12)
    if (notes.getUint16(entry, isLittle) === ORIENTATION) return notes.getUint16(entry + 8, isLittle);
  return 1;
}

/** Notes that say nothing else. */
const UPRIGHT = [
  0xff, 0xe1, 0, 34, 0x45, 0x78, 0x69, 0x66, 0, 0, 0x4d, 0x4d, 0, 42, 0, 0, 0, 8, 0, 1, 1, 18, 0, 3, 0, 0, 0,
  1, 0, 1, 0, 0, 0, 0, 0, 0,
];
const toNotes = (orientation: number) => new Uint8Array(UPRIGHT.with(29, orientation));

/** Of what a camera notes in a photo, only which side is up stays. */
async function clearPhoto(photo: Blob): Promise<BlobPart[]> {
  const buffer = await photo.arrayBuffer();
  const bytes = new DataView(buffer);
  const parts: BlobPart[] = [photo.slice(0, 2)];
  let at = 2;
  while (bytes.getUint16(at) !== PIXELS) {
    const end = at + 2 + bytes.getUint16(at + 2);
    if (bytes.getUint16(at) !== NOTES) parts.push(photo.slice(at, end));
    else if (bytes.getUint32(at + 4) === EXIF)
      parts.push(toNotes(orientationOf(new DataView(buffer, at + 10))));
    at = end;
  }
  return [...parts, photo.slice(at)];
}

/** A video has its place in letters, such as "+47.6061-122.3320/", beside the list of its pictures. */
async function clearVideo(video: Blob): Promise<BlobPart[]> {
  for (let at = 0, size; at < video.size; at += size) {
    const head = new DataView(await video.slice(at, at + 16).arrayBuffer());
    size = head.getUint32(0) === 1 ? Number(head.getBigUint64(8)) : head.getUint32(0) || video.size;
    if (head.getUint32(4) !== MOOV) continue;
    const list = new Uint8Array(await video.slice(at, at + size).arrayBuffer());
    const text = new TextDecoder('latin1').decode(list);
    for (const { index, 0: place } of text.matchAll(/[+-]\d\d\.\d+[+-]\d{3}\.\d+/g))
      list.set(new TextEncoder().encode(place.replace(/\d/g, '0')), index);
    return [video.slice(0, at), list, video.slice(at + size)];
  }
  return [video];
}

const ways: Record<string, typeof clearPhoto> = {
  'image/jpeg': clearPhoto,
  'video/mp4': clearVideo,
  'video/quicktime': clearVideo,
};

/** Whoever sees a photo or video could read where its author lives. */
export async function withoutPlace(file: PickedFile): Promise<PickedFile> {
  const clear = ways[file.type];
  if (!clear) return file;
  const content = await (await fetch(file.uri)).blob();
  return { ...file, uri: URL.createObjectURL(new Blob(await clear(content), { type: file.type })) };
}
