/*
 * Holds the levels of access and the groups of them that checks and labels are built on.
 */
import { keyed } from './frozen';

/**
 * The order here is no ranking: OWNER stands before ADMIN, but ranks above it in
 * `ACCESS_LEVEL_TIERS`.
 */
export const ACCESS_LEVEL = keyed('STANDARD', 'UNJOINED', 'REMOVED', 'MOD', 'OWNER', 'ADMIN');
export type AccessLevel = keyof typeof ACCESS_LEVEL;
export const JOIN_REQ_TYPES = keyed('NONE', 'PHOTO', 'QUESTION');
export type JoinReqType = keyof typeof JOIN_REQ_TYPES;
export const JOINED_STATUS = keyed('YES', 'MAYBE', 'NO');
export type JoinedStatus = keyof typeof JOINED_STATUS;

/** From lowest to highest; a level's rank is its index. */
export const ACCESS_LEVEL_TIERS: readonly AccessLevel[] = [
  'REMOVED',
  'UNJOINED',
  'STANDARD',
  'MOD',
  'ADMIN',
  'OWNER',
];

export const ADMIN_ACCESS_LEVELS: readonly AccessLevel[] = ['ADMIN', 'OWNER'];
/**
 * Holds whoever is in `ADMIN_ACCESS_LEVELS` too, so a new higher level belongs in both.
 */
export const MOD_ACCESS_LEVELS: readonly AccessLevel[] = ['MOD', 'ADMIN', 'OWNER'];
export const INACTIVE_ACCESS_LEVELS: readonly AccessLevel[] = ['UNJOINED', 'REMOVED'];

/**
 * The type demands a label for each level; UNJOINED has an empty one.
 */
export const ACCESS_LEVEL_DISPLAY_MAP: Readonly<Record<AccessLevel, string>> = {
  OWNER: 'Owner',
  ADMIN: 'Admin',
  MOD: 'Moderator',
  UNJOINED: '',
  REMOVED: 'Removed',
  STANDARD: 'Member',
};
