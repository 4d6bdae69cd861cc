/*
 * Keeps ordered stacks of people, one for each bubble or huddle and a global one, with the person
 * in sight at index 0. A fetch restarts its stack and then appends the answer, while a renewal
 * replaces what lies behind the person in sight. A decision or a block takes the person out of all
 * stacks, and a rewind puts the last one decided on back in front. The records share the id from
 * toStackId as their key, so reducers for one stack derive it from their payload through stackOf.
 */
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { toError } from '../../foundation/log';
import { createAction } from '../../foundation/requestConf';
import type { NormalizedResponse, Peep, Pk } from '../records';
import {
  blockPeepConf,
  crushPeepConf,
  fetchPotentialsConf,
  type Answer,
  type PotentialsQuery,
  type Stack,
} from '../requestConfs';
import { slice } from '../slice';

export type StackStatus = 'REQUESTING' | 'SUCCESS' | Error;

type CrewData = Pick<Peep, 'crew_photo_urls' | 'num_crew_members'>;

/** The card stacks of people to decide on. */
export interface PotentialsState {
  idsByStack: Record<string, Pk[]>;
  /**
   * The person decided on last in each stack, kept for a single rewind; null once that has been
   * used.
   */
  lastPeepIdsByStack: Record<string, Pk | null>;
  extraDataByStackByPeep: Record<string, Record<Pk, CrewData>>;
  /** How the latest request of each stack stands, or why it failed. */
  statusByStack: Record<string, StackStatus>;
  /** Whether any stack is being filled. */
  isFetching: boolean;
  isCrushing: boolean;
}

export const fetchPotentialsRequest = fetchPotentialsConf.requestAction;
export const crushPeepRequest = crushPeepConf.requestAction;

export const rewindPotential = createAction<Stack>('REWIND_POTENTIAL');

/** Asks once more for whom the server proposes, without taking away the one in sight. */
export const renewPotentialsRequest = createAction<PotentialsQuery & { inSight: Pk }>(
  'RENEW_POTENTIALS_REQUEST',
);
/**
 * Carries inSight back from the request, so that the reducer can tell whether the same person is
 * still in front. It changes neither statusByStack nor isFetching.
 */
export const renewPotentialsSuccess = createAction<Answer<Pk[]> & Stack & { inSight: Pk }>(
  'RENEW_POTENTIALS_SUCCESS',
);

/**
 * A bubble wins when both ids are given: bubbleId 3 with huddleId 9 gives 'Bubble|3'. The prefix
 * keeps bubble 3 and huddle 3 apart.
 */
export function toStackId(bubbleId?: Pk | null, huddleId?: Pk | null): string {
  if (bubbleId) return `Bubble|${bubbleId}`;
  return huddleId ? `Huddle|${huddleId}` : 'Global';
}

export const stackOf = ({ bubbleId, huddleId }: Stack) => toStackId(bubbleId, huddleId);

const withStatus = (state: PotentialsState, stack: string, status: StackStatus): PotentialsState => {
  const statusByStack = { ...state.statusByStack, [stack]: status };
  // Derived anew from all stacks, so one that finishes doesn't hide another that waits: with
  // Global at SUCCESS and 'Bubble|3' at REQUESTING, isFetching stays true.
  return { ...state, statusByStack, isFetching: Object.values(statusByStack).includes('REQUESTING') };
};

const withStack = (state: PotentialsState, stack: string, ids: Pk[]): PotentialsState => ({
  ...state,
  idsByStack: { ...state.idsByStack, [stack]: ids },
});

/**
 * Replaces the crew data of the stack with that of this answer alone. Somebody listed in result
 * but absent from entities gets an entry with both fields undefined instead of causing an error.
 */
const withCrews = (
  state: PotentialsState,
  stack: string,
  { result, entities }: NormalizedResponse<Pk[]>,
): PotentialsState => {
  const crews = result.map(pk => {
    const { crew_photo_urls, num_crew_members } = entities.peeps?.[pk] ?? {};
    return [pk, { crew_photo_urls, num_crew_members }];
  });
  const extraDataByStackByPeep = { ...state.extraDataByStackByPeep, [stack]: Object.fromEntries(crews) };
  return { ...state, extraDataByStackByPeep };
};

/**
 * Stacks without the person keep their very array, so whoever compares by reference sees no change
 * in them.
 */
const withoutPeep = (state: PotentialsState, peepId: Pk): PotentialsState => ({
  ...state,
  idsByStack: Object.fromEntries(
    Object.entries(state.idsByStack).map(([stack, ids]) => [
      stack,
      ids.includes(peepId) ? ids.filter(pk => pk !== peepId) : ids,
    ]),
  ),
});

export const potentials = slice<PotentialsState>(
  {
    idsByStack: {},
    lastPeepIdsByStack: {},
    extraDataByStackByPeep: {},
    statusByStack: {},
    isFetching: false,
    isCrushing: false,
  },
  (on, during) => [
    on(fetchPotentialsConf.requestAction, (state, query) => {
      const stack = stackOf(query);
      // Somebody asked for by name of initialPeepId shows at once, while the others are on their
      // way; whatever lay in the stack before is dropped.
      const first = query.initialPeepId ? [query.initialPeepId] : EMPTY_ARRAY;
      return withStatus(withStack(state, stack, first), stack, 'REQUESTING');
    }),
    on(fetchPotentialsConf.failureAction, (state, failure) =>
      withStatus(state, stackOf(failure), toError(failure.error)),
    ),
    on(fetchPotentialsConf.successAction, (state, payload) => {
      const stack = stackOf(payload);
      // A Set keeps the first occurrence, so whoever lies in the stack stays in front and isn't
      // doubled: [4] and an answer of [7, 4, 9] give [4, 7, 9].
      const ids = [...new Set([...(state.idsByStack[stack] ?? []), ...payload.response.result])];
      return withCrews(withStatus(withStack(state, stack, ids), stack, 'SUCCESS'), stack, payload.response);
    }),
    on(renewPotentialsSuccess, (state, payload) => {
      const { inSight, response } = payload;
      const stack = stackOf(payload);
      // The user has decided on them meanwhile: the answer comes too late.
      if (state.idsByStack[stack]?.[0] !== inSight) return state;
      const others = response.result.filter(pk => pk !== inSight);
      // The one in sight stays only if the server still proposes them: with 4 in sight, [7, 4, 9]
      // gives [4, 7, 9], but [7, 9] stays [7, 9].
      const ids = response.result.includes(inSight) ? [inSight, ...others] : others;
      return withCrews(withStack(state, stack, ids), stack, response);
    }),
    during(crushPeepConf, 'isCrushing'),
    // Whoever was met in a community may lie in the stack of another place, too.
    on(crushPeepConf.requestAction, (state, decision) => ({
      ...withoutPeep(state, decision.peepId),
      lastPeepIdsByStack: { ...state.lastPeepIdsByStack, [stackOf(decision)]: decision.peepId },
    })),
    // A decision about somebody blocked would be refused, so they don't come back by a rewind either.
    on(blockPeepConf.requestAction, (state, { peepId }) => ({
      ...withoutPeep(state, peepId),
      lastPeepIdsByStack: {},
    })),
    on(rewindPotential, (state, payload) => {
      const stack = stackOf(payload);
      // Null after a rewind and absent after a block, so a second rewind in a row returns the
      // state unchanged.
      const last = state.lastPeepIdsByStack[stack];
      if (!last) return state;
      // An answer may have brought the same person back meanwhile; without the filter they would
      // lie in the stack twice.
      const rest = (state.idsByStack[stack] ?? []).filter(pk => pk !== last);
      return {
        ...withStack(state, stack, [last, ...rest]),
        lastPeepIdsByStack: { ...state.lastPeepIdsByStack, [stack]: null },
      };
    }),
  ],
);
