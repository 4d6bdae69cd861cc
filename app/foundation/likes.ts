/*
 * Holds constants for likes; LikableObjType is the union of the table's values, not of its keys.
 */
import { keyed } from './frozen';

export const LIKE_STATUS = keyed('UP', 'NEUTRAL');
export const LIKABLE_OBJ_TYPE = { THREAD: 'forumThreads', COMMENT: 'forumComments' } as const;
export type LikableObjType = (typeof LIKABLE_OBJ_TYPE)[keyof typeof LIKABLE_OBJ_TYPE];
