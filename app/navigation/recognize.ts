/**
 * Turns a table of path patterns into a call that finds the entry for a link. The table is split
 * into segments and sorted once, with the fewest named segments first, so that each lookup can
 * take the first pattern that fits. A link must have as many segments as its pattern; the named
 * ones become `path`, and what follows the first '?' becomes `query`.
 */
interface Pattern<Target> {
  segments: string[];
  target: Target;
}

export interface Recognized<Target> {
  target: Target;
  /** The values of the pattern's named segments. */
  path: Record<string, string>;
  query: Record<string, string>;
}

const isNamed = (segment: string) => segment.startsWith(':');
const countNamed = ({ segments }: Pattern<unknown>) => segments.filter(isNamed).length;
/**
 * Drops one slash at either end, so '/plans/7/' and 'plans/7' both give ['plans', '7'].
 */
const toSegments = (path: string) => path.replace(/^\/|\/$/g, '').split('/');

/**
 * A malformed escape such as '%' makes `decodeURIComponent` throw; the text is then kept as it
 * came.
 */
function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Makes the call that finds a path in a table of patterns. Of several that fit, the one with most fixed segments wins. */
export function createRecognizer<Target>(table: Record<string, Target>) {
  const patterns = Object.entries(table)
    .map(([pattern, target]): Pattern<Target> => ({ segments: toSegments(pattern), target }))
    .toSorted((a, b) => countNamed(a) - countNamed(b));

  return (link: string): Recognized<Target> | undefined => {
    // Only the first '?' divides the link: later ones are joined back into the query below.
    const [path, ...query] = link.split('?');
    const segments = toSegments(path);
    // A named segment takes any text but an empty one, so 'plans/:id' fits 'plans/7' but not
    // 'plans//'.
    const pattern = patterns.find(
      candidate =>
        candidate.segments.length === segments.length &&
        candidate.segments.every((segment, i) => (isNamed(segment) ? segments[i] : segment === segments[i])),
    );
    return (
      pattern && {
        target: pattern.target,
        path: Object.fromEntries(
          pattern.segments.flatMap((segment, i) =>
            isNamed(segment) ? [[segment.slice(1), decoded(segments[i])]] : [],
          ),
        ),
        query: Object.fromEntries(new URLSearchParams(query.join('?'))),
      }
    );
  };
}
