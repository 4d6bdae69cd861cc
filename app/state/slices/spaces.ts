import { createAction } from '../../foundation/requestConf';
import { isPlainRecord } from '../equality';
import type { AudioMode, Circle, Emote, PeepSpace, Pk, Space, SpaceZone } from '../records';
import type { normalize } from '../schemas';
import type { Point } from '../../foundation/geometry';
import { slice } from '../slice';

/** The virtual room that the user is in. */
export interface SpacesState {
  currentSpaceId: Pk | null;
  entryPending: boolean;
  wsConnected: boolean;
  /** Whether the server has told the whole room since the socket last opened. */
  isCertain: boolean;
  space: Space | null;
  peepSpaces: Record<Pk, PeepSpace>;
  circles: Record<Pk, Circle>;
  spaceZones: Record<Pk, SpaceZone>;
  selfPeepSpaceId: Pk | null;
  roomPosition: 'hidden' | 'movable';
}

const emptyRoom: SpacesState = {
  currentSpaceId: null,
  entryPending: true,
  wsConnected: false,
  isCertain: false,
  space: null,
  peepSpaces: {},
  circles: {},
  spaceZones: {},
  selfPeepSpaceId: null,
  roomPosition: 'hidden',
};

type Fields = Record<string, unknown>;

/** The old value with what the update says; what it does not touch stays the same object. */
function deepUpdate<T>(old: T, update: unknown): T {
  if (!isPlainRecord(update)) return update as T;
  let result = (isPlainRecord(old) ? old : {}) as Fields;
  for (const [name, value] of Object.entries(update)) {
    const next = deepUpdate(result[name], value);
    if (Object.is(next, result[name]) && name in result) continue;
    if (result === old) result = { ...result };
    result[name] = next;
  }
  return result as T;
}

const TABLES = {
  peepSpaces: 'removed_peep_space_ids',
  circles: 'removed_circle_ids',
  spaceZones: 'removed_space_zone_ids',
} as const;

export interface RoomNews {
  spaceData: ReturnType<typeof normalize>;
  selfPeepId?: Pk | null;
  /** The message holds the whole room. */
  overwrite?: boolean;
}

function syncRoom(state: SpacesState, { spaceData, selfPeepId, overwrite = false }: RoomNews): SpacesState {
  const { entities, result } = spaceData;
  const news = entities.spaces?.[result as Pk] ?? {};
  const tables: Fields = {};
  for (const [name, removedIds] of Object.entries(TABLES) as [keyof typeof TABLES, string][]) {
    const told = entities[name];
    let table = state[name] as Record<Pk, unknown>;
    if (overwrite) table = told ?? (name === 'circles' ? {} : table);
    else if (told) table = deepUpdate(table, told);
    const removed = ((news[removedIds] as Pk[] | undefined) ?? []).filter(pk => pk in table);
    if (removed.length) table = { ...table };
    for (const pk of removed) delete table[pk];
    tables[name] = table;
  }
  const peepSpaces = tables.peepSpaces as SpacesState['peepSpaces'];
  const self = overwrite && Object.values(peepSpaces).find(({ peep_id }) => peep_id === selfPeepId);
  const selfPeepSpaceId = self ? self.pk : state.selfPeepSpaceId;
  const circleOf = (people: SpacesState['peepSpaces']) =>
    people[selfPeepSpaceId ?? -1]?.active_circle_id ?? null;
  const hasLeftCircle = circleOf(state.peepSpaces) !== null && circleOf(peepSpaces) === null;
  return {
    ...state,
    ...tables,
    selfPeepSpaceId,
    isCertain: state.isCertain || overwrite,
    roomPosition: hasLeftCircle ? 'hidden' : state.roomPosition,
    currentSpaceId: result as Pk,
    space: deepUpdate(state.space, news),
  };
}

export const spaceConnect = createAction<{ spaceId: Pk }>('SPACE_CONNECT');
export const spaceSync = createAction<RoomNews>('SPACE_SYNC');
export const spacesClearStore = createAction('SPACES_CLEAR_STORE');
export const setWsConnected = createAction<{ connected: boolean }>('SET_WS_CONNECTED');
export const changeRoomPosition = createAction<{ roomPosition: SpacesState['roomPosition'] }>(
  'CHANGE_ROOM_POSITION',
);
export const spaceEmoteSend = createAction<Omit<Emote, 'created_on' | 'duration_ms'>>('SPACE_EMOTE_SEND');
export const spaceBootFromCircle = createAction<{ peep_space_id: Pk; circle_id: Pk }>(
  'SPACE_BOOT_FROM_CIRCLE',
);
export const spaceMove = createAction<{ location: Point }>('SPACE_MOVE');

export const circleCreate = createAction('CIRCLE_CREATE');
export const circleJoin = createAction('CIRCLE_JOIN');
export const setAudioMode = createAction<{ audio_mode: AudioMode }>('SET_AUDIO_MODE');

export const spaces = slice<SpacesState>(emptyRoom, on => [
  on(spaceConnect, (state, { spaceId }) => ({ ...state, currentSpaceId: spaceId })),
  on(spaceSync, syncRoom),
  on(spacesClearStore, () => emptyRoom),
  on(setWsConnected, (state, { connected }) => ({ ...state, wsConnected: connected, isCertain: false })),
  on(changeRoomPosition, (state, { roomPosition }) => ({ ...state, roomPosition })),
]);

export const spaceTutorialCircleLeave = createAction('SPACE_TUTORIAL_CIRCLE_LEAVE');
export const spaceTutorial = slice({ knowsCircleLeave: false }, on => [
  on(spaceTutorialCircleLeave, { knowsCircleLeave: true }),
]);

export interface SpaceNavState {
  zoneMakerVisible: boolean;
  mainSheetVisible: boolean;
  currentSpaceId: Pk | null;
  ownSpaceId: Pk | null;
  stagedPhotoInfo: unknown;
  stagedRasset: unknown;
  stagedPhotoScale: number;
  stagedZoneId: Pk | null;
  stagedPortalToSpaceId: Pk | null;
  editZone: unknown;
}

export const clearStagedZoneData = createAction('CLEAR_STAGED_ZONE_DATA');
export const setOwnSpaceId = createAction<Pk>('SET_OWN_SPACE_ID');
export const goToOwnSpace = createAction('GO_TO_OWN_SPACE');
export const setCurrentSpaceId = createAction<Pk>('SET_CURRENT_SPACE_ID');
export const setMainSheetVisible = createAction<boolean>('SET_MAIN_SHEET_VISIBLE');

export const spaceNav = slice<SpaceNavState>(
  {
    zoneMakerVisible: false,
    mainSheetVisible: false,
    currentSpaceId: null,
    ownSpaceId: null,
    stagedPhotoInfo: null,
    stagedRasset: null,
    stagedPhotoScale: 1,
    stagedZoneId: null,
    stagedPortalToSpaceId: null,
    editZone: null,
  },
  on => [
    on(clearStagedZoneData, {
      zoneMakerVisible: false,
      stagedPortalToSpaceId: null,
      stagedPhotoScale: 1,
      stagedZoneId: null,
      stagedPhotoInfo: null,
      stagedRasset: null,
    }),
    on(setOwnSpaceId, (state, ownSpaceId) => ({ ...state, ownSpaceId })),
    on(setCurrentSpaceId, (state, currentSpaceId) => ({
      ...state,
      currentSpaceId,
      mainSheetVisible: state.mainSheetVisible && currentSpaceId === state.currentSpaceId,
    })),
    on(setMainSheetVisible, (state, mainSheetVisible) => ({ ...state, mainSheetVisible })),
    on(goToOwnSpace, state => ({ ...state, currentSpaceId: state.ownSpaceId, mainSheetVisible: false })),
  ],
);
