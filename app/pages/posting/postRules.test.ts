/*
 * Runs `postRules` over a table of situations that share one text with a price, and compares the
 * whole result each time, so a rule that changes by accident fails too.
 */
import { expect, test } from 'vitest';

import type { Bubble, PeepBubble } from '../../state/records';
import { postRules } from './postRules';

/**
 * Without `date_start` this counts as a community; the festival below has one. The casts allow
 * records with just the fields these cases need.
 */
const community = { pk: 1, community_guidelines: 'Be kind.' } as Bubble;
const festival = { pk: 2, date_start: '2026-07-04' } as Bubble;
const moderator = { access_level: 'MOD', accepted_guidelines_on: '2026-01-01' } as PeepBubble;
const plain = { canNotify: false, hasMarketplace: false, needsGuidelines: false, smellsOfSelling: false };

test.each([
  ['the people around', {}, { ...plain, hasMarketplace: true }],
  ['an event', { destination: { planId: 3 } }, plain],
  ['a community for the first time', { bubble: community }, { ...plain, needsGuidelines: true }],
  ['a community without guidelines', { bubble: { ...community, community_guidelines: '' } }, plain],
  [
    'a community as its moderator',
    { bubble: community, membership: moderator },
    { ...plain, canNotify: true },
  ],
  ['a festival', { bubble: festival }, { ...plain, hasMarketplace: true, smellsOfSelling: true }],
])('a post with a price to %s', (_, situation, rules) => {
  // The situation is spread last, so the event's `destination` replaces the empty one. The text
  // matches by its `$` and by the "pass" in "passion", yet only the festival expects
  // `smellsOfSelling`.
  expect(postRules({ destination: {}, text: 'Two for $40, with passion', ...situation })).toEqual(rules);
});
