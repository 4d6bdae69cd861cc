import type { LikableObjType } from '../foundation/likes';
import { rlog } from '../foundation/log';
import { isEqual } from '../state/equality';
import type { Convo, ConvoModelType, EntityKind, FeedItemKey, Pk, Records } from '../state/records';
import { isSameTalk, makeSelectMyPeepConvo, selectHuddlePreviewMembers } from '../state/selectors/chat';
import { selectBubble, selectCurrentPeepPk, selectIsDevTeam, selectMyPeep } from '../state/selectors/core';
import { makeSelectPbStatusForBubblePk } from '../state/selectors/memberships';
import { makeSelectOwnPulseResponse } from '../state/selectors/plans';
import { selectChosenLike } from '../state/slices/requestStatus';
import { usePresent } from './present';
import { useMemoSelector, useTSelector } from './useTSelector';

export type MaybePk = Pk | null | undefined;

const PHOTOS_OF_COMPLETE_PROFILE = 3;

// The signed-in user

export const useCurrentPeepPk = () => useTSelector(selectCurrentPeepPk);
/** For paths that are only asked for once somebody is signed in. */
export const useCurrentPeepPkOr0 = () => useCurrentPeepPk() ?? 0;
export const useCurrentPeep = () => useTSelector(selectMyPeep);
export const useCurrentLocation = () => useTSelector(state => state.user.currentLocation);
export const useIsDevTeam = () => useTSelector(selectIsDevTeam);

export function useIsProfileComplete(): boolean {
  const peep = useCurrentPeep();
  return !peep || (peep.photos?.length ?? 0) >= PHOTOS_OF_COMPLETE_PROFILE;
}

/**
 * The city that the map is about.
 * @public
 */
export const useSelectCurrentZadav = () =>
  useTSelector(state => selectBubble(state, { pk: state.user.currentZadavPk }));

/** Whether the user likes a post or comment: what they chose last, until the server says otherwise. */
export function useHasLiked(type: LikableObjType, { pk, has_liked }: { pk: Pk; has_liked?: boolean }) {
  return useTSelector(state => selectChosenLike(state, type, pk)) ?? has_liked ?? false;
}

// Records by id; null while the store has none

/** A record of any kind, drawn anew when it changes. */
export const useRecord = <Kind extends EntityKind>(
  kind: Kind,
  id: Pk | string | null | undefined,
): Records[Kind] | null =>
  // Lists may hold kinds that this version doesn't know.
  useTSelector(state => (id && state.entities[kind]?.get(id)) || null);

export const useSelectPeep = (pk: MaybePk) => useRecord('peeps', pk);
export const useSelectBubble = (pk: MaybePk) => useRecord('bubbles', pk);
export const useSelectPulse = (pk: MaybePk) => useRecord('pulses', pk);
export const useSelectPlan = (id: MaybePk) => useRecord('plans', id);
export const useSelectPlace = (id: MaybePk) => useRecord('places', id);
/** @public */
export const useSelectNeighborhood = (id: MaybePk) => useRecord('neighborhoods', id);
export const useSelectFeedItem = ({ schema, id }: FeedItemKey) => useRecord(schema, id);
export const useSelectSpaceZone = (zoneId: Pk) => useTSelector(state => state.spaces.spaceZones[zoneId]);

/** Grows with each notice that arrives. */
export const useNumNotices = () => useTSelector(({ entities }) => entities.notifications.all().length);

// Pulses and plans of a person

export const useSelectLatestPulse = (pk: MaybePk) => useSelectPulse(useSelectPeep(pk)?.pulse);

export function useSelectActivePulseForPeep(pk: MaybePk) {
  const pulse = useSelectLatestPulse(pk);
  const isLive = usePresent(nowMs => !!pulse?.active && Date.parse(pulse.expiration ?? '') > nowMs);
  return isLive ? pulse : null;
}

export const useSelectPeepActivePulsePk = (peepId: MaybePk) =>
  useSelectActivePulseForPeep(peepId)?.pk ?? null;

export const useSelectOwnPulseResponse = (pulseId: MaybePk) =>
  useMemoSelector(makeSelectOwnPulseResponse, { pulseId });

export const useCurrentPlanForPeep = (pk: MaybePk) => useSelectPlan(useSelectPeep(pk)?.featured_plan);

// Conversations

/** The conversation when it is of one of these types. */
function useConvoOfType(pk: MaybePk, types: ConvoModelType[], isSame?: typeof isSameTalk): Convo | null {
  const convo = useTSelector(state => (pk && state.entities.convos.get(pk)) || null, isSame);
  if (!pk || (convo?._model_type && types.includes(convo._model_type))) return convo;
  rlog.debug(
    `Trying to select convo pk=${pk} as a ${types.join(' or ')}, but got model type ${convo?._model_type ?? 'No entity found'}`,
  );
  return null;
}

const HUDDLE: ConvoModelType[] = ['Huddle'];
const GATHERING: ConvoModelType[] = ['Gathering'];
const HUDDLE_OR_GATHERING: ConvoModelType[] = ['Huddle', 'Gathering'];
const MATCH: ConvoModelType[] = ['Match'];

export const useSelectHuddle = (pk: MaybePk) => useConvoOfType(pk, HUDDLE);
export const useSelectGathering = (pk: MaybePk) => useConvoOfType(pk, GATHERING);
export const useSelectHuddleOrGathering = (pk: MaybePk) => useConvoOfType(pk, HUDDLE_OR_GATHERING);
export const useSelectMatch = (pk: MaybePk) => useConvoOfType(pk, MATCH);
/** The match without its messages: its count and last change may be old. */
export const useSelectMatchHead = (pk: MaybePk) => useConvoOfType(pk, MATCH, isSameTalk);

export const useSelectHuddlePreviewMembers = (peepConvoIds?: Pk[], count = 3) =>
  useTSelector(state => selectHuddlePreviewMembers(state, { peepConvoIds, count }), isEqual);

// The signed-in user's memberships

export const useSelectOwnPbStatus = (bubbleId: MaybePk) =>
  useMemoSelector(makeSelectPbStatusForBubblePk, { bubbleId });
export const useSelectOwnPeepConvo = (convoId: MaybePk) =>
  useMemoSelector(makeSelectMyPeepConvo, { convoId });
