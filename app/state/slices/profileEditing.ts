import { EMPTY_ARRAY } from '../../foundation/frozen';
import { createAction } from '../../foundation/requestConf';
import { createReducer, requiring } from '../createReducer';
import type { Peep, Photo } from '../records';
import { instagramConnectConf, instagramDisconnectConf, postProfileEditConf } from '../requestConfs';

/** A photo from a social network's album with its square crop, not yet on our server. */
export interface SocialPhoto {
  url: string;
  scale_x: number;
  scale_y: number;
  origin_x: number;
  origin_y: number;
}
export type ProfilePhoto = Photo | SocialPhoto;

export interface ProfileEditingState {
  gender: string | null;
  birthdayMs: number | null;
  showsAge: boolean;
  showsLocation: boolean;
  photos: ProfilePhoto[];
  instagramUsername: string | null;
  isPostingPhoto: boolean;
  isPostingProfile: boolean;
}

export const START_PROFILE_EDIT = 'START_PROFILE_EDIT';
export const startProfileEdit = createAction<{ peep?: Peep }>(START_PROFILE_EDIT);
export const CHANGE_GENDER = 'CHANGE_GENDER';
export const changeGender = createAction<string>(CHANGE_GENDER);
export const CHANGE_BIRTHDAY_MS = 'CHANGE_BIRTHDAY_MS';
export const changeBirthdayMs = createAction<number>(CHANGE_BIRTHDAY_MS);
export const CHANGE_SHOWS_AGE = 'CHANGE_SHOWS_AGE';
export const changeShowsAge = createAction<boolean>(CHANGE_SHOWS_AGE);
export const CHANGE_SHOWS_LOCATION = 'CHANGE_SHOWS_LOCATION';
export const changeShowsLocation = createAction<boolean>(CHANGE_SHOWS_LOCATION);
export const DELETE_PHOTO = 'DELETE_PHOTO';
export const deletePhoto = createAction<{ index: number }>(DELETE_PHOTO);
export const SET_PHOTOS = 'SET_PHOTOS';
export const setPhotos = createAction<{ photos: ProfilePhoto[] }>(SET_PHOTOS);
export const ADD_FB_PHOTO = 'ADD_FB_PHOTO';
export const addFbPhoto = createAction<{ url: string; width: number; height: number }>(ADD_FB_PHOTO);

export const POST_PHOTO_REQUEST = 'POST_PHOTO_REQUEST';
export const POST_PHOTO_SUCCESS = 'POST_PHOTO_SUCCESS';
export const POST_PHOTO_FAILURE = 'POST_PHOTO_FAILURE';
export const postPhotoRequest = createAction<{ imageUrl: string }>(POST_PHOTO_REQUEST);
export const postPhotoSuccess = createAction<{ responseData: Photo | Photo[] }>(POST_PHOTO_SUCCESS);
export const postPhotoFailure = createAction<unknown>(POST_PHOTO_FAILURE);

export interface ProfileEdit {
  firstName?: string;
  lastName?: string;
  handle?: string;
  tagline?: string;
  gender?: string | null;
  birthdayMs?: number | null;
  photos?: ProfilePhoto[];
  showsAge?: boolean;
  showsLocation?: boolean;
  /** Ends profile creation. */
  activate?: boolean;
  [field: string]: unknown;
}
export const postProfileEditRequest = postProfileEditConf.requestAction;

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

const set = (change: Partial<ProfileEditingState>) => (state: ProfileEditingState) => ({
  ...state,
  ...change,
});
const take =
  (field: keyof ProfileEditingState) =>
  (state: ProfileEditingState, _: unknown, { payload }: { payload: unknown }): ProfileEditingState => ({
    ...state,
    [field]: payload,
  });

export const profileEditing = createReducer<ProfileEditingState>(
  {
    gender: null,
    birthdayMs: null,
    showsAge: true,
    showsLocation: true,
    photos: EMPTY_ARRAY,
    instagramUsername: null,
    isPostingPhoto: false,
    isPostingProfile: false,
  },
  {
    [START_PROFILE_EDIT]: (state, { peep }: { peep?: Peep }) => ({
      ...state,
      gender: peep?.gender || null,
      showsAge: !!peep?.shows_age,
      showsLocation: !!peep?.shows_location,
      photos: peep?.photos ?? EMPTY_ARRAY,
      birthdayMs: peep?.birthday ? Date.parse(peep.birthday) : null,
      instagramUsername: peep?.instagram_username || null,
    }),
    [CHANGE_GENDER]: take('gender'),
    [CHANGE_BIRTHDAY_MS]: take('birthdayMs'),
    [CHANGE_SHOWS_AGE]: take('showsAge'),
    [CHANGE_SHOWS_LOCATION]: take('showsLocation'),
    [DELETE_PHOTO]: requiring(['index'], (state, { index }) => ({
      ...state,
      photos: state.photos.filter((_, position) => position !== index),
    })),
    [SET_PHOTOS]: requiring(['photos'], (state, { photos }) => ({ ...state, photos })),
    [ADD_FB_PHOTO]: requiring(['url', 'width', 'height'], (state, photo) => ({
      ...state,
      photos: [...state.photos, squareCrop(photo)],
    })),
    [POST_PHOTO_REQUEST]: requiring(['imageUrl'], set({ isPostingPhoto: true })),
    [POST_PHOTO_SUCCESS]: requiring(['responseData'], (state, { responseData }) => ({
      ...state,
      isPostingPhoto: false,
      photos: state.photos.concat(responseData),
    })),
    [POST_PHOTO_FAILURE]: set({ isPostingPhoto: false }),
    [postProfileEditConf.requestActionType]: set({ isPostingProfile: true }),
    [postProfileEditConf.successActionType]: set({ isPostingProfile: false }),
    [postProfileEditConf.failureActionType]: set({ isPostingProfile: false }),
    [instagramConnectConf.successActionType]: requiring(
      ['instagramUsername'],
      (state, { instagramUsername }) => ({
        ...state,
        instagramUsername,
      }),
    ),
    [instagramDisconnectConf.successActionType]: set({ instagramUsername: null }),
  },
);
