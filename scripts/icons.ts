// Writes the shapes of the icons named in assets/icons.txt, so that the app carries these and no icon font.
import * as shapes from '@mdi/js';
import { readFileSync, writeFileSync } from 'node:fs';

import { stop } from './checkMachine';

const LIST = 'assets/icons.txt';
const TARGET = 'app/Components/media/iconPaths.ts';

const exportName = (name: string) =>
  `mdi${name.replace(/(^|-)(\w)/g, (_, _dash, letter: string) => letter.toUpperCase())}`;

const names = [...new Set(readFileSync(LIST, 'utf8').split('\n').filter(Boolean))].toSorted();
const entries = names.map(name => {
  const path = (shapes as Record<string, string>)[exportName(name)];
  return path ? `  '${name}': '${path}',` : stop(`There is no icon named "${name}" (${LIST}).`);
});

writeFileSync(LIST, `${names.join('\n')}\n`);
writeFileSync(
  TARGET,
  `// Made by "npm run icons" from ${LIST}; change that list, not this file.\n\nexport const iconPaths = {\n${entries.join('\n')}\n};\n`,
);
console.log(`${names.length} icons`);
