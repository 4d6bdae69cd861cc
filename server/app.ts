/*
 * Builds the Fastify server and returns it without listening. Logging and fault handling go on the
 * root instance first, then upload parsing and websocket support, then the routes. Registrations
 * are awaited one after another, so a plugin finds what the earlier ones set up. A prefix given
 * here goes before the plugin's own paths; plugins without one spell out their full paths.
 */
import multipart from '@fastify/multipart';
import websocket from '@fastify/websocket';
import fastify, { type FastifyPluginAsync } from 'fastify';

import { sufferFaults } from './control/faults';
import { keepLog } from './control/log';
import { controlRoutes } from './control/routes';
import { endpoints } from './endpoints';
import { apiRoutes } from './http/api';
import { leafletRoutes } from './http/leaflets';
import { builtApp, mediaRoutes } from './http/page';
import { identityRoutes } from './identity/routes';
import { mapRoutes } from './map/routes';
import { pushSocket } from './notices/socket';
import { roomSocket } from './spaces/socket';
import { liveStreams } from './spaces/stream';
import { videoSocket } from './spaces/videoSocket';
import { photoAccounts } from './twins/photoAccounts';
import { placeServices } from './twins/places';
import { smallServices } from './twins/services';

const LARGEST_FILE_BYTES = 200_000_000;
const LARGEST_BODY_BYTES = 20_000_000;

/** `page` answers whatever the server itself doesn't know: the app's page and its scripts. */
export async function buildServer(page: FastifyPluginAsync = builtApp) {
  const app = fastify({
    logger: { level: process.env.SERVER_LOG_LEVEL ?? 'warn' },
    bodyLimit: LARGEST_BODY_BYTES,
    routerOptions: { ignoreTrailingSlash: true },
  });
  // Hooks on the root instance hold for routes registered after them, so these two calls stand
  // before the plugins.
  keepLog(app);
  sufferFaults(app);
  await app.register(multipart, { limits: { fileSize: LARGEST_FILE_BYTES } });
  // Has to come before the socket routes: the plugin hooks into routes as they are registered, and
  // earlier ones would be handled as plain HTTP.
  await app.register(websocket);
  await app.register(apiRoutes(endpoints), { prefix: '/api/v4_7' });
  await app.register(identityRoutes, { prefix: '/identity' });
  await app.register(controlRoutes, { prefix: '/control' });
  await app.register(pushSocket);
  await app.register(roomSocket);
  await app.register(videoSocket);
  await app.register(placeServices);
  await app.register(photoAccounts);
  await app.register(smallServices);
  await app.register(mapRoutes);
  await app.register(leafletRoutes);
  await app.register(liveStreams);
  await app.register(mediaRoutes, { prefix: '/media' });
  await app.register(page);
  return app;
}
