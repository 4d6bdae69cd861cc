import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { crushPeepConf, type CrushDecision } from '../requestConfs';
import { slice } from '../slice';

/** What the user has decided about people and the server has not confirmed, oldest first. */
export interface DecisionsState {
  waiting: readonly CrushDecision[];
  /** Its card is still flying; whoever closes the app meanwhile has decided all the same. */
  begun: CrushDecision | null;
}

export const decisionBegun = createAction<CrushDecision>('DECISION_BEGUN');

export const decisionSettled = createAction<CrushDecision>('DECISION_SETTLED');
/** The server stumbles over this one again and again; the others need not wait for it. */
export const decisionPostponed = createAction<CrushDecision>('DECISION_POSTPONED');

export const isAbout =
  ({ peepId }: CrushDecision) =>
  (other: CrushDecision) =>
    other.peepId === peepId;

export const decisions = slice<DecisionsState>({ waiting: EMPTY_ARRAY, begun: null }, on => [
  on(decisionBegun, (state, begun) => ({ ...state, begun })),
  on(crushPeepConf.requestAction, ({ waiting }, decision) => ({
    waiting: [...waiting, decision],
    begun: null,
  })),
  // By identity: an answer that comes after a sign-out finds nothing of the next person's.
  on(decisionSettled, (state, settled) => ({
    ...state,
    waiting: state.waiting.filter(other => other !== settled),
  })),
  on(decisionPostponed, (state, postponed) => {
    const others = state.waiting.filter(other => other !== postponed);
    // A newer decision about the same person counts instead.
    return { ...state, waiting: others.some(isAbout(postponed)) ? others : [...others, postponed] };
  }),
]);

/** A batch that was put together before the server knew of all decisions proposes people a second time. */
export function withoutDecided(proposed: readonly Pk[], waiting: readonly CrushDecision[]): Pk[] {
  const decided = new Set(waiting.map(({ peepId }) => peepId));
  return proposed.filter(pk => !decided.has(pk));
}
