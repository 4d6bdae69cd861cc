import { reloadAppAsync } from 'expo';
import { getCalendars } from 'expo-localization';
import { AppState } from 'react-native';

import { deviceStore } from '../deviceStore';
import type { Preparation, Restart } from './types';

const readZone = () => getCalendars()[0]?.timeZone;
const startedIn = readZone();

/** By then a link or notice by which one returns has opened its page. */
const ARRIVES_MS = 500;

let preparation: Preparation | null = null;
let wasLeft = false;

async function startAnew() {
  await new Promise(resolve => void setTimeout(resolve, ARRIVES_MS));
  if (preparation?.isBusy()) return;
  if (preparation) await deviceStore.setItem(preparation.key, preparation.getNote()).catch(() => {});
  await reloadAppAsync('another time zone');
}

// The engine keeps to the zone that it started in. After a flight all times would be hours off until somebody ends the
// app, also those that one chooses. Only a new start tells it; what was typed is kept. Whoever but glances at an iPhone's
// notices has not left the app.
AppState.addEventListener('change', state => {
  if (state === 'background') wasLeft = true;
  if (state !== 'active') return;
  if (wasLeft && readZone() !== startedIn) void startAnew();
  wasLeft = false;
});

export const restart: Restart = {
  prepare(next) {
    preparation = next;
    return () => {
      if (preparation === next) preparation = null;
    };
  },
  async takeNote(key) {
    const note = await deviceStore.getItem(key).catch(() => null);
    if (note) await deviceStore.removeItem(key).catch(() => {});
    return note;
  },
};
