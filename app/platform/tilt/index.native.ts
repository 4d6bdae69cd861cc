/*
 * Gives the accelerometer's readings as a shared value, asked for every 10 ms.
 */
import { SensorType, useAnimatedSensor } from 'react-native-reanimated';

import type { UseTilt } from './types';

const INTERVAL_MS = 10;

export const useTilt: UseTilt = () =>
  useAnimatedSensor(SensorType.ACCELEROMETER, { interval: INTERVAL_MS }).sensor;
