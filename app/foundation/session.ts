/*
 * Holds the login states, event names and storage keys that the app shares, with types derived
 * from the values.
 */
import { keyed } from './frozen';

export const AUTH_STATES = keyed('LOGGED_OUT', 'LOGGED_IN', 'LOGGED_IN_LAN');
export type AuthState = keyof typeof AUTH_STATES;
export const OKOVENT_NAMES = ['app_start', 'app_end'] as const;
export type OkoventName = (typeof OKOVENT_NAMES)[number];
/**
 * Stored values are found by this text, so changing it would leave earlier ones unread.
 */
export const HAS_CONSENTED_TO_TERMS_PERSISTENCE_KEY = 'HAS_CONSENTED_TO_TERMS';
/** @public */
export const SHARED_PREFS_KEYS = keyed('appleSignInFirstName', 'appleSignInLastName');
/** @public */
export const shouldPersistNavState = false;
/** @public */
export const NAVIGATION_PERSISTENCE_KEY = 'NAVIGATION_STATE';
