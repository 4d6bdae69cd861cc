import { EMPTY_ARRAY } from '../../foundation/constants';
import { createAction } from '../../foundation/requestConf';
import { createReducer } from '../createReducer';
import type { Peep, Pk } from '../records';
import type { Answer } from '../requestConfs';

type CrewData = Pick<Peep, 'crew_photo_urls' | 'num_crew_members'>;

/** The card stacks of people to decide on. */
export interface PotentialsState {
  idsByStack: Record<string, Pk[]>;
  lastPeepIdsByStack: Record<string, Pk | null>;
  extraDataByStackByPeep: Record<string, Record<Pk, CrewData>>;
  isFetching: boolean;
  isCrushing: boolean;
}

interface Stack {
  bubbleId?: Pk | null;
  huddleId?: Pk | null;
}

export interface PotentialsQuery extends Stack {
  gender?: string;
  local?: boolean;
  ageRange?: readonly [number, number];
  milesAway?: number;
  initialPeepId?: Pk;
}

export interface CrushDecision extends Stack {
  peepId: Pk;
  isPositive: boolean;
  isSuper?: boolean;
  superText?: string;
  referrer?: string;
}

export const FETCH_POTENTIALS_REQUEST = 'FETCH_POTENTIALS_REQUEST';
export const FETCH_POTENTIALS_SUCCESS = 'FETCH_POTENTIALS_SUCCESS';
export const FETCH_POTENTIALS_FAILURE = 'FETCH_POTENTIALS_FAILURE';
export const fetchPotentialsRequest = createAction<PotentialsQuery>(FETCH_POTENTIALS_REQUEST);
export const fetchPotentialsSuccess = createAction<Answer<Pk[]> & Stack>(FETCH_POTENTIALS_SUCCESS);
export const fetchPotentialsFailure = createAction<unknown>(FETCH_POTENTIALS_FAILURE);

export const CRUSH_PEEP_REQUEST = 'CRUSH_PEEP_REQUEST';
export const CRUSH_PEEP_SUCCESS = 'CRUSH_PEEP_SUCCESS';
export const CRUSH_PEEP_FAILURE = 'CRUSH_PEEP_FAILURE';
export const crushPeepRequest = createAction<CrushDecision>(CRUSH_PEEP_REQUEST);
export const crushPeepSuccess = createAction<Answer>(CRUSH_PEEP_SUCCESS);
export const crushPeepFailure = createAction<unknown>(CRUSH_PEEP_FAILURE);

export const REWIND_POTENTIAL = 'REWIND_POTENTIAL';
export const rewindPotential = createAction<Stack>(REWIND_POTENTIAL);

export function toStackId(bubbleId?: Pk | null, huddleId?: Pk | null): string {
  if (bubbleId) return `Bubble|${bubbleId}`;
  return huddleId ? `Huddle|${huddleId}` : 'Global';
}

const stackOf = ({ bubbleId, huddleId }: Stack) => toStackId(bubbleId, huddleId);

const withStack = (state: PotentialsState, stack: string, ids: Pk[]): PotentialsState => ({
  ...state,
  idsByStack: { ...state.idsByStack, [stack]: ids },
});

const endCrush = (state: PotentialsState) => ({ ...state, isCrushing: false });

export const potentials = createReducer<PotentialsState>(
  {
    idsByStack: {},
    lastPeepIdsByStack: {},
    extraDataByStackByPeep: {},
    isFetching: false,
    isCrushing: false,
  },
  {
    [FETCH_POTENTIALS_REQUEST]: (state, query: PotentialsQuery) => ({
      ...withStack(state, stackOf(query), query.initialPeepId ? [query.initialPeepId] : EMPTY_ARRAY),
      isFetching: true,
    }),
    [FETCH_POTENTIALS_SUCCESS]: (state, payload: Answer<Pk[]> & Stack) => {
      const stack = stackOf(payload);
      const { result, entities } = payload.response;
      const crews = result.map(pk => {
        const { crew_photo_urls, num_crew_members } = entities.peeps?.[pk] ?? {};
        return [pk, { crew_photo_urls, num_crew_members }];
      });
      return {
        ...withStack(state, stack, [...new Set([...(state.idsByStack[stack] ?? []), ...result])]),
        extraDataByStackByPeep: { ...state.extraDataByStackByPeep, [stack]: Object.fromEntries(crews) },
        isFetching: false,
      };
    },
    [FETCH_POTENTIALS_FAILURE]: state => ({ ...state, isFetching: false }),
    [CRUSH_PEEP_REQUEST]: (state, decision: CrushDecision) => {
      const stack = stackOf(decision);
      const rest = (state.idsByStack[stack] ?? []).filter(pk => pk !== decision.peepId);
      return {
        ...withStack(state, stack, rest),
        lastPeepIdsByStack: { ...state.lastPeepIdsByStack, [stack]: decision.peepId },
        isCrushing: true,
      };
    },
    [CRUSH_PEEP_SUCCESS]: endCrush,
    [CRUSH_PEEP_FAILURE]: endCrush,
    [REWIND_POTENTIAL]: (state, payload: Stack) => {
      const stack = stackOf(payload);
      const last = state.lastPeepIdsByStack[stack];
      if (!last) return state;
      const rest = (state.idsByStack[stack] ?? []).filter(pk => pk !== last);
      return {
        ...withStack(state, stack, [last, ...rest]),
        lastPeepIdsByStack: { ...state.lastPeepIdsByStack, [stack]: null },
      };
    },
  },
);
