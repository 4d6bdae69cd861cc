import type { AccessLevel, JoinedStatus, JoinReqType } from '../foundation/access';
import type { Point } from '../foundation/geometry';
import { PRIVATE_MESSAGE_PAGE_SIZE } from '../foundation/messages';
import type { GeoPoint } from '../foundation/places';
import type { PlanVisibility } from '../foundation/plans';
// Relations name kinds that stand here.
// oxlint-disable-next-line import/no-cycle
import type * as kinds from './records';

// The server's records as the entity store keeps them: its own field names, nested records replaced by
// their ids. An answer may lack any field that is marked optional. So may the store: it keeps what it hears
// of a record (a chat's new messages, that somebody is gone) even before the record itself.

export type Pk = number;
/** The id of a record of one kind, nested in its place when the server answers. */
export type PkOf<Kind extends string> = Pk & { readonly kind?: Kind };
/** ISO 8601, in UTC with milliseconds. */
export type IsoTime = string;

export interface Times {
  lower: IsoTime;
  upper: IsoTime;
}

export interface Photo {
  pk: Pk;
  image_url: string;
  image_thumb_url?: string | null;
  image_full_url?: string | null;
}

export type Relation = EntityKind | [EntityKind] | 'mixed' | ['mixed'];

/** What a record calls itself. */
export type ModelTypeOf<Form> = Form extends { _model_type?: infer T } ? NonNullable<T> : null;

type KindOf<Id> = 'kind' extends keyof Id ? NonNullable<Id['kind' & keyof Id]> : never;
type RelationOf<Field> = Field extends readonly (infer Item)[]
  ? Item extends FeedItemKey
    ? ['mixed']
    : [KindOf<Item>] extends [never]
      ? never
      : [KindOf<Item>]
  : Field extends FeedItemKey
    ? 'mixed'
    : KindOf<Field>;
/** The fields of a form that hold ids of other records. */
type Related<Form> = {
  [Name in keyof Form as [RelationOf<NonNullable<Form[Name]>>] extends [never] ? never : Name]-?: RelationOf<
    NonNullable<Form[Name]>
  >;
};

type ListOf<Form> = {
  [Name in keyof Form]-?: NonNullable<Form[Name]> extends readonly unknown[] ? Name : never;
}[keyof Form];

/** How the records of a kind hang together with others. Every value that this file exports is a kind. */
interface KindFacts<Form> {
  type: ModelTypeOf<Form> | ModelTypeOf<Form>[];
  idField?: string;
  relations?: Related<Form>;
  /** Relations that the server may send as a bare id, under the name with "_id" appended. */
  folded?: (keyof Form)[];
  /**
   * Lists that the server always tells as a whole: what is not in them is gone. All others come in parts and only grow;
   * what is gone from them is told by its own record, which is not `active` any more.
   */
  whole?: ListOf<Form>[];
  /**
   * Lists of which the server tells the newest, with how many these are. They hold no gap: after so many new ones others
   * may be missing, and what was known before them is forgotten.
   */
  newest?: { [Name in ListOf<Form>]?: number };
  /** Lists that mix kinds leave such a record as it is. */
  staysRaw?: boolean;
}
/** A form that holds ids of other records has its relations named, too. */
export type Kind<Form> = KindFacts<Form> &
  (keyof Related<Form> extends never ? unknown : { relations: Related<Form> });

const byPeep = { peep: 'peeps' } as const;
const betweenPeeps = { peep_from: 'peeps', peep_to: 'peeps' } as const;

interface Stored<T extends string> {
  pk: Pk;
  _model_type?: T;
  active?: boolean;
  created_on?: IsoTime;
  updated_on?: IsoTime;
}

export interface FriendshipStatus {
  is_friend?: boolean;
  has_incoming_request?: boolean;
  has_outgoing_request?: boolean;
  can_request?: boolean;
  match_id?: Pk | null;
}

export interface Badge {
  key: string;
  name: string;
  image_url?: string | null;
  description?: string | null;
  link_url?: string | null;
}

export interface Peep extends Stored<'Peep'> {
  first_name?: string;
  last_name?: string | null;
  display_name?: string;
  handle?: string | null;
  tagline?: string | null;
  gender?: 'f' | 'm' | 'o' | '' | null;
  birthday?: IsoTime | null;
  birthday_ms?: number | null;
  age?: number | null;
  shows_age?: boolean;
  photos?: Photo[];
  badges?: Badge[];
  verified?: boolean;
  is_dev_team?: boolean;
  email?: string | null;
  phone_number?: string | null;
  country?: string | null;
  location_text?: string | null;
  location_address?: string | null;
  shows_location?: boolean;
  km_away?: number | null;
  /** Null when one has blocked the other. */
  friendship_status?: FriendshipStatus | null;
  match_id?: Pk | null;
  num_friends?: number;
  num_mutual_friends?: number;
  num_points?: number;
  game_high_score?: number;
  is_supercrushable?: boolean;
  /** A Super Hey of this person that the user has not answered. */
  pending_supercrush?: { pk: Pk; super_text?: string | null } | null;
  crew_photo_urls?: string[];
  num_crew_members?: number;
  instagram_username?: string | null;
  /** JSON text; its `data` lists the newest pictures and videos. */
  instagram_data?: string | null;
  soundcloud_name?: string | null;
  facebook_id?: string | null;
  fb_page_num_followers?: number;
  accepted_guidelines_on?: IsoTime | null;
  requested_deletion_on?: IsoTime | null;
  notifications_for_messages?: boolean;
  notifications_for_comments?: boolean;
  notifications_for_likes?: boolean;
  notifications_for_trending?: boolean;
  notifications_for_friend_activity?: boolean;
  notifications_for_crushes?: boolean;
  notifications_for_huddle_messages?: boolean;
  pulse?: PkOf<'pulses'> | null;
  peep_bubbles?: PkOf<'peepBubbles'>[];
  peep_plans?: PkOf<'peepPlans'>[];
  featured_plan?: PkOf<'plans'> | null;
  space?: Pk | null;
  num_events?: number;
  num_forum_threads?: number;
  member_for_text?: string | null;
  _inactive?: boolean;
}
export const peeps: Kind<Peep> = {
  type: 'Peep',
  relations: {
    pulse: 'pulses',
    peep_bubbles: ['peepBubbles'],
    peep_plans: ['peepPlans'],
    featured_plan: 'plans',
  },
  folded: ['featured_plan'],
  whole: ['photos', 'badges', 'peep_plans'],
};

export interface Bubble extends Stored<'Bubble'> {
  name?: string;
  display_name?: string;
  info?: string | null;
  info_url?: string | null;
  community_guidelines?: string | null;
  icon_url?: string | null;
  photo_url?: string | null;
  promo_image_url?: string | null;
  address?: string | null;
  location_name?: string | null;
  location_point?: GeoPoint | null;
  timezone?: string | null;
  tinsel?: string | null;
  date_start?: IsoTime | null;
  date_end?: IsoTime | null;
  num_peeps?: number;
  num_active_peeps?: number;
  num_friends?: number;
  num_pcrushes_received?: number;
  highlighted?: boolean;
  is_city?: boolean;
  artist_bubbles?: PkOf<'artistBubbles'>[];
  /** The sets of a festival's schedule, and its days. */
  subbles?: Pk[];
  scheduleDays?: Pk[];
  peep_bubbles?: PkOf<'peepBubbles'>[];
  friends?: PkOf<'peeps'>[];
  latitude?: number | null;
  longitude?: number | null;
  tags_text?: string | null;
}
export const bubbles: Kind<Bubble> = {
  type: 'Bubble',
  relations: { artist_bubbles: ['artistBubbles'], peep_bubbles: ['peepBubbles'], friends: ['peeps'] },
  whole: ['friends'],
};

export interface PeepBubble extends Stored<'PeepBubble'> {
  peep: PkOf<'peeps'>;
  bubble: PkOf<'bubbles'>;
  access_level: AccessLevel;
  joined_status?: JoinedStatus | '' | null;
  notifications_enabled?: boolean;
  crew_members?: PkOf<'peeps'>[];
  crews?: PkOf<'convos'>[];
  can_moderate?: boolean;
  num_crew_members?: number;
  accepted_guidelines_on?: IsoTime | null;
}
export const peepBubbles: Kind<PeepBubble> = {
  type: 'PeepBubble',
  relations: { peep: 'peeps', bubble: 'bubbles', crew_members: ['peeps'], crews: ['convos'] },
  folded: ['peep', 'bubble'],
  whole: ['crew_members', 'crews'],
};

interface HuddleBubble {
  pk: Pk;
  bubble: Pick<Bubble, 'pk' | 'display_name' | 'icon_url'>;
}

export type ConvoModelType = 'Match' | 'Huddle' | 'Gathering';

export interface Convo extends Stored<ConvoModelType> {
  name?: string | null;
  description?: string | null;
  icon?: string | null;
  image_url?: string | null;
  verified?: boolean;
  is_member?: boolean;
  is_friend?: boolean;
  is_crew?: boolean;
  has_seen?: boolean;
  notifications_enabled?: boolean;
  num_privatemessages?: number;
  num_peeps?: number;
  num_friends?: number;
  num_pending_applications?: number;
  km_away?: number | null;
  join_req_type?: JoinReqType;
  join_req_text?: string | null;
  can_moderate?: boolean;
  access_level?: AccessLevel;
  invite_required?: boolean;
  messages?: PkOf<'privateMessages'>[];
  peep_convos?: PkOf<'peepConvos'>[];
  owner?: PkOf<'peeps'> | null;
  /** The other person of a match. */
  peep?: PkOf<'peeps'> | null;
  gathering_requests?: PkOf<'gatheringRequests'>[];
  plan_primary?: PkOf<'plans'> | null;
  plans?: PkOf<'plans'>[];
  huddle_bubbles?: HuddleBubble[];
  datetime_start?: IsoTime | null;
  datetime_end?: IsoTime | null;
  location_name?: string | null;
  location_address?: string | null;
  location_point?: GeoPoint | null;
  timezone?: string | null;
  private?: boolean;
  num_pcrushes_received?: number;
  additional_info_for_members?: string | null;
  external_link_url?: string | null;
  location_google_place_id?: string | null;
  location_latitude?: number | null;
  location_longitude?: number | null;
}
export const convos: Kind<Convo> = {
  type: ['Match', 'Huddle', 'Gathering'],
  relations: {
    messages: ['privateMessages'],
    peep_convos: ['peepConvos'],
    owner: 'peeps',
    peep: 'peeps',
    gathering_requests: ['gatheringRequests'],
    plan_primary: 'plans',
    plans: ['plans'],
  },
  folded: ['plan_primary'],
  whole: ['plans', 'huddle_bubbles'],
  newest: { messages: PRIVATE_MESSAGE_PAGE_SIZE },
};

export interface PeepConvo extends Stored<'PeepConvo'> {
  peep: PkOf<'peeps'>;
  convo: PkOf<'convos'>;
  access_level: AccessLevel;
  notifications_enabled?: boolean;
}
export const peepConvos: Kind<PeepConvo> = {
  type: 'PeepConvo',
  relations: { peep: 'peeps', convo: 'convos' },
  folded: ['peep', 'convo'],
};

export interface LinkPreview {
  url: string;
  title?: string | null;
  description?: string | null;
  image_url?: string | null;
}

/** An emoji and how many people chose it. */
export type ReactionCount = [emoji: string, count: number];

export interface PrivateMessage extends Stored<'PrivateMessage'> {
  peep: PkOf<'peeps'>;
  convo: PkOf<'convos'>;
  created_on: IsoTime;
  message?: string | null;
  image_url?: string | null;
  image_full_url?: string | null;
  movie_url?: string | null;
  aspect_ratio?: number | null;
  anno_type?: 'HUDDLE_INTRO' | 'SUPERCRUSH' | 'PULSE' | 'PULSE_RESPONSE' | '' | null;
  anno_plan?: PkOf<'plans'> | null;
  num_reactions?: number;
  reaction_summary?: ReactionCount[];
  link?: LinkPreview | null;
  seen_on?: IsoTime | null;
  /** When it was written, if that was here. */
  _written_on?: IsoTime;
}
export const privateMessages: Kind<PrivateMessage> = {
  type: 'PrivateMessage',
  relations: { peep: 'peeps', convo: 'convos', anno_plan: 'plans' },
  folded: ['peep', 'convo', 'anno_plan'],
  whole: ['reaction_summary'],
};

export interface Reaction extends Stored<'Reaction'> {
  peep: PkOf<'peeps'>;
  emoji: string;
}
export const reactions: Kind<Reaction> = { type: 'Reaction', relations: byPeep };

export interface ForumThread extends Stored<'ForumThread'> {
  peep?: PkOf<'peeps'>;
  bubble?: PkOf<'bubbles'> | null;
  plan?: PkOf<'plans'> | null;
  album?: PkOf<'albums'> | null;
  text?: string | null;
  message?: string | null;
  image_url?: string | null;
  image_full_url?: string | null;
  image_thumb_url?: string | null;
  movie_url?: string | null;
  aspect_ratio?: number | null;
  is_marketplace?: boolean;
  show_on_timeline?: boolean;
  album_only?: boolean;
  total_likes?: number;
  total_comments?: number;
  has_liked?: boolean;
  notifications_enabled?: boolean;
  link?: LinkPreview | null;
  likes?: PkOf<'threadLikes'>[];
  comments?: PkOf<'forumComments'>[];
  peep_tags?: PkOf<'peeps'>[];
  /** The event that somebody asks for. */
  bubble_suggestion?: { name: string } | null;
  /** The author's rank in the community. */
  bubble_access_level?: AccessLevel;
  _inactive?: boolean;
}
export const forumThreads: Kind<ForumThread> = {
  type: 'ForumThread',
  relations: {
    peep: 'peeps',
    bubble: 'bubbles',
    plan: 'plans',
    album: 'albums',
    likes: ['threadLikes'],
    comments: ['forumComments'],
    peep_tags: ['peeps'],
  },
  folded: ['bubble', 'plan', 'album'],
};

export interface ForumComment extends Stored<'ForumComment'> {
  peep?: PkOf<'peeps'>;
  forum_thread?: Pk;
  message?: string | null;
  text?: string | null;
  image_url?: string | null;
  movie_url?: string | null;
  total_likes?: number;
  has_liked?: boolean;
  num_child_comments?: number;
  parent_comment?: PkOf<'forumComments'> | null;
  parent_comment_id?: Pk | null;
  child_comments?: PkOf<'forumComments'>[];
  likes?: PkOf<'commentLikes'>[];
  num_likes?: number;
  bubble_access_level?: AccessLevel;
  image_full_url?: string | null;
  aspect_ratio?: number | null;
  _inactive?: boolean;
}
export const forumComments: Kind<ForumComment> = {
  type: 'ForumComment',
  relations: {
    peep: 'peeps',
    child_comments: ['forumComments'],
    parent_comment: 'forumComments',
    likes: ['commentLikes'],
  },
};

export interface ThreadLike extends Stored<'ThreadLike'> {
  peep: PkOf<'peeps'>;
}
export const threadLikes: Kind<ThreadLike> = { type: 'ThreadLike', relations: byPeep };

export interface CommentLike extends Stored<'CommentLike'> {
  peep: PkOf<'peeps'>;
}
export const commentLikes: Kind<CommentLike> = { type: 'CommentLike', relations: byPeep };

export interface Album extends Stored<'Album'> {
  name: string;
  description?: string | null;
  peep?: PkOf<'peeps'> | null;
  bubble?: PkOf<'bubbles'> | null;
  cover_forum_thread?: PkOf<'forumThreads'> | null;
  num_items?: number;
  items?: FeedItemKey[];
  num_likes?: number;
  num_comments?: number;
}
export const albums: Kind<Album> = {
  type: 'Album',
  relations: { peep: 'peeps', bubble: 'bubbles', cover_forum_thread: 'forumThreads', items: ['mixed'] },
  whole: ['items'],
};

export interface Plan extends Stored<'Plan'> {
  name?: string | null;
  description_public?: string | null;
  description_private?: string | null;
  times?: Times | null;
  date_only?: boolean;
  timezone?: string | null;
  location_name?: string | null;
  location_point?: GeoPoint | null;
  address?: string | null;
  promo_image_url?: string | null;
  external_url?: string | null;
  visibility?: PlanVisibility;
  verified?: boolean;
  is_member?: boolean;
  /** A weekly story; its days are child plans. */
  is_container?: boolean;
  status?: string | null;
  seen_on?: IsoTime | null;
  num_peeps?: number;
  num_friends?: number;
  creator?: PkOf<'peeps'> | null;
  bubble?: Pk | null;
  huddle_primary?: PkOf<'convos'> | null;
  place?: PkOf<'places'> | null;
  parent?: PkOf<'plans'> | null;
  child_plans?: PkOf<'plans'>[] | null;
  peep_plans?: PkOf<'peepPlans'>[];
  similar_plans?: PkOf<'plans'>[];
  forum_threads?: PkOf<'forumThreads'>[];
  /** Told to its creator only. */
  look_count?: number;
  response_count?: number;
}
export const plans: Kind<Plan> = {
  type: 'Plan',
  relations: {
    creator: 'peeps',
    huddle_primary: 'convos',
    place: 'places',
    child_plans: ['plans'],
    peep_plans: ['peepPlans'],
    parent: 'plans',
    similar_plans: ['plans'],
    forum_threads: ['forumThreads'],
  },
  folded: ['huddle_primary', 'creator', 'parent'],
  whole: ['child_plans', 'peep_plans', 'similar_plans', 'forum_threads'],
};

export interface PeepPlan extends Stored<'PeepPlan'> {
  peep?: PkOf<'peeps'> | null;
  peep_contact?: PkOf<'peepContacts'> | null;
  plan: PkOf<'plans'>;
  status?: 'GOING' | 'MAYBE' | '' | null;
}
export const peepPlans: Kind<PeepPlan> = {
  type: 'PeepPlan',
  relations: { peep: 'peeps', peep_contact: 'peepContacts', plan: 'plans' },
  folded: ['plan', 'peep'],
};

export interface PlanResponse extends Stored<'PlanResponse'> {
  peep: PkOf<'peeps'>;
  plan: PkOf<'plans'>;
  text?: string | null;
}
export const planResponses: Kind<PlanResponse> = {
  type: 'PlanResponse',
  relations: { peep: 'peeps', plan: 'plans' },
  folded: ['plan'],
};

export interface Place extends Stored<'Place'> {
  name: string;
  address?: string | null;
  google_place_id?: string | null;
  place_types?: string[];
  location_point?: GeoPoint | null;
  image_url?: string | null;
  attendance?: number;
  num_upcoming_events?: number;
  neighborhood?: PkOf<'neighborhoods'> | null;
  bubble?: Pk | null;
}
export const places: Kind<Place> = { type: 'Place', relations: { neighborhood: 'neighborhoods' } };

interface Neighborhood extends Stored<'Neighborhood'> {
  name: string;
}
export const neighborhoods: Kind<Neighborhood> = { type: 'Neighborhood' };

export interface Notification extends Stored<'Notification'> {
  text: string;
  image_url?: string | null;
  seen_on?: IsoTime | null;
  has_seen?: boolean;
  type?: string;
  /** JSON text; its `url` is the link that a press opens. */
  custom?: string | null;
  content_link_object?: FeedItemKey | null;
  /** Markdown. */
  text_md?: string | null;
}
export const notifications: Kind<Notification> = {
  type: 'Notification',
  relations: { content_link_object: 'mixed' },
};

export interface GatheringRequest extends Stored<'GatheringRequest'> {
  request_type: 'INVITATION' | 'APPLICATION';
  status: 'PENDING' | 'ACCEPTED' | 'IGNORED' | 'DECLINED';
  reason_text?: string | null;
  peep_from?: PkOf<'peeps'> | null;
  peep_to?: PkOf<'peeps'> | null;
  peep_contact_to?: PkOf<'peepContacts'> | null;
  gathering: PkOf<'convos'>;
}
export const gatheringRequests: Kind<GatheringRequest> = {
  type: 'GatheringRequest',
  relations: { peep_to: 'peeps', peep_contact_to: 'peepContacts', peep_from: 'peeps', gathering: 'convos' },
};

export interface FriendRequest extends Stored<'FriendRequest'> {
  peep_from: PkOf<'peeps'>;
  peep_to: PkOf<'peeps'>;
  status?: string;
}
export const friendRequests: Kind<FriendRequest> = { type: 'FriendRequest', relations: betweenPeeps };

export interface Crush extends Stored<'Crush'> {
  peep_from: PkOf<'peeps'>;
  peep_to: PkOf<'peeps'>;
  super_text?: string | null;
  /** Their chat, once both said Hey. */
  match_id?: Pk | null;
}
export const crushes: Kind<Crush> = { type: 'Crush', relations: betweenPeeps };

export interface Pulse extends Stored<'Pulse'> {
  peep: PkOf<'peeps'>;
  emoji?: string | null;
  text?: string | null;
  expiration?: IsoTime | null;
  stat_text?: string | null;
  num_responses?: number;
}
export const pulses: Kind<Pulse> = { type: 'Pulse', relations: byPeep };

export interface PulseResponse extends Stored<'PulseResponse'> {
  peep: PkOf<'peeps'>;
  pulse: Pk;
  text?: string | null;
}
export const pulseResponses: Kind<PulseResponse> = { type: 'PulseResponse', relations: byPeep };

export interface PeepContact extends Stored<'PeepContact'> {
  given_name?: string | null;
  family_name?: string | null;
  phone_number?: string | null;
  record_id?: string | null;
  num_contacts_on_zephora?: number;
  linked_peep?: PkOf<'peeps'> | null;
}
export const peepContacts: Kind<PeepContact> = { type: 'PeepContact', relations: { linked_peep: 'peeps' } };

export interface Look extends Stored<'Look'> {
  peep: PkOf<'peeps'>;
  content_type?: 'Peep' | 'Plan';
  object_id?: Pk;
  look_start?: IsoTime;
  look_end?: IsoTime;
}
export const looks: Kind<Look> = { type: 'Look', relations: byPeep };

export interface PeepBlock extends Stored<'PeepBlock'> {
  peep_to: PkOf<'peeps'>;
}
export const peepBlocks: Kind<PeepBlock> = { type: 'PeepBlock', relations: { peep_to: 'peeps' } };

/** A virtual room. Places and sizes in it are in the room's own units. */
export interface Space extends Stored<'Space'> {
  name: string;
  /** The host. */
  peep?: Pk | null;
  width?: number;
  height?: number;
  theme_color?: string | null;
  promo_image_url?: string | null;
  tinsel?: string | null;
  entryway_markdown?: string | null;
  /** Absent when the room is always open. */
  open_period?: { lower: IsoTime | null; upper: IsoTime | null } | null;
  livestream_data?: LivestreamData | null;
  has_early_access?: boolean;
  has_rsvped?: boolean;
  peep_spaces?: PkOf<'peepSpaces'>[];
  circles?: PkOf<'circles'>[];
  space_zones?: PkOf<'spaceZones'>[];
  removed_peep_space_ids?: Pk[];
  removed_circle_ids?: Pk[];
  removed_space_zone_ids?: Pk[];
  _infolog?: InfoLog | null;
}
export const spaces: Kind<Space> = {
  type: 'Space',
  relations: { space_zones: ['spaceZones'], peep_spaces: ['peepSpaces'], circles: ['circles'] },
};

/** Where a room's livestream comes from; the first one that is set. */
export interface LivestreamData {
  youtube_video_id?: string | null;
  twitch_channel?: string | null;
  livestream_url?: string | null;
}

/** A line of a room's ticker. */
export interface InfoLog {
  text: string;
  color?: string | null;
  created_on: IsoTime;
  duration_ms: number;
  /** Set by the app when the line arrives by itself. */
  time_received_ms?: number;
}

export type AudioMode = 'dance' | 'mingle';

export interface Emote {
  emote_type: 'bounce' | 'greeting';
  duration_ms: number;
  created_on: IsoTime;
  text?: string | null;
}

/** Somebody in a room. */
export interface PeepSpace extends Stored<'PeepSpace'> {
  peep_id: Pk;
  peep_first_name?: string;
  peep_photo?: Photo | null;
  location: Point;
  /** The circle that the person talks in. */
  active_circle_id?: Pk | null;
  audio_mode?: AudioMode;
  last_emote?: Emote | null;
}
export const peepSpaces: Kind<PeepSpace> = { type: 'PeepSpace', staysRaw: true };

/** People in a room who see and hear one another. */
export interface Circle extends Stored<'Circle'> {
  center: Point;
  radius: number;
  color?: string | null;
  /** The host, as they stand in the room. */
  host_ps?: Pk | null;
  room_unique_name?: string;
  /** Given to the people inside. */
  access_token?: string | null;
}
export const circles: Kind<Circle> = { type: 'Circle', staysRaw: true };

/** A thing that stands in a room. */
export interface SpaceZone extends Stored<'SpaceZone'> {
  zone_type: 'image' | 'portal' | 'video';
  /** Its upper left corner. */
  origin: Point;
  width: number;
  height: number;
  circular?: boolean;
  pulsate?: boolean;
  image_url?: string | null;
  text?: string | null;
  text_color?: string | null;
  destination_url?: string | null;
  can_enter?: boolean;
}
export const spaceZones: Kind<SpaceZone> = { type: 'SpaceZone', staysRaw: true };

/** A picture that can be placed in a room. */
export interface Rasset extends Stored<'Rasset'> {
  name?: string;
  image_url: string;
  image_width: number;
  image_height: number;
}
export const rassets: Kind<Rasset> = { type: 'Rasset' };

interface RassetCollection extends Stored<'RassetCollection'> {
  name?: string;
  rassets?: PkOf<'rassets'>[];
}
export const rassetCollections: Kind<RassetCollection> = {
  type: 'RassetCollection',
  relations: { rassets: ['rassets'] },
};

export interface FeedSectionWidget {
  type: 'STANDARD' | 'MINI_CELL' | 'VERTICAL' | 'BUBBLE_ALBUM' | 'CONTACT_SYNC_PROMPT';
  padding_top?: number;
  padding_bottom?: number;
  bubble_name?: string;
  create_url?: string;
}

export interface FeedSection {
  key: string;
  title?: string | null;
  more_text?: string | null;
  more_url?: string | null;
  items?: FeedItemKey[];
  widget?: FeedSectionWidget | null;
  _model_type?: 'FeedSection';
}
export const feedSections: Kind<FeedSection> = {
  type: 'FeedSection',
  idField: 'key',
  relations: { items: ['mixed'] },
  whole: ['items'],
};

/** A mutual friend who is shown without a record of their own. */
interface LimitedFriend {
  token: string;
  first_name?: string | null;
  image_url?: string | null;
}
export const limitedFriends: Kind<LimitedFriend> = { type: null, staysRaw: true, idField: 'token' };

export interface Artist extends Stored<'Artist'> {
  name: string;
  photos?: Photo[];
  fb_page_num_followers?: number;
  fb_page_name?: string | null;
  soundcloud_name?: string | null;
  artist_bubbles?: PkOf<'artistBubbles'>[];
}
export const artists: Kind<Artist> = {
  type: 'Artist',
  staysRaw: true,
  relations: { artist_bubbles: ['artistBubbles'] },
  whole: ['photos'],
};

interface ArtistBubble extends Stored<'ArtistBubble'> {
  artist: PkOf<'artists'>;
  bubble: PkOf<'bubbles'>;
  huddle?: PkOf<'convos'> | null;
}
export const artistBubbles: Kind<ArtistBubble> = {
  type: 'ArtistBubble',
  staysRaw: true,
  relations: { artist: 'artists', bubble: 'bubbles', huddle: 'convos' },
};

export interface ArtistSubble extends Stored<'ArtistSubble'> {
  artist: PkOf<'artists'>;
  subble: PkOf<'subbles'>;
  artist_bubble?: PkOf<'artistBubbles'> | null;
}
export const artistSubbles: Kind<ArtistSubble> = {
  type: 'ArtistSubble',
  staysRaw: true,
  relations: { artist: 'artists', subble: 'subbles', artist_bubble: 'artistBubbles' },
};

export interface Subble extends Stored<'Subble'> {
  name?: string;
  bubble?: Pk | null;
  stage?: PkOf<'stages'> | null;
  datetime_start?: IsoTime | null;
  datetime_end?: IsoTime | null;
  artist_subbles?: PkOf<'artistSubbles'>[];
}
export const subbles: Kind<Subble> = {
  type: 'Subble',
  staysRaw: true,
  relations: { artist_subbles: ['artistSubbles'], stage: 'stages' },
};

interface Stage extends Stored<'Stage'> {
  name: string;
}
export const stages: Kind<Stage> = { type: 'Stage', staysRaw: true };

interface ScheduleDay extends Stored<'ScheduleDay'> {
  name?: string;
  date?: string;
}
export const scheduleDays: Kind<ScheduleDay> = { type: 'ScheduleDay', staysRaw: true };

type Kinds = typeof kinds;
/** Every kind of record. It also names the record's table in the entity store. */
export type EntityKind = keyof Kinds;
export type Records = { [K in EntityKind]: Kinds[K] extends Kind<infer Form> ? Form : never };

/** Points at a record from a list that mixes kinds. */
export interface FeedItemKey {
  schema: EntityKind;
  id: number | string;
}

export type Table<R> = Record<number | string, R>;

export type Entities = { [K in EntityKind]: Table<Records[K]> };

/** What the normaliser makes of an answer; the per-user counters stand beside the records. */
export interface NormalizedResponse<Result = unknown> {
  entities: Partial<Entities>;
  result: Result;
  [counter: string]: unknown;
}
