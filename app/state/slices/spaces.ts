/*
 * Holds the state of the virtual room the user is in: what the server tells of it, the connection,
 * and which menus and modals are open. Actions fall into what the visitor does, what the server
 * tells, and what the screen shows, and one reducer takes in all that change this state. News of
 * the room is merged by `withRoomNews`, while the other cases set single fields. Choosing another
 * space empties everything, so `spaceConnect` has to come after that choice for its id to last.
 */
import { now } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import type { Point } from '../../foundation/geometry';
import { createAction, prepareAction } from '../../foundation/requestConf';
import type { AudioMode, Emote, InfoLog, Pk } from '../records';
import { withRoomNews, type Room, type RoomNews } from '../roomNews';
import { slice } from '../slice';
import { goToOwnSpace, setCurrentSpaceId } from './spaceNav';

/** What the server asks somebody to do. */
export interface ActionPrompt {
  delay_ms?: number | null;
  title?: string | null;
  text?: string | null;
  action_text?: string;
  cancel_text?: string;
}

/** The virtual room that the user is in, and what its screen shows. */
export interface SpacesState extends Room {
  /**
   * Each change of the connection, up or down, also sets `isCertain` to false, so what is known of
   * the room has to be confirmed anew.
   */
  wsConnected: boolean;
  /** The entrance still stands between the user and the room. */
  entryPending: boolean;
  /**
   * A new fetch clears it at the start, so an old failure is not shown during the next attempt.
   */
  infoFetchFailed: boolean;
  /** The server is being told that the user will come. */
  isRsvping: boolean;
  /** Where the user last wanted to go. */
  moveMarker: Point | null;
  /** The names and buttons on the people's pictures. */
  showRoomControls: boolean;
  /**
   * Setting the move marker closes these controls as well.
   */
  showLivestreamControls: boolean;
  /** The stream plays as a tile of its own, not in its place on the floor. */
  livestreamPoppedOut: boolean;
  livestreamThumbnail: string | null;
  /** From 0 to 1. */
  livestreamVolume: number;
  /**
   * The moment of the latest request to synchronise, 0 before the first one.
   */
  livestreamSyncTriggeredMs: number;
  lastCrushedPeepId: Pk | null;
  /**
   * Showing this modal closes the action modal, but showing the action modal does not close this
   * one.
   */
  permissionsModalVisible: boolean;
  actionModalVisible: boolean;
  /**
   * Replaced each time the visibility is set, also when hiding. A call without a payload therefore
   * leaves null here.
   */
  actionModalPayload: ActionPrompt | null;
  /** Whose card is open. */
  showingPeepSpaceModal: Pk | null;
  spaceSelfMenuVisible: boolean;
}

/**
 * The state before a room is known and after it is left behind. The entrance is pending and the
 * room hidden, so a new room never opens with the position of the last one. `infoLogs` starts as a
 * shared array, so entries must be added by copying.
 */
const emptyRoom: SpacesState = {
  currentSpaceId: null,
  space: null,
  peepSpaces: {},
  circles: {},
  spaceZones: {},
  selfPeepSpaceId: null,
  infoLogs: EMPTY_ARRAY,
  wsConnected: false,
  isCertain: false,
  entryPending: true,
  infoFetchFailed: false,
  isRsvping: false,
  roomPosition: 'hidden',
  moveMarker: null,
  showRoomControls: true,
  showLivestreamControls: false,
  livestreamPoppedOut: true,
  livestreamThumbnail: null,
  livestreamVolume: 1,
  livestreamSyncTriggeredMs: 0,
  lastCrushedPeepId: null,
  permissionsModalVisible: false,
  actionModalVisible: false,
  actionModalPayload: null,
  showingPeepSpaceModal: null,
  spaceSelfMenuVisible: false,
};

/** An action whose payload has one field, given as the argument. */
const about = <Name extends string, Value>(type: string, name: Name) =>
  prepareAction(type, (value: Value) => ({ payload: { [name]: value } as Record<Name, Value> }));

// What a visitor does
export const spaceConnect = about<'spaceId', Pk>('SPACE_CONNECT', 'spaceId');
/**
 * The field name stands both as a type and as a value: `Value` cannot be inferred from the
 * arguments, and TypeScript infers no type argument once others are written out.
 */
export const spaceInfoFetch = about<'spaceId', Pk>('SPACE_INFO_FETCH', 'spaceId');
export const spaceRsvp = about<'spaceId', Pk>('SPACE_RSVP', 'spaceId');
/**
 * The reducer below has no case for leaving, so the room's data stay until `spacesClearStore` or a
 * change of space empties them.
 */
export const spaceLeave = createAction('SPACE_LEAVE');
/**
 * Does not touch the marker on the floor; that is set separately with `setMoveMarker`.
 */
export const spaceMove = about<'location', Point>('SPACE_MOVE', 'location');
export const spaceEmoteSend = prepareAction(
  'SPACE_EMOTE_SEND',
  (emoteType: Emote['emote_type'], text?: string, durationMs?: number) => ({
    payload: { emoteType, text, durationMs },
  }),
);
export const circleCreate = createAction('CIRCLE_CREATE');
export const circleJoin = createAction('CIRCLE_JOIN');
export const setAudioMode = about<'audioMode', AudioMode>('SET_AUDIO_MODE', 'audioMode');
/**
 * The reducer keeps only `peepId`, as the latest person; `referrer` does not enter this state.
 */
export const spaceCrush = prepareAction('SPACE_CRUSH', (peepId: Pk, referrer?: string) => ({
  payload: { peepId, referrer },
}));
export const spaceBootFromCircle = prepareAction(
  'SPACE_BOOT_FROM_CIRCLE',
  (peepSpaceId: Pk, circleId: Pk) => ({ payload: { peepSpaceId, circleId } }),
);
/** `location` names the control that asked. */
export const spaceShareCurrent = about<'location', string>('SPACE_SHARE_CURRENT', 'location');
/**
 * The clock is read here and not in the reducer, which thus gives the same result for the same
 * action. A later call carries a new time, so it can be told apart from the one before.
 */
export const syncLivestream = prepareAction('SYNC_LIVESTREAM', () => ({
  payload: { livestreamSyncTriggeredMs: now() },
}));

// What the server and the socket tell
export const spaceSync = prepareAction(
  'SPACE_SYNC',
  (spaceData: RoomNews['spaceData'], selfPeepId?: Pk | null, overwrite?: boolean) => ({
    payload: { spaceData, selfPeepId, overwrite },
  }),
);
export const spaceInfoFetchFail = createAction('SPACE_INFO_FETCH_FAIL');
export const spaceRsvpEnd = createAction('SPACE_RSVP_END');
/**
 * The time is written after the spread and so overrides one that the log already has. The reducer
 * puts the entry in front, which keeps the newest first.
 */
export const spaceInfoLogAdd = prepareAction('SPACE_INFO_LOG_ADD', (infoLog: InfoLog) => ({
  payload: { infoLog: { ...infoLog, time_received_ms: now() } },
}));
export const setWsConnected = about<'connected', boolean>('SET_WS_CONNECTED', 'connected');
export const spacesClearStore = createAction('SPACES_CLEAR_STORE');

// What is on the screen
export const setEntryPending = about<'entryPending', boolean>('SET_ENTRY_PENDING', 'entryPending');
export const changeRoomPosition = about<'roomPosition', SpacesState['roomPosition']>(
  'CHANGE_ROOM_POSITION',
  'roomPosition',
);
/**
 * Only ever sets a point; the marker returns to null when the room is emptied.
 */
export const setMoveMarker = about<'location', Point>('SET_MOVE_MARKER', 'location');
export const setShowRoomControls = about<'shouldShow', boolean>('SET_SHOW_ROOM_CONTROLS', 'shouldShow');
export const setShowLivestreamControls = about<'shouldShow', boolean>(
  'SET_SHOW_LIVESTREAM_CONTROLS',
  'shouldShow',
);
export const setLivestreamPoppedOut = about<'livestreamPoppedOut', boolean>(
  'SET_LIVESTREAM_POPPED_OUT',
  'livestreamPoppedOut',
);
export const setLivestreamThumbnail = about<'url', string | null>('SET_LIVESTREAM_THUMBNAIL', 'url');
/** The stream began or stopped to play. */
export const livestreamTurned = createAction('LIVESTREAM_TURNED');
/**
 * The value is stored as given, so the caller has to keep it between 0 and 1.
 */
export const setLivestreamVolume = about<'volume', number>('SET_LIVESTREAM_VOLUME', 'volume');
export const spacePermModalShow = createAction('SPACE_PERM_MODAL_SHOW');
export const spacePermModalHide = createAction('SPACE_PERM_MODAL_HIDE');
export const spacePermAccepted = createAction('SPACE_PERM_ACCEPTED');
export const showPeepSpaceModal = about<'peepId', Pk>('SHOW_PEEP_SPACE_MODAL', 'peepId');
export const hidePeepSpaceModal = createAction('HIDE_PEEP_SPACE_MODAL');
/**
 * Without a payload it passes null, so hiding the modal also drops its text and buttons.
 */
export const setActionModalVisible = prepareAction(
  'SET_ACTION_MODAL_VISIBLE',
  (visible: boolean, actionModalPayload: ActionPrompt | null = null) => ({
    payload: { visible, actionModalPayload },
  }),
);
export const showSpaceSelfMenu = about<'show', boolean>('SHOW_SPACE_SELF_MENU', 'show');

/**
 * A case given as an object lists just the fields that change; one given as a function returns the
 * whole state and must carry the rest over. The cases that return `emptyRoom` also reset the
 * connection flag and the current id, even when the chosen space is the one already open.
 */
export const spaces = slice<SpacesState>(emptyRoom, on => [
  on(spaceConnect, (state, { spaceId }) => ({ ...state, currentSpaceId: spaceId })),
  on(spaceSync, withRoomNews),
  on(spacesClearStore, () => emptyRoom),
  // Nothing of the last room is ever shown as the next one.
  on(setCurrentSpaceId, () => emptyRoom),
  on(goToOwnSpace, () => emptyRoom),
  on(spaceInfoFetch, { infoFetchFailed: false }),
  on(spaceInfoFetchFail, { infoFetchFailed: true }),
  on(spaceRsvp, { isRsvping: true }),
  on(spaceRsvpEnd, { isRsvping: false }),
  on(spaceInfoLogAdd, (state, { infoLog }) => ({ ...state, infoLogs: [infoLog, ...state.infoLogs] })),
  on(setWsConnected, (state, { connected }) => ({ ...state, wsConnected: connected, isCertain: false })),
  on(setEntryPending, (state, { entryPending }) => ({ ...state, entryPending })),
  on(changeRoomPosition, (state, { roomPosition }) => ({ ...state, roomPosition })),
  on(setMoveMarker, (state, { location }) => ({
    ...state,
    moveMarker: location,
    showLivestreamControls: false,
  })),
  on(setShowRoomControls, (state, { shouldShow }) => ({ ...state, showRoomControls: shouldShow })),
  on(setShowLivestreamControls, (state, { shouldShow }) => ({
    ...state,
    showLivestreamControls: shouldShow,
  })),
  on(setLivestreamPoppedOut, (state, { livestreamPoppedOut }) => ({ ...state, livestreamPoppedOut })),
  on(setLivestreamThumbnail, (state, { url }) => ({ ...state, livestreamThumbnail: url })),
  on(setLivestreamVolume, (state, { volume }) => ({ ...state, livestreamVolume: volume })),
  on(syncLivestream, (state, { livestreamSyncTriggeredMs }) => ({ ...state, livestreamSyncTriggeredMs })),
  on(spaceCrush, (state, { peepId }) => ({ ...state, lastCrushedPeepId: peepId })),
  on(spacePermModalShow, { permissionsModalVisible: true, actionModalVisible: false }),
  on(spacePermModalHide, { permissionsModalVisible: false }),
  on(spacePermAccepted, { permissionsModalVisible: false }),
  on(showPeepSpaceModal, (state, { peepId }) => ({ ...state, showingPeepSpaceModal: peepId })),
  on(hidePeepSpaceModal, { showingPeepSpaceModal: null }),
  on(setActionModalVisible, (state, { visible, actionModalPayload }) => ({
    ...state,
    actionModalVisible: visible,
    actionModalPayload,
  })),
  on(showSpaceSelfMenu, (state, { show }) => ({ ...state, spaceSelfMenuVisible: show })),
]);
