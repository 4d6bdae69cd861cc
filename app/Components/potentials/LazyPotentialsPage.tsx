import { lazyComponent } from '../frame/lazyComponent';
import { LateSpinner } from '../frame/ScreenPlaceholder';

/** The people of a tab that may never be opened. */
export const LazyPotentialsPage = lazyComponent(
  () => import('./PotentialsPage').then(file => file.default),
  LateSpinner,
);
