/*
 * Hands the tap back unchanged; the check for gliding is for browsers.
 */
import type { TapGesture } from 'react-native-gesture-handler';

export const notWhileGliding = (tap: TapGesture) => tap;
