/*
 * Passes both calls straight to expo-store-review, with `hasAction` answering for availability.
 */
import { hasAction, requestReview } from 'expo-store-review';

import type { StoreReview } from './types';

export * from './types';

export const storeReview: StoreReview = { isAvailable: hasAction, request: requestReview };
