/*
 * Takes a visible on-screen keyboard as the sign of writing.
 */
import { Keyboard } from 'react-native';

import type { IsWriting } from './types';

export const isWriting: IsWriting = () => Keyboard.isVisible();
