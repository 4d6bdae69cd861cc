/*
 * Builds the server, then listens at HOST and PORT or their defaults. A failure in either step
 * prints one line and ends the process with code 1.
 */
import { buildServer } from './app';

const host = process.env.HOST ?? '127.0.0.1';
const port = Number(process.env.PORT ?? 4300);

async function start() {
  const app = await buildServer();
  console.log(`Zephora is at ${await app.listen({ host, port })}`);
}

start().catch((error: Error & { code?: string }) => {
  console.error(
    error.code === 'EADDRINUSE'
      ? `Port ${port} is in use: end the program that has it, or choose another one with PORT=${port + 1}.`
      : `The server could not start: ${error.message}`,
  );
  process.exit(1);
});
