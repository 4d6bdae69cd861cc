import { sleep } from '../app/foundation/timing';

const TURNS = 20;

/** Lets happen what is due and what follows from it. On a busy machine one longer wait would end before. */
export async function passTurns() {
  for (let turn = 0; turn < TURNS; turn++) await sleep(0);
}
