import { createHash, randomUUID } from 'node:crypto';
import { createWriteStream } from 'node:fs';
import { open, rename, rm } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import type { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';

import { ReceivedFile } from './input';
import { refuse } from './refusal';

export const UPLOADS_FOLDER = process.env.UPLOADS_FOLDER ?? resolve('server/data/uploads');

const HEAD_BYTES = 256 * 1024;

interface Picture {
  type: string;
  width?: number;
  height?: number;
}

/** Steps from marker to marker of a JPEG until the frame that names its size. */
function jpegSize(head: Buffer): Partial<Picture> {
  for (let at = 2; at + 9 < head.length; at += 2 + head.readUInt16BE(at + 2)) {
    const marker = head[at + 1];
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
    if (isFrame) return { height: head.readUInt16BE(at + 5), width: head.readUInt16BE(at + 7) };
  }
  return {};
}

/** What a file is, by its content; the name and type that came with it prove nothing. */
function examine(head: Buffer): Picture | undefined {
  const text = (from: number, to: number) => head.toString('latin1', from, to);
  if (head[0] === 0xff && head[1] === 0xd8) return { type: 'jpg', ...jpegSize(head) };
  if (text(1, 4) === 'PNG')
    return { type: 'png', width: head.readUInt32BE(16), height: head.readUInt32BE(20) };
  if (text(0, 3) === 'GIF') return { type: 'gif', width: head.readUInt16LE(6), height: head.readUInt16LE(8) };
  if (text(0, 4) === 'RIFF' && text(8, 12) === 'WEBP') return { type: 'webp' };
  if (text(4, 8) === 'ftyp') return { type: text(8, 10) === 'qt' ? 'mov' : 'mp4' };
  if (head.readUInt32BE(0) === 0x1a45dfa3) return { type: 'webm' };
  return undefined;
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
    const picture = bytesRead > 24 ? examine(buffer.subarray(0, bytesRead)) : undefined;
    if (!picture) return refuse(400, 'This file is no photo or video that can be shown.');
    if (content.truncated) refuse(400, 'This file is too large.');
    const { type, width, height } = picture;
    const name = `${hash.digest('hex').slice(0, 32)}.${type}`;
    await rename(path, join(UPLOADS_FOLDER, name));
    const aspectRatio = width && height ? Math.round((width / height) * 1000) / 1000 : undefined;
    return new ReceivedFile(`/media/uploads/${name}`, aspectRatio);
  } catch (error) {
    await rm(path, { force: true });
    throw error;
  }
}
