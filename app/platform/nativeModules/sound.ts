import { AppState } from 'react-native';

import type { NativeModules } from './types';

/** Players and calls end a little later than what has shown them. */
const END_MS = 1000;

/** On iPhones the library takes the sound over as soon as it is there, and ends the music of other apps. */
const loadSound = async () => (await import('react-native-volume-manager')).VolumeManager;

/**
 * Asked to mix the sound with that of other apps, the library also asks for the microphones of headsets. An iPhone
 * grants those to talks alone, and otherwise leaves everything as it was.
 */
async function listen(category: 'Playback' | 'Ambient') {
  const sound = await loadSound();
  await sound.setMode('Default');
  await sound.setCategory(category);
}

async function talk() {
  const sound = await loadSound();
  await sound.setCategory('PlayAndRecord');
  await sound.setMode('VideoChat');
}

/** How the room that is open sounds. */
let room: (() => Promise<void>) | null = null;
let videos = 0;
/** Whether other apps had to end their music. */
let isTaken = false;

const soundAs = (mode: () => Promise<void>) => () => {
  isTaken = true;
  room = mode;
  return mode();
};

/** A video changes the sound for itself, and a phone never changes it back. */
async function giveBack() {
  if (!isTaken || (videos > 0 && AppState.currentState !== 'background')) return;
  if (room) {
    await room();
    return;
  }
  isTaken = videos > 0;
  await listen('Ambient');
  await (await loadSound()).setActive(false, true);
}

const giveBackSoon = () => void setTimeout(() => void giveBack(), END_MS);

// Videos stand still behind other apps, and take the sound again when their viewer returns.
AppState.addEventListener('change', state => {
  if (state === 'background' && videos > 0) giveBackSoon();
});

/** The sound of an iPhone, which all apps share. */
export const sound: NativeModules['audio'] = {
  setDanceMode: soundAs(() => listen('Playback')),
  setMingleMode: soundAs(talk),
  setAmbient: () => listen('Ambient'),
  endRoom() {
    room = null;
    giveBackSoon();
  },
  playVideo(isHeard) {
    isTaken ||= isHeard;
    videos++;
    return () => {
      videos--;
      giveBackSoon();
    };
  },
};
