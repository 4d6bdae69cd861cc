import { appendFile, type UploadFile } from '../platform/upload';

export const LONGEST_PHOTO_MS = 5 * 60_000;
/** A hundred megabytes take as long where a whole festival shares the line. */
const LONGEST_VIDEO_MS = 30 * 60_000;

/** The parts of a multipart form in their order; absent ones are left out. */
export class MultipartForm {
  readonly parts: [string, string | UploadFile][];

  constructor(parts: [string, string | number | boolean | UploadFile | null | undefined][]) {
    this.parts = parts.flatMap(([name, value]): [string, string | UploadFile][] =>
      value === null || value === undefined
        ? []
        : [[name, typeof value === 'object' ? value : String(value)]],
    );
  }

  /** How long it may be on its way. */
  limitMs(wordsLimitMs: number) {
    const files = this.parts.flatMap(([, value]) => (typeof value === 'string' ? [] : value));
    if (files.length === 0) return wordsLimitMs;
    return files.some(({ type }) => type.startsWith('video/')) ? LONGEST_VIDEO_MS : LONGEST_PHOTO_MS;
  }

  async toFormData(): Promise<FormData> {
    const form = new FormData();
    for (const [name, value] of this.parts) {
      if (typeof value === 'string') form.append(name, value);
      else await appendFile(form, name, value);
    }
    return form;
  }
}
