/*
 * Turns a small table of texts into complete HTML pages and serves each under its key, so the
 * entry `faq` answers at /faq below the prefix the app is registered with. The pages are put
 * together once, at registration; a request just sends the finished string.
 */
import type { FastifyInstance } from 'fastify';

/** The pages of the web site that the app links to, as far as a developer's machine needs them. */
const leaflets: Record<string, [title: string, ...paragraphs: string[]]> = {
  privacy: [
    'Privacy',
    'This is the sample server on your own machine. What you write stays in its folder, server/data, and goes nowhere else.',
    'The real service publishes its policy here.',
  ],
  terms_of_use: [
    'Terms of Use',
    'Be kind to the sample people. They were made up in an afternoon and are doing their best.',
    'The real service publishes its terms here.',
  ],
  faq: [
    'Questions & Answers',
    'Who are all these people? Nobody. Any likeness is luck.',
    'How do I start over? Stop the server, delete server/data/worlds and start it again.',
  ],
  merch: ['Merch', 'Lanterns, mostly. The shop opens with the real service.'],
};

const style =
  'body{font:17px/1.6 system-ui,sans-serif;max-width:34em;margin:3em auto;padding:0 1.5em;color:#1f2430}h1{font-size:1.6em}';

/**
 * Texts go into the markup unescaped, so a `<` in the table is read as HTML. An entry's first
 * string becomes both window title and heading.
 */
export async function leafletRoutes(app: FastifyInstance) {
  for (const [path, [title, ...paragraphs]] of Object.entries(leaflets)) {
    const text = paragraphs.map(paragraph => `<p>${paragraph}</p>`).join('');
    const head = `<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>`;
    const page = `<!doctype html><html lang="en">${head}<style>${style}</style><h1>${title}</h1>${text}`;
    app.get(`/${path}`, (_, reply) => reply.type('text/html; charset=utf-8').send(page));
  }
}
