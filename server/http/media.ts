import { createHash, randomUUID } from 'node:crypto';
import { createWriteStream } from 'node:fs';
import { open, rename, rm } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import type { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import sharp from 'sharp';

import { ReceivedFile } from './input';
import { refuse } from './refusal';

export const UPLOADS_FOLDER = process.env.UPLOADS_FOLDER ?? resolve('server/data/uploads');

const HEAD_BYTES = 64;

/** What a file is, by its content; the name and type that came with it prove nothing. */
function typeOf(head: Buffer): string | undefined {
  const text = (from: number, to: number) => head.toString('latin1', from, to);
  if (head[0] === 0xff && head[1] === 0xd8) return 'jpg';
  if (text(1, 4) === 'PNG') return 'png';
  if (text(0, 3) === 'GIF') return 'gif';
  if (text(0, 4) === 'RIFF' && text(8, 12) === 'WEBP') return 'webp';
  if (text(4, 8) === 'ftyp') return text(8, 10) === 'qt' ? 'mov' : 'mp4';
  if (head.readUInt32BE(0) === 0x1a45dfa3) return 'webm';
  return undefined;
}

/** The shape in which a photo is seen: a phone held upright often stores it lying, and says so. */
async function aspectOf(path: string): Promise<number | undefined> {
  try {
    const { width, height } = (await sharp(path).metadata()).autoOrient;
    return Math.round((width / height) * 1000) / 1000;
  } catch {
    // A video, or a photo that is broken further down.
    return undefined;
  }
}

/** Keeps a photo or video that somebody sent, under a name made of its content: sent again it is the same. */
export async function keepFile(content: Readable & { truncated?: boolean }): Promise<ReceivedFile> {
  const path = join(UPLOADS_FOLDER, randomUUID());
  try {
    const hash = createHash('sha256');
    content.on('data', chunk => hash.update(chunk));
    await pipeline(content, createWriteStream(path));
    const file = await open(path);
    const { buffer, bytesRead } = await file.read(Buffer.alloc(HEAD_BYTES), 0, HEAD_BYTES, 0);
    await file.close();
    const type = bytesRead > 24 ? typeOf(buffer) : undefined;
    if (!type) return refuse(400, 'This file is no photo or video that can be shown.');
    if (content.truncated) refuse(400, 'This file is too large.');
    const aspectRatio = await aspectOf(path);
    const name = `${hash.digest('hex').slice(0, 32)}.${type}`;
    await rename(path, join(UPLOADS_FOLDER, name));
    return new ReceivedFile(`/media/uploads/${name}`, aspectRatio);
  } catch (error) {
    await rm(path, { force: true });
    throw error;
  }
}
