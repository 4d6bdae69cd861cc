/*
 * Gathers the addresses, versions and keys that the app uses towards the outside, taken from the
 * config where it has them. A fallback applies only when a value is null or undefined; an empty
 * one from the config is kept.
 */
import { config } from '../platform/config';

export const REFERRER_ZEPHORA_APP = 'zephora_app';
const WEB_SITE = config.ZEPHORA_WEB_URL ?? '';
export const ZEPHORA_API_VERSION = 'v4_7';
export const FACEBOOK_API_VERSION = 'v8.0';
export const FB_PERMISSIONS = ['public_profile', 'email', 'user_photos', 'user_birthday', 'user_gender'];
export const INSTAGRAM_CLIENT_ID = config.VX_INSTAGRAM_CLIENT_ID ?? '';
/** Followed by somebody's name there. */
export const INSTAGRAM_PROFILE_URL = config.VX_INSTAGRAM_PROFILE_URL ?? 'https://www.instagram.com/';
/** Followed by an artist's name there. */
export const FACEBOOK_PAGE_URL = 'https://www.facebook.com/';
export const SOUNDCLOUD_URL = 'https://soundcloud.com/';
export const LOGGLY_KEY = config.VX_LOG_COLLECTOR_KEY ?? '';
export const BRANCH_HOSTNAME = config.VXBranchAppDomain ?? 'zephora.app.link';
/**
 * Only the first dot is replaced, so `zephora.app.link` becomes `zephora.test-app.link`.
 */
export const BRANCH_TST_HOSTNAME = BRANCH_HOSTNAME.replace('.', '.test-');
/**
 * Built from the two names above, so another host in the config changes both entries.
 */
export const INTERCEPTED_DOMAINS: readonly string[] = [BRANCH_HOSTNAME, BRANCH_TST_HOSTNAME];
export const PRIVACY_POLICY_URL = `${WEB_SITE}/privacy`;
export const TERMS_OF_USE_URL = `${WEB_SITE}/terms_of_use`;
export const FAQ_URL = `${WEB_SITE}/faq`;
/**
 * A shop of its own goes before the page on the web site.
 */
export const MERCH_URL = config.VX_MERCH_URL ?? `${WEB_SITE}/merch`;
export const DEFAULT_LINK_IMAGE = `${config.VX_CONTENT_URL ?? WEB_SITE}/TemporaryPhotos/zephoraDefaultLinkImage.jpg`;
export const SUPPORT_EMAIL = config.VX_SUPPORT_EMAIL ?? 'support@zephora.example';
