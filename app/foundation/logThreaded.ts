import { scheduleOnRN } from 'react-native-worklets';

import { log, pp, rlog } from './log';

// For looking into animations: these may also be called on the interface thread, where the log is out of reach.

const writeDebug = (text: string) => rlog.debug(text);
const writeValue = (value: unknown, label: string) => log(`${label} ${pp(value)}`);

export function ppLogThreaded(value: unknown, label = '') {
  'worklet';
  scheduleOnRN(writeValue, value, label);
}

/** Named numbers in one line of even width. */
export function ppVals(values: Record<string, unknown>, digits = 2) {
  'worklet';
  const toText = (value: unknown): string => {
    if (typeof value === 'number') return value.toFixed(digits);
    if (typeof value === 'object' && value !== null && 'value' in value) return toText(value.value);
    return typeof value === 'string' || typeof value === 'boolean' ? String(value) : '';
  };
  const fields = Object.keys(values).map(name => `${name}: ${toText(values[name]).padEnd(8)}`);
  scheduleOnRN(writeDebug, fields.join(' '));
}
