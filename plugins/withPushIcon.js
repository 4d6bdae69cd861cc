const { copyFileSync, mkdirSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

// Android shows the white shape of this picture beside a push message. The messaging library names it in the
// manifest and expects it here.
module.exports = (config, { icon }) =>
  withDangerousMod(config, [
    'android',
    mod => {
      const { projectRoot, platformProjectRoot } = mod.modRequest;
      const folder = join(platformProjectRoot, 'app/src/main/res/drawable-xxxhdpi');
      mkdirSync(folder, { recursive: true });
      copyFileSync(join(projectRoot, icon), join(folder, 'notification_icon.png'));
      return mod;
    },
  ]);
