import type { GeoPoint } from '../../app/foundation/places';
import type { EntityKind, IsoTime, Photo, Pk, Records, Times } from '../../app/state/records';
import { kinds } from '../../app/state/schemas';

/** An account of the identity service. It exists before its person does. */
export interface Account {
  uid: string;
  email: string | null;
  phone_number: string | null;
  display_name: string | null;
  /** "google.com", "phone" and so on. */
  providers: string[];
  peep: Pk | null;
  signed_in_on: IsoTime;
  suspended?: boolean;
  /** How the sign-in window introduces a sample person. */
  sample_note?: string;
  pending_email?: { email: string; secret: string };
}

/** A token that somebody holds, kept as its digest only. */
export interface Token {
  digest: string;
  kind: 'ID' | 'REFRESH' | 'SOCIAL';
  account: Pk;
  /** The page or phone that holds it, and will hold the one that renews it. */
  device?: string;
  ends_on?: IsoTime;
}

/** The fields with which a person turns kinds of notices off. */
export type NoticeSwitch = Extract<keyof Records['peeps'], `notifications_for_${string}`>;

/** What only the person themselves gets to see of their own record. */
type OwnFields = Pick<
  Records['peeps'],
  'email' | 'phone_number' | 'country' | 'birthday' | 'requested_deletion_on' | NoticeSwitch
>;

/** What the server knows of a person beside the public record. */
export interface Settings {
  peep: Pk;
  own: OwnFields;
  position?: GeoPoint | null;
  device?: { timezone?: string; notifications_enabled?: boolean };
  has_changed_birthday?: boolean;
  deletion_reason?: string;
  /** Of somebody who came after the seed, with how often the town has welcomed them. */
  joined_on?: IsoTime;
  num_welcomes?: number;
}

/** Stored once from each side. */
interface Friendship {
  peep: Pk;
  friend: Pk;
}

/** The last thing somebody decided about somebody else in the card stack. */
interface Decision {
  peep_from: Pk;
  peep_to: Pk;
  is_positive: boolean;
  is_super: boolean;
}

interface Upload {
  peep: Pk;
  image_url: string;
  aspect_ratio?: number;
}

/** Whether somebody wants to hear of new comments on a post. */
interface Following {
  peep: Pk;
  forum_thread: Pk;
  notifications_enabled: boolean;
}

/** The sample town lies where its first visitor is. */
interface Town {
  centre: GeoPoint;
  settled: boolean;
}

interface ShortLink {
  code: string;
  params: Record<string, string>;
  title?: string;
  description?: string;
  image_url?: string;
}

interface Report {
  peep_from: Pk;
  flag_type: string;
  reason_text: string;
  about: string;
  about_pk: Pk;
  /** Of the request that brought it. */
  key?: string;
}

/** A code on its way to a phone. */
interface PhoneCode {
  verification_id: string;
  phone_number: string;
}

/** Ties somebody who comes back from the photo service to the person who went there. Good for one return. */
interface PhotoLink {
  state: string;
  peep: Pk;
}

/** What a request made, by the key that came with it. */
interface Creation {
  key: string;
  peep: Pk;
  kind: Kind;
  made: Pk;
}

interface ServerOnly {
  creations: Creation;
  phoneCodes: PhoneCode;
  photoLinks: PhotoLink;
  reports: Report;
  towns: Town;
  shortLinks: ShortLink;
  accounts: Account;
  tokens: Token;
  settings: Settings;
  friendships: Friendship;
  decisions: Decision;
  uploads: Upload;
  followings: Following;
}

/** Fields that the server keeps beside those of the app's records. */
interface Kept {
  spaces: {
    width: number;
    height: number;
    open_period?: Times;
    rsvps?: Pk[];
    /** Why nobody gets in, if so. */
    closed_reason?: string;
  };
  rassets: { name: string };
  circles: {
    space: Pk;
    host_ps: Pk;
    room_unique_name: string;
    access_token: string;
  };
  peepSpaces: {
    space: Pk;
    active_circle_id: Pk | null;
  };
  spaceZones: { space: Pk };
  peeps: { first_name: string; photos: Photo[] };
  bubbles: { display_name: string; creator?: Pk; review_ends_on?: IsoTime };
  places: { creator?: Pk };
  convos: {
    /** The two people of a match; see `matchKey`. */
    match_key?: string;
    /** The communities and events that a group chat or gathering belongs to. */
    bubbles?: Pk[];
  };
  peepConvos: { seen_on?: IsoTime };
  privateMessages: {
    /** When its author's device says that it was written; tells a second try from a second message. */
    written_on?: IsoTime;
    /** Later than it was written, when its author had no line. */
    arrived_on?: IsoTime;
  };
  reactions: { private_message: Pk };
  forumThreads: { peep: Pk; last_comment_on?: IsoTime };
  forumComments: { peep: Pk };
  threadLikes: { forum_thread: Pk };
  commentLikes: { forum_comment: Pk };
  /** Event plans that a weekly story shows beside its days. */
  plans: { event_plans?: Pk[] };
  notifications: { peep: Pk; from?: Pk };
  peepContacts: { peep: Pk };
  peepBlocks: { peep_from: Pk };
  subbles: { bubble: Pk };
  scheduleDays: { bubble: Pk };
}

type Common = { pk: Pk; _model_type?: string; active?: boolean; created_on?: IsoTime; updated_on?: IsoTime };
type ShownKind = Exclude<EntityKind, 'feedSections' | 'limitedFriends'>;

type Rows = {
  [K in ShownKind]: Records[K] & (K extends keyof Kept ? Kept[K] : unknown);
} & { [K in keyof ServerOnly]: ServerOnly[K] & Common };

export type Kind = keyof Rows;
export type Row<K extends Kind = Kind> = Rows[K];

/** The type name that a record of a kind carries; the three kinds of chats bring their own. */
export function modelTypeOf(kind: Kind): string | undefined {
  const type = kind in kinds ? kinds[kind as EntityKind].type : null;
  return typeof type === 'string' ? type : undefined;
}
