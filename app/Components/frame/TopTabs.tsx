/*
 * Shows a page's tabs as a navigator whose screens lie side by side in a Pager. The navigator's
 * state holds the open tab, and both the bar and the Pager are drawn from it. A press or a
 * finished swipe ends in the same jump, which changes that state and comes back to both as the new
 * index. Meanwhile the Pager writes a shared position that the bar's line reads, so the line
 * follows the finger without a render.
 */
import {
  createNavigatorFactory,
  TabActions,
  TabRouter,
  useNavigationBuilder,
  type ParamListBase,
  type TabActionHelpers,
  type TabNavigationState,
  type TabRouterOptions,
} from '@react-navigation/native';
import { memo, type ComponentType, type ReactElement, type ReactNode } from 'react';
import {
  Platform,
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';

import { FONT_EMO_SEMIBOLD, FONT_SYSTEM_MEDIUM } from '../../foundation/fonts';
import { LINE_BELOW } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import type { ScreenProps } from '../../navigation/screenProps';
import type { PageTabs, RouteName, RouteParams } from '../../state/navigationActions';
import { useComesAndGoes } from '../Buttons/doubleTap';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Pager } from './Pager';
import { screenBoundary } from './ScreenBoundary';

/**
 * Drawn in place of the title. It is handed its colour because that depends on whether the tab is
 * open.
 */
type Label = ComponentType<{ color: string }>;

interface TabOptions {
  title?: string;
  Label?: Label;
  /**
   * Counts while this tab is open: it stops swipes away from it, not swipes towards it from a
   * neighbour. Left out, it means true, by the Pager's default.
   */
  isSwipeable?: boolean;
}

/**
 * Ties a screen and its parameters to the name of its route, so that a screen made for another
 * route's parameters is caught by the type check.
 */
interface TopTab<Name extends RouteName> extends TabOptions {
  screen: ComponentType<ScreenProps<Name>>;
  initialParams?: Partial<RouteParams[Name]>;
}

/** All tabs of a page in their order; null where one is not shown. */
export type TabsOf<Page extends keyof PageTabs> = { [Name in PageTabs[Page]]: TopTab<Name> | null };

export interface TopTabBarProps {
  tabs: (TabOptions & { key: string; name: string })[];
  selectedIndex: number;
  /** The page on screen, with a fraction while the pages move. */
  position: SharedValue<number>;
  onPress: (index: number) => void;
  onLongPress: (index: number) => void;
  /**
   * The navigator doesn't fill in this or the two styles below. A caller's own renderTabBar can
   * add them when it passes the other props on to TopTabBar.
   */
  indicatorColor?: string;
  labelStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * A screen may listen for tabPress and prevent its default, which keeps the tab from opening. A
 * long press has no default to prevent.
 */
type TabEvents = {
  tabPress: { data: undefined; canPreventDefault: true };
  tabLongPress: { data: undefined };
};

interface NavigatorProps {
  children: ReactNode;
  initialRouteName?: string;
  opensAll?: boolean;
  renderTabBar: (props: TopTabBarProps) => ReactNode;
}

function TopTabNavigator({ children, initialRouteName, opensAll, renderTabBar }: NavigatorProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    TabOptions,
    TabEvents
    // Going back leaves the page, whichever of its tabs is open.
  >(TabRouter, { children, initialRouteName, backBehavior: 'none', screenLayout: screenBoundary });
  // The state's index counts only for the first render. After that the Pager moves the value, with
  // the finger or with a spring towards the open page.
  const position = useSharedValue(state.index);
  // The second half of a double tap would lead the list of the tab that it opens to its top.
  useComesAndGoes(state.routes[state.index].key);

  // Serves presses and swipes alike. The target makes this very navigator handle the jump, and not
  // another one that has a route of the same name.
  const select = (index: number) => {
    const { name, params } = state.routes[index];
    // A tab may keep its filter there, and a jump without parameters would clear them.
    navigation.dispatch({ ...TabActions.jumpTo(name, params), target: state.key });
  };
  // The event goes out even for the tab that is already open, so that its screen can react to it;
  // only the jump is left out then. Swipes call select directly and send no tabPress.
  const onPress = (index: number) => {
    const target = state.routes[index].key;
    const { defaultPrevented } = navigation.emit({ type: 'tabPress', target, canPreventDefault: true });
    if (!defaultPrevented && index !== state.index) select(index);
  };

  // On the first tab overscrolling is off, which lets the Pager on an iPhone give up a drag to the
  // right and leave it to the swipe back. Unless opensAll is set, a tab's screen is first drawn
  // when it is visited, and it stays mounted from then on.
  return render(
    <>
      {renderTabBar({
        tabs: state.routes.map(({ key, name }) => ({ key, name, ...descriptors[key].options })),
        selectedIndex: state.index,
        position,
        onPress,
        onLongPress: index => navigation.emit({ type: 'tabLongPress', target: state.routes[index].key }),
      })}
      <Pager
        pageCount={state.routes.length}
        page={state.index}
        position={position}
        onChangePage={select}
        renderPage={index => descriptors[state.routes[index].key].render()}
        isSwipeable={descriptors[state.routes[state.index].key].options.isSwipeable}
        canOverscroll={state.index > 0}
        kept={opensAll ? 'all' : 'visited'}
      />
    </>,
  );
}

interface TabScreen {
  name: string;
  component: ComponentType;
  options: TabOptions;
  initialParams?: object;
}

/**
 * Made once for the module: a navigator created during a render would be a new component each time
 * and would lose its state. The types written here put this file's own props in place of the
 * factory's.
 */
const {
  Navigator,
  Screen,
}: { Navigator: typeof TopTabNavigator; Screen: (props: TabScreen) => ReactElement } =
  createNavigatorFactory(TopTabNavigator)();

/** The usual bar: labels that share the width, and a line under the one that is open. */
export const TopTabBar = memo(function TopTabBar(props: TopTabBarProps) {
  const { tabs, selectedIndex, position, onPress, onLongPress, indicatorColor, labelStyle, style } = props;
  // The percentage refers to the slot's own width, which is one tab. With four tabs, a position of
  // 1.5 moves it by 150% of a quarter, to 37.5% of the bar: halfway between the second and the
  // third tab.
  const indicatorStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: `${100 * position.get()}%` }],
  }));
  return (
    <View style={[styles.bar, style]} role="tablist">
      {tabs.map(({ key, name, title = name, Label }, index) => {
        // The colour changes in one step with the navigator's state, while the line below is
        // already under way with the finger.
        const isSelected = index === selectedIndex;
        const color = isSelected ? palette.text : palette.textMedium;
        return (
          <PressableOpacity
            key={key}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onPress(index)}
            onLongPress={() => onLongPress(index)}
            style={styles.tab}
          >
            {Label ? (
              <Label color={color} />
            ) : (
              <Text style={[styles.label, { color }, labelStyle]} numberOfLines={1}>
                {title}
              </Text>
            )}
          </PressableOpacity>
        );
      })}
      <Animated.View
        style={[styles.slot, { width: `${100 / tabs.length}%` }, indicatorStyle]}
        pointerEvents="none"
      >
        <View style={[styles.indicator, indicatorColor && { backgroundColor: indicatorColor }]} />
      </Animated.View>
    </View>
  );
});

/**
 * Object.entries loses which name belongs to which tab, so the precise types end here; TabsOf has
 * checked them at the caller.
 */
type AnyTab = TabOptions & { screen: ComponentType; initialParams?: object };

interface Props<Page extends keyof PageTabs> {
  tabs: TabsOf<Page>;
  /** The tab that opens first; the first one unless told otherwise. */
  initialTab?: PageTabs[Page];
  /** Tabs that load with the page, not at their first visit. */
  opensAll?: boolean;
  renderTabBar?: (props: TopTabBarProps) => ReactNode;
}

/** A page's tabs. Each is a screen with a name of its own, opened by a press, a swipe or a link. */
export function TopTabs<Page extends keyof PageTabs>({
  tabs,
  initialTab,
  opensAll,
  renderTabBar = props => <TopTabBar {...props} />,
}: Props<Page>) {
  return (
    <Navigator initialRouteName={initialTab} opensAll={opensAll} renderTabBar={renderTabBar}>
      {Object.entries(tabs as Record<string, AnyTab | null>).map(([name, tab]) => {
        // A tab that is null gets no route, and indexes count only those that are shown: if the
        // second of three is null, the third has index 1.
        if (!tab) return null;
        // What remains are the title, the Label and isSwipeable, which the navigator reads back
        // from the descriptors.
        const { screen, initialParams, ...options } = tab;
        return (
          <Screen key={name} name={name} component={screen} initialParams={initialParams} options={options} />
        );
      })}
    </Navigator>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: palette.background,
    ...LINE_BELOW,
  },
  tab: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4 },
  label: Platform.select({
    android: { fontFamily: FONT_SYSTEM_MEDIUM, fontSize: 15 },
    default: { fontFamily: FONT_EMO_SEMIBOLD, fontSize: 18 },
  }),
  slot: { position: 'absolute', bottom: 0, left: 0, alignItems: 'center' },
  indicator: { width: '64%', height: 3, borderRadius: 2, backgroundColor: palette.primary },
});
