import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';

const env = { EXPO_PUBLIC_ZEPHORA_API_URL: 'http://zephora.test', ...process.env };

for (const file of readdirSync('bench').filter(name => name.endsWith('.bench.ts'))) {
  console.log(`\n${file}`);
  // The settings in bench/ hand the app's modules the browser's side of React Native.
  const args = ['tsx', '--tsconfig', 'bench/tsconfig.json', `bench/${file}`];
  if (spawnSync('npx', args, { stdio: 'inherit', env }).status !== 0) process.exitCode = 1;
}
