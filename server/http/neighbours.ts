import type { FastifyInstance } from 'fastify';

const THIS_MACHINE = /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/** Pages from other ports of this machine may call, as the development build does; nobody else's may. */
export function allowNeighbours(app: FastifyInstance) {
  app.addHook('onRequest', async (request, reply) => {
    const { origin } = request.headers;
    if (!origin || !THIS_MACHINE.test(origin)) return;
    reply.headers({
      'access-control-allow-origin': origin,
      'access-control-allow-credentials': 'true',
      vary: 'Origin',
    });
    if (request.method !== 'OPTIONS') return;
    await reply
      .headers({
        'access-control-allow-methods': 'GET, POST, PATCH, DELETE',
        'access-control-allow-headers': 'Accept, Authentication, Authorization, Content-Type',
        'access-control-max-age': '86400',
      })
      .status(204)
      .send();
  });
}
