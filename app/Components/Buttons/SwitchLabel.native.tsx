/*
 * Returns the switch as it is, with no element around it.
 */
import type { ReactNode } from 'react';

export const SwitchLabel = ({ children }: { children: ReactNode }) => children;
