const { withMainApplication } = require('expo/config-plugins');
const addLines = require('./addLines');

const DARK = `    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(
      androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_YES
    )`;

/**
 * The app is always dark, but tells Android so only after the colours below the system's buttons are chosen. On a phone
 * that is set to light ones, these would stand on a white strip.
 */
module.exports = config =>
  withMainApplication(
    config,
    addLines({ tag: 'dark-start', anchor: /super\.onCreate\(\)/, offset: 0, newSrc: DARK }),
  );
