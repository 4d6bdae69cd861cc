const changeLibrary = require('./changeLibrary');

const WRITE = 'exportSession.shouldOptimizeForNetworkUse = YES;';

// Whoever saw a video could read where it was taken.
const WITHOUT_PLACE = `${WRITE}
    exportSession.metadataItemFilter = [AVMetadataItemFilter metadataItemFilterForSharing];`;

// An iPhone hands out slow-motion videos without an address, and nothing at all when its cloud is out of reach. The
// picker asks for the address all the same, which ends the app.
module.exports = changeLibrary('react-native-image-crop-picker', 'ios/src', {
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
    [WRITE, WITHOUT_PLACE],
  ],
});
