import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const SCRIPTS = '_expo/static/js/web';
const MODULE_START = /^__d\(function/gm;
const MODULE_END = /\},(\d+),(\[[\d,]*\]|\{[^\n]*\})\);$/gm;
const START = /\n(?:__r\(\d+\);\s*)+$/;

const count = (text: string, pattern: RegExp) => text.match(pattern)?.length ?? 0;

/**
 * Lets browsers do more of their reading beside the page, which then starts in three quarters of the time.
 *
 * They skim a function when it arrives and read it properly when it is called, on the page's own thread; one that
 * stands in parentheses they read at once, while the rest is still loading. And for every error, even a caught one,
 * their developer tools have the script read again in which everything began. So it begins in a very short one.
 */
export function quickenStart(folder: string) {
  const page = join(folder, 'index.html');
  for (const name of readdirSync(join(folder, SCRIPTS)).filter(file => file.endsWith('.js'))) {
    const file = join(folder, SCRIPTS, name);
    const code = readFileSync(file, 'utf8');
    if (count(code, MODULE_START) !== count(code, MODULE_END))
      throw new Error(`The modules in ${name} look different from what scripts/quickStart.ts knows.`);
    const start = START.exec(code)?.[0] ?? '';
    const modules = code.slice(0, code.length - start.length);
    writeFileSync(file, modules.replace(MODULE_START, '__d((function').replace(MODULE_END, '}),$1,$2);'));
    if (start)
      writeFileSync(
        page,
        readFileSync(page, 'utf8').replace(
          '</body>',
          () => `<script type="module">${start.trim().replaceAll('\n', '')}</script></body>`,
        ),
      );
  }
}
