const { mkdirSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const NOTHING = ['root', 'file', 'database', 'sharedpref', 'external']
  .map(domain => `<exclude domain="${domain}" path="."/>`)
  .join('');

/** The first one is for Android 11 and older. */
const RULES = {
  fullBackupContent: `<full-backup-content>${NOTHING}</full-backup-content>`,
  dataExtractionRules: `<data-extraction-rules>
  <cloud-backup>${NOTHING}</cloud-backup>
  <device-transfer>${NOTHING}</device-transfer>
</data-extraction-rules>`,
};

const fileOf = rule => `without_backup_${rule.toLowerCase()}`;

const withFiles = config =>
  withDangerousMod(config, [
    'android',
    mod => {
      const folder = join(mod.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      for (const [rule, text] of Object.entries(RULES))
        writeFileSync(join(folder, `${fileOf(rule)}.xml`), `${text}\n`);
      return mod;
    },
  ]);

/**
 * A new phone, or the app installed anew, would be given what the sign-in's library has kept, but never the phone's own
 * key to it, without which the library can keep no sign-in any more. What the app itself keeps was never in a backup.
 */
module.exports = config =>
  withAndroidManifest(withFiles(config), manifest => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest.modResults);
    for (const rule of Object.keys(RULES)) application.$[`android:${rule}`] = `@xml/${fileOf(rule)}`;
    return manifest;
  });
