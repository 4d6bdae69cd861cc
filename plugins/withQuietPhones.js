const changeLibrary = require('./changeLibrary');

// iPhones stop a video when its viewer takes off their headphones. On Android it went on aloud. The package comes built:
// package.json has it built anew.
const HEADPHONES = [
  '      setLoadControl(loadControl)\n',
  '      setLoadControl(loadControl)\n      setHandleAudioBecomingNoisy(true)\n',
];

// A video that could not be loaded kept the screen on for as long as it was in sight.
const SCREEN = [
  '          Player.STATE_ENDED, Player.STATE_IDLE -> {\n            VideoManager.requestKeepAwake(',
  '          Player.STATE_ENDED, Player.STATE_IDLE -> {\n            VideoManager.releaseKeepAwake(',
];

module.exports = changeLibrary('expo-video', 'android/src/main/java/expo/modules/video/player', {
  'VideoPlayer.kt': [HEADPHONES],
  'VideoPlayerKeepAwake.kt': [SCREEN],
});
