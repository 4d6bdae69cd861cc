import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { RouteName, RouteParams } from '../state/navigationActions';

/** What the screen of a route is given. */
export type ScreenProps<N extends RouteName> = NativeStackScreenProps<Pick<RouteParams, RouteName>, N>;
