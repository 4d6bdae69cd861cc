const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const DARK = `    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(
      androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_YES
    )`;

/**
 * The app is always dark, but tells Android so only after the colours below the system's buttons are chosen. On a phone
 * that is set to light ones, these would stand on a white strip.
 */
module.exports = config =>
  withMainApplication(config, application => {
    application.modResults.contents = CodeGenerator.mergeContents({
      src: application.modResults.contents,
      tag: 'dark-start',
      anchor: /super\.onCreate\(\)/,
      offset: 0,
      comment: '//',
      newSrc: DARK,
    }).contents;
    return application;
  });
