import { reloadAppAsync } from 'expo';
import { getCalendars } from 'expo-localization';
import { AppState } from 'react-native';

const readZone = () => getCalendars()[0]?.timeZone;
const startedIn = readZone();

let wasLeft = false;

// The engine keeps to the zone that it started in. After a flight all times would be hours off until somebody ends the
// app, also those that one chooses. Only a new start tells it; what was typed is kept. Whoever but glances at an iPhone's
// notices has not left the app, and would be torn out of a talk.
AppState.addEventListener('change', state => {
  if (state === 'background') wasLeft = true;
  if (state !== 'active') return;
  if (wasLeft && readZone() !== startedIn) void reloadAppAsync('another time zone');
  wasLeft = false;
});
