import { checkNode } from './checkMachine';

checkNode();
const { buildWeb } = await import('./buildWeb');
buildWeb();
await import('../server/index');
