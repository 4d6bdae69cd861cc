/*
 * Holds the rules for access levels and turns a membership into text, icon and colour. Ranks come
 * from positions in ACCESS_LEVEL_TIERS, and permission checks compare those positions. The display
 * helpers weigh the level against the joined status, and which one wins differs between them.
 */
import {
  ACCESS_LEVEL_DISPLAY_MAP,
  ACCESS_LEVEL_TIERS,
  INACTIVE_ACCESS_LEVELS,
  MOD_ACCESS_LEVELS,
  type AccessLevel,
} from '../foundation/access';
import { EMPTY_ARRAY } from '../foundation/frozen';
import { ICON_INTERESTED, ICON_JOINED } from '../foundation/icons';
import { ZEPHORA_BLUE, ZEPHORA_GREEN, ZEPHORA_YELLOW } from '../foundation/theme';
import { compareTexts } from '../foundation/wording';
import type { Bubble, PeepBubble, PeepConvo } from './records';

type Level = AccessLevel | '' | null | undefined;
type Membership = Partial<Pick<PeepBubble, 'joined_status'>> & Pick<PeepBubble | PeepConvo, 'access_level'>;

const SINGULAR: Record<AccessLevel, string> = {
  REMOVED: 'Removed',
  UNJOINED: '',
  STANDARD: 'a Member',
  MOD: 'a Mod',
  ADMIN: 'an Admin',
  OWNER: 'an Owner',
};
const JOINED_TEXTS: Record<string, string> = { YES: 'Going', MAYBE: 'Interested' };
const JOINED_COLORS: Record<string, string> = { YES: ZEPHORA_GREEN, MAYBE: ZEPHORA_YELLOW };

export const canAccessWithAccessLevel = (level: Level) => !!level && !INACTIVE_ACCESS_LEVELS.includes(level);
export const isMod = (level: Level) => !!level && MOD_ACCESS_LEVELS.includes(level);
/**
 * Gives -1 for an empty or unknown level, which ranks below each real tier.
 */
export const toTier = (level: Level) => ACCESS_LEVEL_TIERS.indexOf(level as AccessLevel);

/** What somebody can be made by another one. */
export const GIVEN_LEVELS: readonly AccessLevel[] = ['ADMIN', 'MOD', 'STANDARD', 'REMOVED'];

/** The levels that a member may give another one: never one's own or above, never to an equal. */
export function allowedAccessLevelChanges(own: Level, theirs: Level): AccessLevel[] {
  // The empty checks come first because a missing level for the other member would rank as -1 and
  // pass the comparison as somebody lower.
  if (!own || !theirs || toTier(own) < toTier('MOD') || toTier(theirs) >= toTier(own)) return EMPTY_ARRAY;
  // For an ADMIN facing a MOD, ADMIN falls out as not lower and MOD as unchanged, which leaves
  // STANDARD and REMOVED.
  return GIVEN_LEVELS.filter(level => level !== theirs && toTier(level) < toTier(own));
}

export const canRemove = (own: Level, theirs: Level) =>
  allowedAccessLevelChanges(own, theirs).includes('REMOVED');

export const userStringForAccessLevel = (level: Level) => (level ? ACCESS_LEVEL_DISPLAY_MAP[level] : '');
export const userStringForAccessLevelSingular = (level: Level) => (level && SINGULAR[level]) || '';

export function userStringForPb(membership?: Membership | null): string {
  if (!membership) return '';
  const { access_level: level, joined_status: joined } = membership;
  // A mod's rank hides the answer. For others, a status without a text, such as NO, falls through
  // to the name of the level.
  return (!isMod(level) && JOINED_TEXTS[joined ?? '']) || userStringForAccessLevel(level);
}

/**
 * Here the answer wins even for mods: MOD with YES reads Going, where userStringForPb shows the
 * level.
 */
export const userStringForPbStatus = (status: { joinedStatus?: string | null; accessLevel: Level }) =>
  JOINED_TEXTS[status.joinedStatus ?? ''] || userStringForAccessLevel(status.accessLevel);

export function iconForPb(membership?: Membership | null) {
  if (!membership) return '';
  // Has to come before the access check, since a STANDARD member who said MAYBE would pass that
  // too and get the joined icon.
  if (membership.joined_status === 'MAYBE') return ICON_INTERESTED;
  return canAccessWithAccessLevel(membership.access_level) ? ICON_JOINED : '';
}

export const colorForPb = ({ joined_status: joined }: Membership) =>
  joined ? (JOINED_COLORS[joined] ?? '') : ZEPHORA_BLUE;

/**
 * Sorts a copy, so a list taken from the state stays untouched. A missing date is compared as
 * empty text.
 */
export const pbDateSort = <T extends { bubbleObj: Bubble }>(memberships: readonly T[]): T[] =>
  memberships.toSorted((a, b) => compareTexts(a.bubbleObj.date_start ?? '', b.bubbleObj.date_start ?? ''));
