/*
 * Holds the draft of a profile beside the facts that the profile itself states, so that the user's
 * changes are the difference between the two. When the profile changes meanwhile, the new facts
 * are taken over and those changes are laid on top again. Sending an edit sets isUnsaved, which
 * decides at the next start whether the draft's changes survive. Photo uploads are counted apart
 * from this, since several may run at once.
 */
import { hasStatus } from '../../foundation/errors';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import { isEqual } from '../equality';
import type { Peep, Photo } from '../records';
import {
  instagramConnectConf,
  instagramDisconnectConf,
  postProfileEditConf,
  type ProfileEdit,
  type ProfilePhoto,
  type SocialPhoto,
} from '../requestConfs';
import { slice } from '../slice';

/**
 * These fields exist twice in the state: at the top level as edited, and under saved as the
 * profile has them. Comparison runs over the keys of saved, so both copies need the same set of
 * fields.
 */
type Facts = Required<Pick<ProfileEdit, 'gender' | 'birthdayMs' | 'showsAge' | 'showsLocation' | 'photos'>>;

export interface ProfileEditingState extends Facts {
  /** What the profile itself says. */
  saved: Facts;
  /** What was sent has not arrived yet. */
  isUnsaved: boolean;
  /**
   * An empty or missing username is stored as null by startProfileEdit and followInstagram.
   */
  instagramUsername: string | null;
  numPostingPhotos: number;
  /**
   * Follows from numPostingPhotos; countUploads sets both together, and setting one alone would
   * let them drift apart.
   */
  isPostingPhoto: boolean;
  /** Photos that did not arrive, until the user has seen it. */
  failedPhotoUrls: string[];
  isPostingProfile: boolean;
}

/**
 * After an edit that is still unsaved, the draft's changes are carried over to the given peep.
 * Otherwise the draft first goes back to saved, so nothing abandoned earlier shows up again. The
 * changes passed here are applied last and win over both.
 */
export const startProfileEdit = createAction<{
  peep?: Peep;
  /** What the user had changed when the app ended. */
  changes?: Partial<Facts>;
}>('START_PROFILE_EDIT');
/** The profile has changed while it is being edited. */
export const followProfile = createAction<{ peep: Peep }>('FOLLOW_PROFILE');
/** The photo account was linked or ended elsewhere, as on another page of the browser. */
export const followInstagram = createAction<{ username?: string | null }>('FOLLOW_INSTAGRAM');
export const changeGender = createAction<string>('CHANGE_GENDER');
export const changeBirthdayMs = createAction<number>('CHANGE_BIRTHDAY_MS');
export const changeShowsAge = createAction<boolean>('CHANGE_SHOWS_AGE');
export const changeShowsLocation = createAction<boolean>('CHANGE_SHOWS_LOCATION');
/**
 * The index counts in the edited photos, not in saved, and must fit the list as it stands when the
 * action arrives.
 */
export const deletePhoto = createAction<{ index: number }>('DELETE_PHOTO');
export const setPhotos = createAction<{ photos: ProfilePhoto[] }>('SET_PHOTOS');
export const addFbPhoto = createAction<{ url: string; width: number; height: number }>('ADD_FB_PHOTO');

export const postPhotoRequest = createAction<{ imageUrl: string }>('POST_PHOTO_REQUEST');
/**
 * Takes one photo or several, as concat appends either. They join the draft only, so they count as
 * a change until the profile itself has them.
 */
export const postPhotoSuccess = createAction<{ responseData: Photo | Photo[] }>('POST_PHOTO_SUCCESS');
/**
 * The imageUrl is listed among the failed ones until a new postPhotoRequest with the same url
 * takes it out, so a retry clears just its own failure.
 */
export const postPhotoFailure = createAction<{ error: unknown; imageUrl: string }>('POST_PHOTO_FAILURE');
export const photoFailuresSeen = createAction('PHOTO_FAILURES_SEEN');

/**
 * Sets isUnsaved, which remains after a failure such as a lost connection. A 400 or 403 clears it,
 * and the next startProfileEdit then drops the draft.
 */
export const postProfileEditRequest = postProfileEditConf.requestAction;

/**
 * Serves as both the draft and saved at first, so a fresh state has no changes.
 */
const NO_FACTS: Facts = {
  gender: null,
  birthdayMs: null,
  showsAge: true,
  showsLocation: true,
  photos: EMPTY_ARRAY,
};

/**
 * Brings a record into the form that the draft uses, so that the two can be compared: an empty
 * gender becomes null, a missing switch false, and a birthday of '1970-01-02' becomes 86400000.
 */
const factsOf = (peep?: Peep): Facts => ({
  gender: peep?.gender || null,
  birthdayMs: peep?.birthday ? Date.parse(peep.birthday) : null,
  showsAge: !!peep?.shows_age,
  showsLocation: !!peep?.shows_location,
  photos: peep?.photos ?? EMPTY_ARRAY,
});

/** What the user has changed. */
export const changedFacts = (state: ProfileEditingState): Partial<Facts> =>
  Object.fromEntries(
    Object.entries(state.saved).flatMap(([name, value]) => {
      // Only the fields of saved are looked at, so upload counters and flags don't pass for
      // changes. If saved has showsAge true and the draft has false, the result is { showsAge:
      // false }.
      const edited = state[name as keyof Facts];
      return isEqual(edited, value) ? [] : [[name, edited]];
    }),
  );

/**
 * The order matters: changedFacts still compares with the old saved, and its result must come
 * after the new facts to win over them. If the user has turned showsAge off and the profile gets a
 * new gender, the draft takes the gender and keeps showsAge false. A field changed on both sides
 * keeps the user's value.
 */
const follow = (state: ProfileEditingState, saved: Facts): ProfileEditingState => ({
  ...state,
  ...saved,
  ...changedFacts(state),
  saved,
});

/**
 * Cuts the largest square from the middle, with scales as fractions of each side and origins in
 * the units of width and height. For 1200 by 800 the side is 800, scale_x about 0.67, scale_y 1,
 * origin_x 200 and origin_y 0. Both sides must be above zero, as each serves as a divisor.
 */
function squareCrop({ url, width, height }: { url: string; width: number; height: number }): SocialPhoto {
  const side = Math.min(width, height);
  return {
    url,
    scale_x: Math.min(1, height / width),
    scale_y: Math.min(1, width / height),
    origin_x: (width - side) / 2,
    origin_y: (height - side) / 2,
  };
}

function countUploads(state: ProfileEditingState, change: 1 | -1): ProfileEditingState {
  // Stops at zero, so an answer without a counted request can't push the number below it and make
  // the next upload look finished. With two under way, one answer leaves 1 and isPostingPhoto
  // stays true.
  const numPostingPhotos = Math.max(0, state.numPostingPhotos + change);
  return { ...state, numPostingPhotos, isPostingPhoto: numPostingPhotos > 0 };
}

export const profileEditing = slice<ProfileEditingState>(
  {
    ...NO_FACTS,
    saved: NO_FACTS,
    isUnsaved: false,
    instagramUsername: null,
    numPostingPhotos: 0,
    isPostingPhoto: false,
    failedPhotoUrls: EMPTY_ARRAY,
    isPostingProfile: false,
  },
  (on, during) => [
    on(startProfileEdit, (state, { peep, changes }) => ({
      ...follow(state.isUnsaved ? state : { ...state, ...state.saved }, factsOf(peep)),
      ...changes,
      instagramUsername: peep?.instagram_username || null,
    })),
    on(followProfile, (state, { peep }) => follow(state, factsOf(peep))),
    on(followInstagram, (state, { username }) => ({ ...state, instagramUsername: username || null })),
    on(changeGender, (state, gender) => ({ ...state, gender })),
    on(changeBirthdayMs, (state, birthdayMs) => ({ ...state, birthdayMs })),
    on(changeShowsAge, (state, showsAge) => ({ ...state, showsAge })),
    on(changeShowsLocation, (state, showsLocation) => ({ ...state, showsLocation })),
    on(deletePhoto, ['index'], (state, { index }) => ({
      ...state,
      photos: state.photos.filter((_, position) => position !== index),
    })),
    on(setPhotos, ['photos'], (state, { photos }) => ({ ...state, photos })),
    on(addFbPhoto, ['url', 'width', 'height'], (state, photo) => ({
      ...state,
      photos: [...state.photos, squareCrop(photo)],
    })),
    on(postPhotoRequest, ['imageUrl'], (state, { imageUrl }) => ({
      ...countUploads(state, 1),
      failedPhotoUrls: state.failedPhotoUrls.filter(url => url !== imageUrl),
    })),
    on(postPhotoSuccess, ['responseData'], (state, { responseData }) => ({
      ...countUploads(state, -1),
      photos: state.photos.concat(responseData),
    })),
    on(postPhotoFailure, (state, { imageUrl }) => ({
      ...countUploads(state, -1),
      failedPhotoUrls: [...state.failedPhotoUrls, imageUrl],
    })),
    on(photoFailuresSeen, { failedPhotoUrls: EMPTY_ARRAY }),
    during(postProfileEditConf, 'isPostingProfile'),
    on(postProfileEditConf.requestAction, { isUnsaved: true }),
    on(postProfileEditConf.successAction, { isUnsaved: false }),
    // What was refused would be refused again: it goes when the user leaves.
    on(postProfileEditConf.failureAction, (state, error) => ({
      ...state,
      isUnsaved: !hasStatus(error, 400) && !hasStatus(error, 403),
    })),
    on(instagramConnectConf.successAction, ['instagramUsername'], (state, { instagramUsername }) => ({
      ...state,
      instagramUsername,
    })),
    on(instagramDisconnectConf.successAction, { instagramUsername: null }),
  ],
);
