import { INSTAGRAM_CLIENT_ID } from '../foundation/addresses';
import { log, rlog } from '../foundation/log';
import { openOutside } from '../foundation/outsideLinks';
import { buildUrl } from '../foundation/urls';
import { config } from '../platform/config';
import { otherPages } from '../platform/otherPages';
import type { Requester } from '../state/selectors/core';
import { getAuthHeader, zephoraJsonPost } from './client';
import { urlFromPath } from './urlFromPath';

const AUTHORIZE = `${config.VX_INSTAGRAM_URL ?? 'https://api.instagram.com'}/oauth/authorize`;

async function askForAddress(user: Requester) {
  if (!(await getAuthHeader(user))) {
    rlog.error('Error opening instagram connect because no auth information found.');
    return undefined;
  }
  // The server knows the returning user by this value. A credential has no place in another site's address.
  const { state } = await zephoraJsonPost<{ state: string }>(
    `/peeps/${user.vxPk}/instagram_connect`,
    {},
    user,
  );
  const query = {
    client_id: INSTAGRAM_CLIENT_ID,
    redirect_uri: urlFromPath('/peeps/instagram_auth'),
    response_type: 'code',
    scope: 'user_media,user_profile',
  };
  log(`openInstagramConnect with url:\n${buildUrl(AUTHORIZE, query)}`);
  return buildUrl(AUTHORIZE, { ...query, state });
}

/**
 * Opens the page on which the user lets the app server read their photos, unless they have gone on before it is
 * ready. The answer comes back as a link.
 */
export async function openInstagramConnect(user: Requester, isInFront: () => boolean) {
  const page = otherPages.openAhead();
  let hasOpened = false;
  try {
    const url = await askForAddress(user);
    if (!url || !isInFront()) return;
    hasOpened = await openOutside(url, page);
    if (!hasOpened) rlog.error('An error occurred');
  } finally {
    if (!hasOpened) page?.close();
  }
}
