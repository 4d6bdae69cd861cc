/*
 * Pairs every benchmark with the figures it must reach, as the list that the runner in
 * bench/index.ts filters by name, runs several times and judges by medians. The work itself sits
 * in the imported functions. A goal's key has to be spelled exactly like the figure that its
 * function returns, since the runner looks results up by it and breaks off with a TypeError when
 * there is none. Figures without a goal are neither printed nor judged. Names matter too: the word
 * given on the command line is searched in them.
 */
import type { Benchmark } from './benchmark';
import { writeInLongChat } from './chat';
import { scrollFeedByFlicks, scrollFeedByWheel } from './feed';
import { moveMap } from './map';
import { throwCards, turnStories } from './motion';
import { standInFullRoom } from './room';
import { openApp } from './start';
import { mergePages, receiveMessages } from './store';
import { answerInLongThread, scrollLongThread } from './thread';

/**
 * Shared by both feed benchmarks and the long comment thread, so a change here moves three goals
 * at once. Both limits are inclusive: exactly 55 frames and exactly 2 % still pass.
 */
const SMOOTH = { 'frames a second': { least: 55 }, 'frames with a gap, %': { most: 2 } };

/** What must stay fast. Those in a browser run with the processor slowed four times, unless their name says otherwise. */
export const benchmarks: Benchmark[] = [
  {
    name: 'The app opens for somebody who is signed in',
    goals: { 'first rows, ms': { most: 1200 }, 'longest task, ms': { most: 200 } },
    run: openApp,
  },
  { name: 'A feed of 2,000 mixed rows, by flicks', goals: SMOOTH, run: scrollFeedByFlicks },
  { name: 'A feed of 2,000 mixed rows, by wheel', goals: SMOOTH, run: scrollFeedByWheel },
  {
    name: 'A chat of 2,000 messages',
    goals: { 'a letter, ms': { most: 20 }, 'sending, ms': { most: 50 } },
    run: writeInLongChat,
  },
  { name: 'A post with 500 comments, by wheel', goals: SMOOTH, run: scrollLongThread },
  {
    name: 'A comment below 500 others',
    goals: { 'a letter, ms': { most: 20 } },
    run: answerInLongThread,
  },
  { name: 'Cards are thrown', goals: { 'frames a second': { least: 50 } }, run: throwCards },
  { name: 'Stories are turned', goals: { 'frames a second': { least: 50 } }, run: turnStories },
  {
    name: 'A map with 300 plans moves, at full speed',
    goals: {
      'panning, frames a second': { least: 55 },
      'zooming, frames a second': { least: 55 },
      'longest task, ms': { most: 50 },
    },
    run: moveMap,
  },
  {
    name: 'A live room with 100 people, 20 steps a second, at full speed',
    goals: {
      'frames a second': { least: 58 },
      'processor, ms a second': { most: 400 },
      // One, but for the steps that are on their way when counting begins and ends.
      'redraws for a step': { most: 1.02 },
      'a step elsewhere, ms': { most: 250 },
      'the slowest of 20 steps, ms': { most: 250 },
    },
    run: standInFullRoom,
  },
  {
    name: 'A feed page joins 20,000 people',
    goals: { 'a page, ms': { most: 2 }, 'a page that changes everybody on it, ms': { most: 2 } },
    run: mergePages,
  },
  {
    name: 'A message arrives among 2,000, and in one of 500 chats',
    goals: { 'rows of the chat, ms': { most: 5 }, 'list of chats, ms': { most: 5 } },
    run: receiveMessages,
  },
];
