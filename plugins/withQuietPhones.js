const { withDangerousMod } = require('expo/config-plugins');
const changeLibrary = require('./changeLibrary');

// iPhones stop a video when its viewer takes off their headphones. On Android it went on aloud. The package comes built:
// package.json has it built anew.
const HEADPHONES = [
  '      setLoadControl(loadControl)\n',
  '      setLoadControl(loadControl)\n      setHandleAudioBecomingNoisy(true)\n',
];

module.exports = config =>
  withDangerousMod(config, [
    'android',
    mod => {
      changeLibrary('expo-video', 'android/src/main/java/expo/modules/video/player', {
        'VideoPlayer.kt': [HEADPHONES],
      });
      return mod;
    },
  ]);
