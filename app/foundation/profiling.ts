/*
 * Writes durations and the measures of a laid-out view to the debug log. A timer runs from its
 * creation, and `end` doesn't stop it: further calls report the time since the same start, until a
 * reset.
 */
import { type LayoutChangeEvent } from 'react-native';

import { now } from './clock';
import { rlog } from './log';

/** Measures how long something takes, in the debug log. */
export class ProfTimer {
  private startMs = now();

  constructor(private readonly prefix = '') {}

  reset() {
    this.startMs = now();
    rlog.debug(`${this.prefix}: timer restarting.`);
  }

  end() {
    rlog.debug(`${this.prefix}: ${now() - this.startMs}ms`);
  }
}

/**
 * Shared by whoever imports it, so one caller's reset moves the start for all.
 */
export const globalTimer = new ProfTimer();

export function layoutPrinter({ nativeEvent: { layout } }: LayoutChangeEvent) {
  const lines = (['height', 'width', 'x', 'y'] as const).map(name => `\n\t${name}: ${layout[name]}`);
  rlog.debug(`layout: ${lines.join('')}`);
}
