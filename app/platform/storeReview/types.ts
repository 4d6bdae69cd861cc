/**
 * Lets a caller learn whether a review can be requested before requesting one.
 */
export interface StoreReview {
  isAvailable(): Promise<boolean>;
  request(): Promise<void>;
}
