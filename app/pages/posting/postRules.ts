/*
 * Derives from a post's destination, community and membership which options and warnings its form
 * needs, and holds the text of the marketplace rules. It is a pure function: nothing is stored, so
 * callers can run it again on each change of the text.
 */
import { isFilled } from '../../foundation/visibleText';
import { isMod } from '../../state/accessLevels';
import type { ThreadPlace } from '../../state/navigationActions';
import type { Bubble, PeepBubble } from '../../state/records';

/**
 * Matches parts of words in either case, so "passion" counts through "pass". Without the `g` flag
 * `test` keeps no position between calls, which lets one regex be shared.
 */
const MARKETPLACE_KEYWORD_REGEX = /ticket|buy|sell|pass|sale|wristband|venmo|paypal|cash|\$/i;

export const MARKETPLACE_RULES = `
By posting in the marketplace, you agree to the following rules:

 🙅‍♀️ No buying or selling of illegal goods
 🙅‍♀️ No explicit content
 🙅‍♀️ No spamming

If you violate these rules, your account is subject to immediate suspension.
`;

interface Situation {
  destination: ThreadPlace;
  bubble?: Bubble | null;
  membership?: PeepBubble | null;
  text: string;
}

/** What a post's destination allows and asks for. A community has no date; a festival has. */
export function postRules({ destination, bubble, membership, text }: Situation) {
  // With no bubble this is false, so a post to the people around has a marketplace unless it goes
  // to a plan.
  const isCommunity = !!bubble && !bubble.date_start;
  return {
    canNotify: isMod(membership?.access_level),
    hasMarketplace: !isCommunity && !destination.planId,
    // Many communities have none.
    needsGuidelines:
      isCommunity && isFilled(bubble.community_guidelines) && !membership?.accepted_guidelines_on,
    smellsOfSelling: !!bubble?.date_start && MARKETPLACE_KEYWORD_REGEX.test(text),
  };
}
