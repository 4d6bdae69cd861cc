export interface Splash {
  hide(): void;
  /** Whether it still covers everything. */
  isShown(): boolean;
}
