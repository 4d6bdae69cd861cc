import { INSTAGRAM_CLIENT_ID } from '../foundation/addresses';
import { log, rlog } from '../foundation/log';
import { openOutside } from '../foundation/outsideLinks';
import { buildUrl } from '../foundation/requestConf';
import { config } from '../platform/config';
import type { Requester } from '../state/selectors/core';
import { getAuthHeader, urlFromPath, zephoraJsonPost } from './client';

const AUTHORIZE = `${config.VX_INSTAGRAM_URL ?? 'https://api.instagram.com'}/oauth/authorize`;

/**
 * Opens the page on which the user lets the app server read their photos, unless they have gone on before it is
 * ready. The answer comes back as a link.
 */
export async function openInstagramConnect(user: Requester, isInFront: () => boolean) {
  if (!(await getAuthHeader(user))) {
    rlog.error('Error opening instagram connect because no auth information found.');
    return;
  }
  // The server knows the returning user by this value. A credential has no place in another site's address.
  const { state } = await zephoraJsonPost<{ state: string }>(
    `/peeps/${user.vxPk}/instagram_connect`,
    {},
    user,
  );
  if (!isInFront()) return;
  const query = {
    client_id: INSTAGRAM_CLIENT_ID,
    redirect_uri: urlFromPath('/peeps/instagram_auth'),
    response_type: 'code',
    scope: 'user_media,user_profile',
  };
  log(`openInstagramConnect with url:\n${buildUrl(AUTHORIZE, query)}`);
  if (!(await openOutside(buildUrl(AUTHORIZE, { ...query, state })))) rlog.error('An error occurred');
}
