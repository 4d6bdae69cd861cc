import type { ReactNode } from 'react';
import { Platform } from 'react-native';

import { lazyComponent } from '../Components/frame/lazyComponent';
import { ScreenPlaceholder } from '../Components/frame/ScreenPlaceholder';
import { useSheetSnapOnFocus } from '../hooks/mapSheet';
import type { RouteName } from '../state/navigationActions';
import { routesIn } from './routeRules';
import { makeOkoStackNavigator, screenLayout } from './stacks';

const ZadavRoot = lazyComponent(
  () => import('../pages/zadav/ZadavRoot').then(file => file.default),
  ScreenPlaceholder,
);

export const preloadMap = ZadavRoot.preload;

/** They choose the sheet's height themselves, or lie over a screen that does. */
const LEAVE_MAP_IN_VIEW: readonly string[] = [
  'zadav',
  'planDetail',
  'planCreator',
  'livePlanCreator',
  'placeDetail',
  'planStoryViewer',
  // Only iPhones show the menu above the whole app. Elsewhere it stays in the sheet, and a low one would cut it.
  ...(Platform.OS === 'ios' ? ['planMoreMenu' as const] : []),
] satisfies RouteName[];

function Raised({ children }: { children: ReactNode }) {
  useSheetSnapOnFocus('94%', true);
  return children;
}

const SheetStack = makeOkoStackNavigator(routesIn('zadav'), {
  withPlanChatScreens: true,
  zadavVariant: true,
  layout: ({ route, children }) => {
    const screen = screenLayout({ route, children });
    return LEAVE_MAP_IN_VIEW.includes(route.name) ? screen : <Raised>{screen}</Raised>;
  },
});

/** The map, with a sheet over it in which all other screens open. */
export const MapTab = () => (
  <ZadavRoot>
    <SheetStack />
  </ZadavRoot>
);
