/*
 * Gives tests their hold on a world: what it logged, which faults it suffers, its clock and
 * config, its sockets, pushes and live rooms. Each handler finds the world through worldOf, so a
 * call touches only the world that its own request belongs to. Faults and log entries are merely
 * stored or read here; the hooks of sufferFaults and keepLog use and fill them while the app's
 * requests run, and both pass over URLs that begin with /control. The last route goes further and
 * sends a whole request through the app in somebody's name.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';

import type { PushMessage } from '../../app/platform/push/types';
import { changeConfig } from '../appConfig';
import { Input } from '../http/input';
import { found } from '../http/refusal';
import { makeToken } from '../identity/tokens';
import { deliverPush } from '../notices/push';
import { announce, endSpace, tellLine } from '../spaces/visitors';
import type { Row } from '../world/rows';
import type { World } from '../world/world';
import { worldOf } from '../world/worlds';
import { faultsOf, setFaults } from './faults';
import { logOf } from './log';
import { cutSockets } from './sockets';

// What tests, and curious people, can do to a world. The server's README lists it with examples.

const bodyOf = (request: FastifyRequest) => Input.from(request.body);

const personNamed = (world: World, handle: string) =>
  found(world.find('peeps', { handle }), `Nobody is called ${handle}.`);

export async function controlRoutes(app: FastifyInstance) {
  app.get('/log', async request => logOf(worldOf(request)));
  app.delete('/log', async request => {
    // logOf hands out the stored array itself, so cutting its length to 0 empties the log that
    // later requests are pushed into.
    logOf(worldOf(request)).length = 0;
    return {};
  });

  app.post('/faults', async request => {
    const [world, body] = [worldOf(request), bodyOf(request)];
    // With only a path, the fault hits one request and does nothing to it. A delay without status
    // or broken just holds the request up; it then goes on to its usual answer.
    const fault = {
      path: body.needText('path'),
      method: body.text('method'),
      delayMs: body.number('delay_ms') ?? 0,
      status: body.number('status'),
      detail: body.text('detail'),
      broken: body.oneOf('broken', ['text', 'dropped']),
      times: body.number('times') ?? 1,
    };
    // New faults go to the end, and the hook takes the first match that has times left. Two faults
    // for one path with times 2 and 1 therefore hit requests one and two, then request three. The
    // earlier fault objects are carried over, so what they have used up stays used up.
    setFaults(world, [...faultsOf(world), fault]);
    return fault;
  });
  app.delete('/faults', async request => {
    setFaults(worldOf(request), []);
    return {};
  });

  app.post('/clock', async request => {
    const world = worldOf(request);
    // The value replaces the old one and is not added to it: 5000 followed by 2000 leaves 2000,
    // and a call without ahead_ms puts it back to 0.
    world.aheadMs = bodyOf(request).number('ahead_ms') ?? 0;
    return { now: world.nowIso() };
  });

  app.post('/config', async request => {
    changeConfig(worldOf(request), (request.body ?? {}) as Record<string, unknown>);
    return {};
  });

  app.delete('/sockets', async request => {
    cutSockets(worldOf(request));
    return {};
  });

  app.post('/push', async request => {
    const [world, body] = [worldOf(request), bodyOf(request)];
    const kind = body.flag('opened') ? 'opened' : 'message';
    deliverPush(
      world,
      personNamed(world, body.needText('person')).pk,
      body.raw('message') as PushMessage,
      kind,
    );
    return {};
  });

  /** What happens in a live room without anybody's doing. */
  app.post('/space', async request => {
    const [world, body] = [worldOf(request), bodyOf(request)];
    const space = body.needPk('space').toCompare;
    // The steps run in this order so that one call can do several: changes are in place before the
    // line and the prompt go out, and the end comes after all of them.
    if (body.has('changes')) world.update('spaces', space, body.raw('changes') as Partial<Row<'spaces'>>);
    if (body.has('line')) tellLine(world, space, body.needText('line'));
    if (body.has('prompt')) announce(world, space, 'space.prompt_action', body.raw('prompt') as object);
    if (body.flag('end')) endSpace(world, space);
    return {};
  });

  /** Somebody else uses the app: any request, in their name. */
  app.post('/act', async (request, reply) => {
    const [world, body] = [worldOf(request), bodyOf(request)];
    const peep = personNamed(world, body.needText('person')).pk;
    // The token is made for an account and not for a peep, so the person needs both rows.
    const account = found(world.find('accounts', { peep }));
    const payload = body.raw('body');
    // The path is put behind the API prefix, and the first {me} becomes the person's pk:
    // "/peeps/{me}/home_feed" for pk 7 asks for /api/v4_7/peeps/7/home_feed. As that does not
    // begin with /control, the log and the faults do not pass over it.
    const answer = await app.inject({
      method: body.oneOf('method', ['GET', 'POST', 'PATCH', 'DELETE']) ?? 'POST',
      url: `/api/v4_7${body.needText('path').replace('{me}', String(peep))}`,
      headers: {
        cookie: request.headers.cookie ?? '',
        host: request.headers.host,
        authentication: `FIREBASE_ID_TOKEN token=${makeToken(world, account.pk, 'ID')}`,
      },
      ...(payload ? { payload: payload as object } : {}),
    });
    // The status goes through unchanged, so a refusal arrives as a refusal. The body is a string
    // by now, which Fastify would label as plain text if no type were set.
    return reply.status(answer.statusCode).type('application/json').send(answer.body);
  });
}
