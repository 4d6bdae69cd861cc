import type { FastifyInstance } from 'fastify';

import { checkNode, loadSettings } from './checkMachine';

checkNode();
loadSettings();

// Loaded after the checks, which an old Node would not live to see otherwise.
async function develop() {
  const { createServer } = await import('vite');
  const { start } = await import('../server/start');
  const { withOwnServices } = await import('../server/http/page');

  /** Whatever the local server doesn't know is the app's: its page, its files as they are now, its live reload. */
  await start(async (app: FastifyInstance) => {
    const vite = await createServer({
      server: { middlewareMode: true, hmr: { server: app.server } },
      plugins: [{ name: 'own-services', transformIndexHtml: withOwnServices }],
    });
    app.setNotFoundHandler((request, reply) => {
      reply.hijack();
      if (!request.headers.upgrade) vite.middlewares(request.raw, reply.raw);
    });
    app.addHook('onClose', () => vite.close());
  });
}

void develop();
