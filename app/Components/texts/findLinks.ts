import { LinkifyIt } from 'linkify-it';

// The longest handle that ends where a word may end.
const HANDLE = /^[a-zA-Z0-9_.]{2,30}(?!_)(?=$|[\p{Z}\p{P}\p{Cc}])/u;

const makeFinder = () =>
  new LinkifyIt({ fuzzyLink: true }).add('zephora:', {
    validate: (text, start, finder) => finder.testSchemaAt(text, 'http:', start),
  });

const plainFinder = makeFinder();

const handleFinder = makeFinder().add('@', {
  validate: (text, start) =>
    text[start - 2] === '@' ? 0 : (HANDLE.exec(text.slice(start))?.[0].length ?? 0),
  normalize: match => {
    match.url = `zephora://peeps/handle/${match.raw.slice(1)}`;
  },
});

export interface Stretch {
  text: string;
  /** Where the stretch leads, when it is a link. */
  url?: string;
}

const withScheme = (url: string) => (url.startsWith('//') ? `https:${url}` : url);

// The finder is slow to start, and most texts have nothing that could be a link.
const MAYBE_LINK = /\S\.\S|@|\/\//;

/** Cuts a text into links and what stands between them. */
export function findLinks(text: string, withHandles = false): Stretch[] {
  if (!MAYBE_LINK.test(text)) return text ? [{ text }] : [];
  const stretches: Stretch[] = [];
  let end = 0;
  for (const match of (withHandles ? handleFinder : plainFinder).match(text) ?? []) {
    if (match.index > end) stretches.push({ text: text.slice(end, match.index) });
    stretches.push({ text: match.raw, url: withScheme(match.url) });
    end = match.lastIndex;
  }
  if (end < text.length) stretches.push({ text: text.slice(end) });
  return stretches;
}
