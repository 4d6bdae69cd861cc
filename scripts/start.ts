import { checkNode } from './checkMachine';

checkNode();

// Loaded after the check, which an old Node would not live to see otherwise.
async function start() {
  const { buildWeb } = await import('./buildWeb');
  buildWeb();
  await import('../server/index');
}

void start();
