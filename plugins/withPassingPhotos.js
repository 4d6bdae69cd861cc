const changeLibrary = require('./changeLibrary');

// Android's picker kept its copy of each photo that was taken or cropped for good, also after a sign-out. Here the app
// finds and deletes it once it is sent.
module.exports = changeLibrary(
  'react-native-image-crop-picker',
  'android/src/main/java/com/reactnative/ivpusic/imagepicker',
  {
    'Compression.java': [
      [
        'context.getExternalFilesDir(Environment.DIRECTORY_PICTURES)',
        'new File(context.getFilesDir(), "picked")',
      ],
    ],
  },
);
