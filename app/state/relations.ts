import type { Peep, Pk } from './records';

type MaybePeep = Partial<Peep> | null | undefined;

export const getIsFriend = (peep: MaybePeep) => peep?.friendship_status?.is_friend ?? false;
/** The chat of two that friends have, and people who both said Hey. */
export const getMatchId = (peep: MaybePeep) => peep?.friendship_status?.match_id || peep?.match_id;

const NO_ACCOUNT = '-1';

/** The mascot and people of the outside network can't be befriended, blocked or reported. */
export const hasAccount = (peep: MaybePeep) => !!peep && String(peep.facebook_id) !== NO_ACCOUNT;

export interface Relation {
  /** What comes first counts: a friend's old request is none any more. Who is apart was blocked, or has gone. */
  tie: 'self' | 'apart' | 'friend' | 'incoming' | 'outgoing' | 'mayAsk' | 'stranger';
  matchId: Pk | null;
  canHey: boolean;
}

/** How the user stands to somebody. All friend and Hey buttons follow it; a friend link lets anybody ask. */
export function relationTo(peep: MaybePeep, ownPk: Pk | null | undefined, hasLink = false): Relation {
  if (!peep || peep.pk === ownPk) return { tie: peep ? 'self' : 'stranger', matchId: null, canHey: false };
  if (peep._inactive || peep.friendship_status === null)
    return { tie: 'apart', matchId: null, canHey: false };
  const status = peep.friendship_status ?? {};
  const tie = status.is_friend
    ? 'friend'
    : status.has_incoming_request
      ? 'incoming'
      : status.has_outgoing_request
        ? 'outgoing'
        : status.can_request || hasLink
          ? 'mayAsk'
          : 'stranger';
  const matchId = getMatchId(peep) ?? null;
  const isAsked = tie === 'incoming' || tie === 'outgoing';
  return { tie, matchId, canHey: !matchId && !isAsked && !peep.pending_supercrush && hasAccount(peep) };
}
