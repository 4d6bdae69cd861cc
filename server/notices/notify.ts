import type { AccessLevel } from '../../app/foundation/access';
import { OKO_PK } from '../../app/foundation/people';
import { smartTruncate } from '../../app/foundation/wording';
import { userStringForAccessLevelSingular } from '../../app/state/accessLevels';
import type { Pk } from '../../app/state/records';
import { settingsOf } from '../people/person';
import { isBlocked } from '../people/relations';
import { seen, type Named } from '../rights';
import type { NoticeSwitch } from '../world/rows';
import type { World } from '../world/world';
import { push, pushSilently } from './push';

interface Notice {
  /** Markdown. */
  text: string;
  /** Who caused it; their photo stands beside the text, or the mascot's. Who keeps apart from them doesn't hear of it. */
  from?: Pk;
  url?: string;
  about?: { schema: Named; id: Pk };
  /** The switch with which a person keeps such notices from their phone; the list has them all the same. */
  unless?: NoticeSwitch;
  /** Something else has told their phone already. */
  isTold?: boolean;
}

const withoutMarks = (markdown: string) => markdown.replaceAll('**', '').replace(/\\(.)/g, '$1');

/** What markdown takes for a mark, or for part of an address that it would make a link. */
const MARKS = /[\\`*_~[\]<>:@.]/g;
/** Who wants to read all of a comment finds it where the notice leads. */
const QUOTE_LENGTH = 140;

/** Markdown in which the inserted texts, which others have typed, stay plain text. */
export const md = (texts: TemplateStringsArray, ...inserted: unknown[]) =>
  String.raw(
    { raw: texts },
    ...inserted.map(text =>
      smartTruncate(String(text ?? '').replace(/\s+/g, ' '), QUOTE_LENGTH)[0]
        .trimEnd()
        .replace(MARKS, '\\$&'),
    ),
  );

export const removedFrom = (name: string | null | undefined, reason?: string) =>
  reason ? md`You were removed from **${name}**: ${reason}` : md`You were removed from **${name}**`;

export const raisedIn = (name: string | null | undefined, level: AccessLevel) =>
  md`You’re ${userStringForAccessLevelSingular(level)} of **${name}** now`;

/** Puts a notice into a person's list and tells their phone. */
export function notify(world: World, peep: Pk, { text, from, url, about, unless, isTold }: Notice) {
  if (peep === from) return;
  if (from && isBlocked(world, from, peep)) return;
  // A text can name anybody, also somebody who may not read it.
  if (about && !seen({ world, me: peep }, about.schema, about.id)) return;
  world.insert('notifications', {
    peep,
    from,
    text: withoutMarks(text),
    text_md: text,
    image_url: world.get('peeps', from ?? OKO_PK)?.photos[0]?.image_thumb_url,
    custom: url ? JSON.stringify({ url }) : null,
    // An open page of whoever caused it shows at once how the two stand.
    content_link_object: about ?? (from ? { schema: 'peeps', id: from } : undefined),
    seen_on: null,
  });
  const custom = { notification_type: 'content', url };
  const isUnwanted = unless && settingsOf(world, peep).own[unless] === false;
  if (isTold || isUnwanted) pushSilently(world, peep, custom);
  else push(world, { to: peep, from, text: withoutMarks(text), custom });
}
