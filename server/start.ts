/*
 * Builds the server, lets it listen, and prints where it is and whom one can sign in as. Host and
 * port are read from the environment once, when the module loads. An error on the way ends the
 * process with a message.
 */
import type { FastifyPluginAsync } from 'fastify';
import { networkInterfaces } from 'node:os';

import { buildServer } from './app';
import { introductions } from './seeds/texts/people';
import { keepWorlds } from './world/worlds';

const host = process.env.HOST ?? '127.0.0.1';
const port = Number(process.env.PORT ?? 4300);

/** Where phones find it: to them 127.0.0.1 is the phone itself. */
const findAddressesForPhones = () =>
  Object.values(networkInterfaces())
    .flatMap(addresses => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => `http://${address}:${port}`);

async function listen(page?: FastifyPluginAsync) {
  const app = await buildServer(page);
  const address = await app.listen({ host, port });
  // Comes after listening has worked: if the port is taken, the line above throws and this is
  // never reached.
  keepWorlds();
  const people = Object.entries(introductions).map(([handle, text]) => `  ${handle.padEnd(8)}${text}`);
  const addresses = [address, ...(host === '0.0.0.0' ? findAddressesForPhones() : [])].join(' and ');
  console.log(
    `\nZephora is at ${addresses}\n\nSign in with any provider as one of these, or as somebody new:`,
  );
  console.log(`${people.join('\n')}\n`);
}

/** `page` stands in for the built app. */
export const start = (page?: FastifyPluginAsync) =>
  listen(page).catch((error: Error & { code?: string }) => {
    console.error(
      error.code === 'EADDRINUSE'
        ? `Port ${port} is in use: end the program that has it, or choose another one with PORT=${port + 1}.`
        : `The server could not start: ${error.message}`,
    );
    // The code 1 tells the shell or script that started it of the failure.
    process.exit(1);
  });
