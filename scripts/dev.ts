import { spawn } from 'node:child_process';

import { checkNode, loadSettings } from './checkMachine';

checkNode();
loadSettings();

const commands = [
  ['tsx', 'watch', '--clear-screen=false', 'server/index.ts'],
  ['expo', 'start', '--web', '--offline'],
];
const children = commands.map(command => spawn('npx', command, { stdio: 'inherit' }));
const end = () => children.forEach(child => child.kill());
for (const child of children) child.on('exit', end);
process.on('SIGINT', end);
