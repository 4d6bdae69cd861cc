import type { ReactNode } from 'react';

import type { EntityKind, Records } from '../../state/records';

type TypedRecord = {
  [K in EntityKind]: '_model_type' extends keyof Records[K] ? Records[K] : never;
}[EntityKind];

type ModelType = NonNullable<TypedRecord['_model_type']>;

type OfType<R, T> = R extends { _model_type?: infer M } ? (T extends M ? R : never) : never;
type RecordOfType<T extends ModelType> = OfType<TypedRecord, T>;

type Draw<T extends ModelType, Look> = (record: RecordOfType<T>, look: Look) => ReactNode;

/** Which cell draws a record, by what the record calls itself. Types without a row draw nothing. */
export type RecordCells<Look = undefined> = { [T in ModelType]?: Draw<T, Look> };

/** No list shows these records on their own. */
type Unlisted =
  | 'PrivateMessage'
  | 'Reaction'
  | 'ForumComment'
  | 'ThreadLike'
  | 'CommentLike'
  | 'Neighborhood'
  | 'GatheringRequest'
  | 'Pulse'
  | 'Rasset'
  | 'RassetCollection'
  | 'Artist'
  | 'ArtistBubble'
  | 'ArtistSubble'
  | 'Subble'
  | 'Stage'
  | 'ScheduleDay'
  | 'PeepSpace'
  | 'SpaceZone'
  | 'Circle';

/** The same, with a row for each type that a list may hold. */
export type AllRecordCells = RecordCells & {
  [T in Exclude<ModelType, Unlisted>]: Draw<T, undefined>;
};

/** The row of the table for a record, ready to draw it. */
export function findCell<Look>(cells: RecordCells<Look>, record: Records[EntityKind]) {
  const type = '_model_type' in record ? (record._model_type as ModelType | undefined) : undefined;
  const draw = type && (cells[type] as ((record: unknown, look: Look) => ReactNode) | undefined);
  return draw && ((look: Look) => draw(record, look));
}
