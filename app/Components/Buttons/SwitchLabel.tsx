import type { ReactNode } from 'react';

/** As far around the switch as a fingertip is larger. */
const BESIDE = { display: 'block', padding: '12px 4px', margin: '-12px -4px' };

/** Browsers know no `hitSlop`, and a switch takes only its own presses; its label passes on those beside it. */
export const SwitchLabel = ({ children }: { children: ReactNode }) => (
  <label style={BESIDE}>{children}</label>
);
