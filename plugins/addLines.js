const { CodeGenerator } = require('expo/config-plugins');

/** Puts lines into a native file that Expo writes, each part beside its anchor; once, however often that happens. */
module.exports =
  (...parts) =>
  file => {
    file.modResults.contents = parts.reduce(
      (src, part) => CodeGenerator.mergeContents({ src, comment: '//', ...part }).contents,
      file.modResults.contents,
    );
    return file;
  };
