import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { Platform, type ModalProps } from 'react-native';

import { sleep } from '../../foundation/timing';

/** The system tells when a movement has ended, but not that it has refused one. */
const LONGEST_MOVE_MS = 1000;
const LEAVES_MS = 500;
const LOOK_AGAIN_MS = 50;

interface Turn {
  isWanted: boolean;
  isVisible: boolean;
}

const turns = new Set<Turn>();
const watchers = new Set<() => void>();
let moving: Turn | null = null;
let timer: ReturnType<typeof setTimeout>;

function watch(watcher: () => void) {
  watchers.add(watcher);
  return () => void watchers.delete(watcher);
}

function move(turn: Turn, longestMs: number) {
  clearTimeout(timer);
  moving = turn;
  timer = setTimeout(() => end(turn), longestMs);
}

function end(turn: Turn) {
  if (moving !== turn) return;
  moving = null;
  goOn();
}

/** Those that leave go first, the topmost before the one that it opened out of: that one can't leave beneath it. */
function goOn() {
  const waiting = [...turns].filter(({ isWanted, isVisible }) => isWanted !== isVisible);
  const next = waiting.findLast(({ isVisible }) => isVisible) ?? waiting.at(0);
  if (moving || !next) return;
  move(next, LONGEST_MOVE_MS);
  next.isVisible = next.isWanted;
  for (const tell of watchers) tell();
}

/** Until then an iPhone opens none of its own windows either, such as that for photos, and never says so. */
export async function modalsAtRest() {
  while (moving) await sleep(LOOK_AGAIN_MS);
}

function useTurnOnIphone(isWanted: boolean): Partial<ModalProps> {
  const [turn] = useState((): Turn => ({ isWanted: false, isVisible: false }));
  const visible = useSyncExternalStore(watch, () => turn.isVisible);
  useLayoutEffect(() => {
    turns.add(turn);
    return () => {
      turns.delete(turn);
      if (turn.isVisible) move(turn, LEAVES_MS);
    };
  }, [turn]);
  useLayoutEffect(() => {
    turn.isWanted = isWanted;
    // What else opens or closes in this moment has its say first.
    queueMicrotask(goOn);
  }, [isWanted, turn]);

  const onMoved = () => end(turn);
  return { visible, onShow: onMoved, onDismiss: onMoved };
}

/**
 * An iPhone moves one modal at a time. One that opens while another leaves would never appear, one that closes while it
 * appears would stay for good.
 */
export const useModalTurn: typeof useTurnOnIphone =
  Platform.OS === 'ios' ? useTurnOnIphone : visible => ({ visible });
