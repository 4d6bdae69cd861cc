import { lazyComponent } from '../Components/frame/lazyComponent';
import { ScreenPlaceholder } from '../Components/frame/ScreenPlaceholder';
import { routesIn } from './routeRules';
import { makeOkoStackNavigator } from './stacks';

const ZadavRoot = lazyComponent(
  () => import('../pages/zadav/ZadavRoot').then(file => file.default),
  ScreenPlaceholder,
);

const SheetStack = makeOkoStackNavigator(routesIn('zadav'), {
  withPlanChatScreens: true,
  zadavVariant: true,
});

/** The map, with a sheet over it in which all other screens open. */
export const MapTab = () => (
  <ZadavRoot>
    <SheetStack />
  </ZadavRoot>
);
