import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';

import type { ScreenProps } from '../navigation/screenProps';
import type { PageTabs, RouteName, RouteParams } from '../state/navigationActions';

/** The tabs that hold a stack, in which their first screen lies. */
export type TabStack = 'feedTab' | 'exploreTab' | 'zadav' | 'convos' | 'notifications' | 'profile';

export type Stack =
  /** Over everything. */
  | 'root'
  /** Above the tab bar, and in the map's sheet. */
  | 'main'
  /** Inside whichever stack the user is in. */
  | 'any'
  | TabStack;

export interface ScreenRoute<Name extends RouteName> {
  stack: Stack | Stack[];
  screen: ComponentType<ScreenProps<Name>>;
  /** Names the entity that the screen shows. Asking for the same one again returns to it. */
  identity?: (params: NonNullable<RouteParams[Name]>) => string | number | undefined;
  options?: NativeStackNavigationOptions;
  initialParams?: Partial<RouteParams[Name]>;
  /** Makes the screen a card, and says what a tap beside it does. */
  outsideTap?: 'closes' | 'hidesKeyboard';
  /** What differs in the map's sheet; false where it has no such screen. */
  inMapSheet?: NativeStackNavigationOptions | false;
}

type PageOf<Name> = { [Page in keyof PageTabs]: Name extends PageTabs[Page] ? Page : never }[keyof PageTabs];

/** A tab at the top of a page, which brings its screen. */
interface PageTabRoute<Name extends RouteName> {
  page: PageOf<Name>;
}

type Frame = 'mainStack' | 'mainTabNav' | 'mainFeed' | 'feedTab' | 'exploreTab';
type ScreenName = Exclude<RouteName, Frame>;

/** A screen that is forgotten here, or takes other parameters than its name promises, does not compile. */
export type Routes = {
  [Name in ScreenName]: [PageOf<Name>] extends [never] ? ScreenRoute<Name> : PageTabRoute<Name>;
};
