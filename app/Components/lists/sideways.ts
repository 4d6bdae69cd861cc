/** What scrolls sideways. An iPhone's status bar takes a list to its top only if nothing else on the screen claims it. */
export const sideways = {
  horizontal: true,
  scrollsToTop: false,
  showsHorizontalScrollIndicator: false,
  keyboardShouldPersistTaps: 'handled',
} as const;
