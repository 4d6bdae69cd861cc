/*
 * Reads featured spaces and join information, and answers an invitation to a space. The two reads
 * hand on the server's body as it is, while the RSVP is normalized as a space.
 */
import type { RawBody } from '../../state/normalize';
import type { NormalizedResponse, Pk } from '../../state/records';
import { Schemas } from '../../state/schemas';
import { get, one, post, raw, type Endpoint } from '../endpoint';

/** The room itself, and whether the user may enter. */
export type JoinInfo = RawBody & { can_join?: boolean; reason?: string };

export const fetchSpaceJoinInfo: Endpoint<Pk, JoinInfo> = get({
  path: spaceId => `/spaces/${spaceId}/join_info`,
  answer: raw,
});

/**
 * The parameter is the bare pk, without an object around it.
 */
export const postSpaceRsvp: Endpoint<Pk, NormalizedResponse<Pk>> = post({
  path: spaceId => `/spaces/${spaceId}/rsvp`,
  answer: one(Schemas.SPACE),
});

export const fetchSpaces: Endpoint<void, RawBody> = get({ path: () => '/spaces/featured', answer: raw });
