/*
 * Runs the chosen benchmarks one after another, prints each figure's median, span and goal, and
 * sets the exit code to 1 when a median misses. A miss stops nothing: the rest still run, and
 * endBrowser comes after the last of them.
 */
import { median, type Goal } from './benchmark';
import { benchmarks } from './benchmarks';
import { endBrowser } from './page';

/**
 * Has to be 1 or more: without a result the median is undefined and short throws. An even count
 * takes the upper middle, so 4 runs give the third smallest.
 */
const RUNS = Number(process.env.RUNS ?? 5);

const isReached = (value: number, goal: Goal) => ('most' in goal ? value <= goal.most : value >= goal.least);
const inWords = (goal: Goal) => ('most' in goal ? `at most ${goal.most}` : `at least ${goal.least}`);
const short = (value: number) => (value < 10 ? value.toFixed(2) : value.toFixed(0));
const printRow = (name: string, ...columns: string[]) =>
  console.log(name.padEnd(44) + columns.map(column => column.padStart(14)).join(''));

async function run() {
  // "npm run bench -- chat" runs those whose names hold the word.
  const word = process.argv[2]?.toLowerCase() ?? '';
  printRow('', 'median', 'from … to', 'goal');
  for (const { name, goals, run } of benchmarks.filter(one => one.name.toLowerCase().includes(word))) {
    const results: Record<string, number>[] = [];
    for (let count = 0; count < RUNS; count++) results.push(await run());
    console.log(name);
    for (const [figure, goal] of Object.entries(goals)) {
      const values = results.map(result => result[figure]);
      const value = median(values);
      const span = `${short(Math.min(...values))} … ${short(Math.max(...values))}`;
      printRow(`  ${figure}`, short(value), span, inWords(goal), isReached(value, goal) ? '' : 'MISSED');
      if (!isReached(value, goal)) process.exitCode = 1;
    }
  }
  await endBrowser();
}

void run();
