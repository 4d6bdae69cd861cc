/**
 * Names the kinds of touch feedback and the call that plays one.
 */
export type HapticType = 'selection' | 'impactLight' | 'impactMedium' | 'impactHeavy' | 'notificationSuccess';

export interface Haptics {
  trigger(type: HapticType): void;
}
