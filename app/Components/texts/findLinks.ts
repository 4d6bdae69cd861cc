import { LinkifyIt } from 'linkify-it';

// The longest handle that ends where a word may end.
const HANDLE = /^[a-zA-Z0-9_.]{2,30}(?!_)(?=$|[\p{Z}\p{P}\p{Cc}])/u;

const makeFinder = () =>
  new LinkifyIt({ fuzzyLink: true }).add('zephora:', {
    validate: (text, start, finder) => finder.testSchemaAt(text, 'http:', start),
  });

const withHandles = (finder: LinkifyIt) =>
  finder.add('@', {
    validate: (text, start) =>
      text[start - 2] === '@' ? 0 : (HANDLE.exec(text.slice(start))?.[0].length ?? 0),
    normalize: match => {
      match.url = `zephora://peeps/handle/${match.raw.slice(1)}`;
    },
  });

const plainFinder = makeFinder();
const fullFinder = withHandles(makeFinder());
const handleFinder = withHandles(new LinkifyIt({ fuzzyEmail: false }));

export interface Stretch {
  text: string;
  /** Where the stretch leads, when it is a link. */
  url?: string;
}

const withScheme = (url: string) => (url.startsWith('//') ? `https:${url}` : url);

// A finder of addresses is slow to start, and most texts hold none.
const MAYBE_ADDRESS = /[^\s.]\.[^\s.]|\/\//;

function chooseFinder(text: string, linkifyHandles: boolean) {
  if (MAYBE_ADDRESS.test(text)) return linkifyHandles ? fullFinder : plainFinder;
  return linkifyHandles && text.includes('@') ? handleFinder : null;
}

/**
 * Cuts a text into links and what stands between them. When only its beginning is shown, a link that ends behind that
 * still leads where all of it does.
 */
export function findLinks(text: string, linkifyHandles = false, shownLength = text.length): Stretch[] {
  const stretches: Stretch[] = [];
  let end = 0;
  for (const match of chooseFinder(text, linkifyHandles)?.match(text) ?? []) {
    if (match.index >= shownLength) break;
    if (match.index > end) stretches.push({ text: text.slice(end, match.index) });
    end = Math.min(match.lastIndex, shownLength);
    stretches.push({ text: text.slice(match.index, end), url: withScheme(match.url) });
  }
  if (end < shownLength) stretches.push({ text: text.slice(end, shownLength) });
  return stretches;
}
