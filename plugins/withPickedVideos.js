const { readFileSync, renameSync, writeFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

// An iPhone hands out slow-motion videos without an address, and nothing at all when its cloud is out of reach. The
// picker asks for the address all the same, which ends the app.
const CHANGES = {
  'ImageCropPicker.mm': [
    [
      'NSURL *sourceURL = [(AVURLAsset *)asset URL];',
      'if (!asset) return completion(nil);\n    NSURL *sourceURL = [asset isKindOfClass:[AVURLAsset class]] ? [(AVURLAsset *)asset URL] : nil;',
    ],
    ['compressVideo:sourceURL', 'compressVideo:asset'],
  ],
  'Compression.h': [['compressVideo:(NSURL*)inputURL', 'compressVideo:(AVAsset*)video']],
  'Compression.m': [
    ['compressVideo:(NSURL*)inputURL', 'compressVideo:(AVAsset*)video'],
    ['AVURLAsset *asset = [AVURLAsset URLAssetWithURL:inputURL options:nil];', 'AVAsset *asset = video;'],
  ],
};

function change(source, [before, after]) {
  if (source.includes(before)) return source.replace(before, after);
  if (source.includes(after)) return source;
  throw new Error(`withPickedVideos: not found: ${before}`);
}

module.exports = config =>
  withDangerousMod(config, [
    'ios',
    mod => {
      const folder = join(dirname(require.resolve('react-native-image-crop-picker/package.json')), 'ios/src');
      for (const [name, changes] of Object.entries(CHANGES)) {
        const file = join(folder, name);
        // A package may share its files with other copies of itself.
        writeFileSync(`${file}.new`, changes.reduce(change, readFileSync(file, 'utf8')));
        renameSync(`${file}.new`, file);
      }
      return mod;
    },
  ]);
