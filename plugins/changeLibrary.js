const { readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

function change(source, [before, after]) {
  if (source.includes(after)) return source;
  if (source.includes(before)) return source.replace(before, () => after);
  throw new Error(`Not found in a library: ${before}`);
}

/**
 * A plugin that mends the native code of a package before it is built: for each file pairs of what stands there and what
 * should. Fails loudly when the place for it has gone. The folder begins with the system, as packages have it.
 */
module.exports = (name, folder, files) => config =>
  withDangerousMod(config, [
    folder.split('/')[0],
    mod => {
      for (const [path, changes] of Object.entries(files)) {
        const file = join(dirname(require.resolve(`${name}/package.json`)), folder, path);
        // A package may share its files with other copies of itself.
        writeFileSync(`${file}.new`, changes.reduce(change, readFileSync(file, 'utf8')));
        renameSync(`${file}.new`, file);
      }
      return mod;
    },
  ]);
