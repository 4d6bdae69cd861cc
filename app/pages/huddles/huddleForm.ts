/*
 * Converts between the three shapes of a group chat's settings: the stored record, the draft in
 * the editor and the form that is sent. A draft starts empty or from a record, is checked while it
 * is edited, and is turned into a form at the end. It differs from the form in holding tags with
 * names, where the form holds bare keys.
 */
import type { ResolverResult } from 'react-hook-form';

import {
  HUDDLE_DESCRIPTION_CHAR_LIMIT,
  HUDDLE_JOIN_REQ_CHAR_LIMIT,
  HUDDLE_NAME_CHAR_LIMIT,
} from '../../foundation/limits';
import { isBlank } from '../../foundation/visibleText';
import type { Bubble, Convo, Pk } from '../../state/records';
import type { HuddleForm } from '../../state/requestConfs';

/** An event that a group chat belongs to. */
export interface BubbleTag {
  pk: Pk;
  name: string;
}

export interface HuddleDraft extends Omit<HuddleForm, 'bubbleIds'> {
  tags: BubbleTag[];
}

export const tagOf = ({ pk, display_name: name = '' }: Pick<Bubble, 'pk' | 'display_name'>): BubbleTag => ({
  pk,
  name,
});

export const newDraft = (bubble?: Bubble | null): HuddleDraft => ({
  name: '',
  description: '',
  isPrivate: false,
  joinReqType: 'PHOTO',
  joinReqText: '',
  tags: bubble ? [tagOf(bubble)] : [],
});

/**
 * Missing fields get the same defaults as a new draft. Records of a type other than 'Huddle' get
 * no tags.
 */
export const draftOf = (huddle: Convo): HuddleDraft => ({
  name: huddle.name ?? '',
  description: huddle.description ?? '',
  isPrivate: huddle.private ?? false,
  joinReqType: huddle.join_req_type ?? 'PHOTO',
  joinReqText: huddle.join_req_text ?? '',
  tags:
    huddle._model_type === 'Huddle' ? (huddle.huddle_bubbles ?? []).map(({ bubble }) => tagOf(bubble)) : [],
});

export const toForm = ({ tags, ...draft }: HuddleDraft): HuddleForm => ({
  ...draft,
  bubbleIds: tags.map(({ pk }) => pk),
});

const hasLength = (text: string, min: number, max: number) => text.length >= min && text.length <= max;

/**
 * A name of three spaces has a fitting length but is refused as blank. For 'NONE' the length of
 * the question is not looked at.
 */
const isComplete = ({ name, description, joinReqType, joinReqText }: HuddleDraft): boolean =>
  !isBlank(name) &&
  hasLength(name, 1, HUDDLE_NAME_CHAR_LIMIT) &&
  hasLength(description, 0, HUDDLE_DESCRIPTION_CHAR_LIMIT) &&
  (joinReqType === 'NONE' || hasLength(joinReqText, 1, HUDDLE_JOIN_REQ_CHAR_LIMIT));

/**
 * The error hangs on the root rather than on a field: it says that the draft as a whole is
 * incomplete, not which part. A new draft fails, as its name is empty.
 */
export const checkDraft = (draft: HuddleDraft): ResolverResult<HuddleDraft> =>
  isComplete(draft)
    ? { values: draft, errors: {} }
    : { values: {}, errors: { root: { draft: { type: 'incomplete' } } } };
