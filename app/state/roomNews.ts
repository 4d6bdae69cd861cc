import { updateValue } from './entities';
import type { Circle, InfoLog, PeepSpace, Pk, Space, SpaceZone } from './records';
import type { normalize } from './schemas';

/** What the server tells of a room. */
export interface Room {
  currentSpaceId: Pk | null;
  space: Space | null;
  peepSpaces: Record<Pk, PeepSpace>;
  circles: Record<Pk, Circle>;
  spaceZones: Record<Pk, SpaceZone>;
  /** The user, as they stand in the room; known from the first full sync on. */
  selfPeepSpaceId: Pk | null;
  /** The ticker's lines, the newest first. */
  infoLogs: readonly InfoLog[];
  /** Whether the server has told the whole room since the socket last opened. */
  isCertain: boolean;
  /** Where the people of one's circle are shown. */
  roomPosition: 'hidden' | 'movable';
}

type Fields = Record<string, unknown>;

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

/** The room after a message of the server. */
export function withRoomNews<S extends Room>(
  state: S,
  { spaceData, selfPeepId, overwrite = false }: RoomNews,
): S {
  const { entities, result } = spaceData;
  const news = entities.spaces?.[result as Pk] ?? {};
  const tables: Fields = {};
  for (const [name, removedIds] of Object.entries(TABLES) as [keyof typeof TABLES, string][]) {
    const told = entities[name];
    let table = state[name] as Record<Pk, unknown>;
    // An empty list is told by its absence. Only of circles may a room have none for long.
    if (overwrite) table = told ?? (name === 'circles' ? {} : table);
    else if (told) table = updateValue(table, told) as Record<Pk, unknown>;
    const removed = ((news[removedIds] as Pk[] | undefined) ?? []).filter(pk => pk in table);
    if (removed.length) table = { ...table };
    for (const pk of removed) delete table[pk];
    tables[name] = table;
  }
  const peepSpaces = tables.peepSpaces as Room['peepSpaces'];
  const self = overwrite && Object.values(peepSpaces).find(({ peep_id }) => peep_id === selfPeepId);
  const selfPeepSpaceId = self ? self.pk : state.selfPeepSpaceId;
  const before = state.peepSpaces[selfPeepSpaceId ?? -1];
  const after = peepSpaces[selfPeepSpaceId ?? -1];
  // Somebody of whom no circle was told yet may have stood in one.
  const hasLeftCircle = !!before && before.active_circle_id !== null && !after?.active_circle_id;
  return {
    ...state,
    ...tables,
    selfPeepSpaceId,
    isCertain: state.isCertain || overwrite,
    infoLogs: news._infolog ? [news._infolog as InfoLog, ...state.infoLogs] : state.infoLogs,
    roomPosition: hasLeftCircle ? 'hidden' : state.roomPosition,
    currentSpaceId: result as Pk,
    space: updateValue(state.space, news) as Space,
  };
}
