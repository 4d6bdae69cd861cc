import { media } from '../platform/media';
import { ownWords } from './errors';
import { log, pp, rlog, toError } from './log';
import { checkAndRequestWritePermissions } from './permissions';

/** What photo libraries take, by the names that the types go by. */
const ENDINGS: Record<string, string> = {
  jpg: 'jpg',
  jpeg: 'jpg',
  png: 'png',
  gif: 'gif',
  mp4: 'mp4',
};

/** The name to keep a file under, by its address or, when that says nothing, by what the server calls it. */
async function fileNameOf(url: string): Promise<string> {
  const [, name, ending = ''] = /([^/]+)\.(\w+)$/.exec(url.split(/[?#]/)[0]) ?? [];
  const known = ENDINGS[ending.toLowerCase()];
  if (known) return `${name}.${known}`;
  // What lies in the browser's memory answers to nothing but a full request.
  const { headers } = await fetch(url, { method: url.startsWith('http') ? 'HEAD' : 'GET' });
  const type = headers.get('Content-Type')?.split(';')[0] ?? '';
  const answered = ENDINGS[type.split('/')[1]];
  if (!answered) throw new Error(`Files of the type “${type || ending}” can’t be saved.`);
  return `zephora.${answered}`;
}

/** Saves a photo or video to the device. */
export const saveFile = async (url: string) => media.saveToLibrary(url, await fileNameOf(url));

interface DownloadResult {
  success: boolean;
  /** For the user. */
  message?: string;
}

/** The same for a button: asks for permission, and says in words how it went. */
export async function downloadImage(url: string): Promise<DownloadResult> {
  try {
    if (!(await checkAndRequestWritePermissions())) {
      log(`No photo write permissions to download photo ${url}`, true);
      return { success: false };
    }
    log(`Downloading ${url}`);
    await saveFile(url);
    log(`Saved ${url} to the photo library`);
    return { success: true, message: 'Successfully downloaded' };
  } catch (error) {
    rlog.error(`Error downloading ${url}: ${pp(error)}`);
    return { success: false, message: `Error downloading: ${ownWords(toError(error))}` };
  }
}
