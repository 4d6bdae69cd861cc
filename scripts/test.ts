import { spawnSync } from 'node:child_process';

import { buildWeb } from './buildWeb';
import { checkNode, needChromium } from './checkMachine';

checkNode();

function run(command: string, args: string[], env: Record<string, string> = {}) {
  const { status } = spawnSync('npx', [command, ...args], {
    stdio: 'inherit',
    env: { ...process.env, ...env },
  });
  if (status !== 0) process.exit(status ?? 1);
}

const only = process.argv.slice(2);
run('vitest', ['run', ...only]);
if (only.length === 0) {
  const chromium = needChromium();
  buildWeb();
  run('playwright', ['test'], { CHROMIUM: chromium });
}
