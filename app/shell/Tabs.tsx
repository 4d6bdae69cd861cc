/*
 * Draws the main tabs, their bar and the badges on it. A press goes from a button to one shared
 * handler, which sends a tabPress event to the tab's route and then navigates, unless a listener
 * prevented that or the tab is open already. The counts live in the store: buttons follow them for
 * their badges, and the handler reads them at the moment of the press. The map's tab is there only
 * while the config or a developer setting asks for it.
 */
import { createBottomTabNavigator, type BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { memo, useCallback, useRef, type Ref } from 'react';
import { Image, Platform, StyleSheet, View, type ImageSourcePropType } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'react-redux';

import { CountBadge } from '../Components/Buttons/CountBadge';
import { useComesAndGoes } from '../Components/Buttons/doubleTap';
import { PressableOpacity } from '../Components/Buttons/PressableOpacity';
import { Icon, type IconName } from '../Components/media/Icon';
import { springs, springTo } from '../foundation/motion';
import { TABBAR_HEIGHT } from '../foundation/styles';
import { palette } from '../foundation/theme';
import { useIsProfileComplete } from '../hooks/lookups';
import { useUpdateEffect } from '../hooks/renders';
import { useTutorial } from '../hooks/tutorials';
import { useKeys } from '../hooks/useKeys';
import { useTSelector } from '../hooks/useTSelector';
import { useIsKeyboardOpen } from '../platform/keyboard';
import type { RootState } from '../state/rootReducer';
import { MapTab, preloadMap } from './MapTab';
import type { TabStack } from './route';
import { preloadTab, usePreload } from './routeRules';
import { ConvoStack, HomeStack, NotificationStack, ProfileStack, screenLayout, SearchStack } from './stacks';

const Tab = createBottomTabNavigator();

/**
 * A button draws whichever of icon and image is set.
 */
interface TabLook {
  label: string;
  icon?: IconName;
  image?: ImageSourcePropType;
  /**
   * The side of the square that the icon or image fills.
   */
  size: number;
  /** The image has colours of its own while its tab is selected. */
  colorful?: boolean;
}

/**
 * The Record type makes the compiler ask for a look as soon as a tab is added to TabStack.
 */
const looks: Record<TabStack, TabLook> = {
  feedTab: { label: 'Feed', image: require('../../assets/images/feedFill.png'), size: 26, colorful: true },
  exploreTab: { label: 'Explore', icon: 'magnify', size: 26 },
  zadav: { label: 'Map', icon: 'map-clock', size: 22 },
  convos: { label: 'Chats', image: require('../../assets/images/messagesFill.png'), size: 22 },
  notifications: { label: 'Notifications', icon: 'bell', size: 22 },
  profile: { label: 'Profile', image: require('../../assets/images/profileFill.png'), size: 22 },
};

/** What has come to a tab's list since it was last looked at. */
function countNews({ convos, notifications }: RootState, tab: TabStack) {
  if (tab === 'convos') return convos.badgeCount;
  return tab === 'notifications' ? notifications.badgeCount : 0;
}

function useBadge(tab: TabStack): number {
  // Asked for every tab, though only the profile needs it, because hooks can't be called on a
  // condition.
  const isProfileComplete = useIsProfileComplete();
  return useTSelector(state => {
    // The 1 is a mark, not a count: it stays until the profile is complete.
    if (tab === 'profile') return isProfileComplete ? 0 : 1;
    // Friend requests are added here and not in countNews, so they raise the badge but don't by
    // themselves send the list to its top. With 2 notifications and 3 requests the badge says 5.
    return countNews(state, tab) + (tab === 'notifications' ? state.user.numFriendRequestPending : 0);
  });
}

interface TabButtonProps {
  tab: TabStack;
  isSelected: boolean;
  onPress: (tab: TabStack) => void;
  ref?: Ref<View>;
}

const SELECTED_SCALE = 1.1;
/** The last hundredth of so small a movement can't be seen, and would take as long as the rest. */
const quickRest = { energyThreshold: 1e-4 };
/**
 * A spring of this mass and stiffness would stop swinging at a damping of about 63 (twice the root
 * of 1000), so 20 lets the icon shoot past its size before it settles.
 */
const bounce = { mass: 1, velocity: 10, damping: 20, stiffness: 1000, ...quickRest };

/**
 * The memo holds because onPress is the same function for all tabs and drawings; that is why it is
 * handed the tab instead of being wrapped for each button by the bar.
 */
const TabButton = memo(function TabButton({ tab, isSelected, onPress, ref }: TabButtonProps) {
  const { label, icon, image, size, colorful } = looks[tab];
  const waiting = useBadge(tab);
  // Whoever has the tab open sees what is new.
  const badge = isSelected ? 0 : waiting;
  // Every button starts at 1, the selected one too; the effect below moves it when the selection
  // changes.
  const scale = useSharedValue(1);
  useUpdateEffect(() => {
    scale.set(
      isSelected ? springTo(SELECTED_SCALE, bounce) : springTo(1, { ...springs.gentle, ...quickRest }),
    );
  }, [isSelected]);
  // Only the transform changes, so a growing icon pushes nothing aside, and the badge, which lies
  // outside of the animated view, keeps its size.
  const animated = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));
  const tint = isSelected ? palette.primary : palette.textMedium;
  // Chats with 3 waiting is read as "Chats, 3 new", and with none as just "Chats".
  const badgeLabel = badge ? `, ${badge} new` : '';

  return (
    <PressableOpacity
      ref={ref}
      onPressIn={() => preloadTab(tab)}
      onPress={() => onPress(tab)}
      style={styles.button}
      role="tab"
      aria-selected={isSelected}
      aria-label={`${label}${badgeLabel}`}
    >
      <Animated.View style={animated}>
        {icon && <Icon name={icon} size={size} color={tint} />}
        {image && (
          <Image
            // Safari keeps the first tint of a picture.
            key={Platform.OS === 'web' ? tint : undefined}
            source={image}
            style={{ width: size, height: size }}
            tintColor={isSelected && colorful ? undefined : tint}
            resizeMode="contain"
          />
        )}
      </Animated.View>
      <CountBadge count={badge} style={styles.badge} />
    </PressableOpacity>
  );
});

function BottomTabBar({ state, navigation }: BottomTabBarProps) {
  const { bottom } = useSafeAreaInsets();
  // The second half of a double tap would lead the list of the tab that it opens to its top.
  useComesAndGoes(state.routes[state.index].key);
  const { tooltipSourceRef } = useTutorial('ToExploreFeed', {
    tooltip: true,
    delay: 1000,
    dependsOn: 'HomeFeed',
  });
  // The store itself rather than a selector: the handler wants the count at the press, and the bar
  // needn't be drawn again when it changes.
  const store = useStore<RootState>();
  // The bar is drawn anew with each page that opens, its buttons aren't.
  const open = useCallback(
    (tab: TabStack) => {
      // Asked of the navigation at the press. Taking the state from the props would make a new
      // handler with each change and draw all buttons again.
      const { routes, index } = navigation.getState();
      const isSelected = routes[index].name === tab;
      const press = () =>
        navigation.emit({
          type: 'tabPress',
          target: routes.find(({ name }) => name === tab)?.key,
          canPreventDefault: true,
          data: { behavior: { scrollToTop: true, popToTop: false } },
        });
      // press() has to stand first: the event also goes out for the tab that is open, which is how
      // its list learns to go to the top. Swapped, the check for isSelected would swallow it.
      if (press().defaultPrevented || isSelected) return;
      // Counted before navigating, since opening the tab may clear the count. The second event
      // waits for the next frame, to give the tab time to come forward.
      const hasNews = countNews(store.getState(), tab) > 0;
      navigation.navigate(tab, undefined, { merge: true });
      // The news lie above the place where one had stopped. A second press leads a list to its top.
      if (hasNews) requestAnimationFrame(press);
    },
    [navigation, store],
  );
  const bar = useRef<View>(null);
  // They come after the last post of a feed, which keys alone would hardly reach.
  useKeys({
    // In a browser the ref holds the DOM element, hence the cast, and the role's aria-selected can
    // be searched for. Without an element nothing happens.
    Escape: () => {
      const element = bar.current as unknown as HTMLElement | null;
      element?.querySelector<HTMLElement>('[aria-selected=true]')?.focus();
    },
  });
  return (
    <View ref={bar} style={[styles.bar, { paddingBottom: bottom }]} role="tablist">
      {state.routes.map(({ key, name }, index) => (
        <TabButton
          key={key}
          tab={name as TabStack}
          isSelected={state.index === index}
          onPress={open}
          ref={name === 'exploreTab' ? tooltipSourceRef : undefined}
        />
      ))}
    </View>
  );
}

/** Android and browsers lift the bar above the keyboard, where it only takes room. */
function TabBar(props: BottomTabBarProps) {
  const isLifted = useIsKeyboardOpen() && Platform.OS !== 'ios';
  // Null unmounts the bar, so what its buttons hold, such as their scale, starts anew once the
  // keyboard is gone.
  return isLifted ? null : <BottomTabBar {...props} />;
}

/**
 * It takes no props, so with memo only its own hooks can make it draw again.
 */
export const OkoTabNavigator = memo(function OkoTabNavigator() {
  // Either of the two is enough to show the map.
  const showsMap = useTSelector(
    ({ appConfig, devSettings }) => !!appConfig.showZadav || devSettings.zadavIsVisible,
  );
  // The hook has to be called in both cases, so without a map it gets undefined rather than being
  // skipped.
  usePreload(showsMap ? preloadMap : undefined);
  return (
    <Tab.Navigator
      initialRouteName="feedTab"
      screenOptions={{ headerShown: false, sceneStyle: { backgroundColor: palette.background } }}
      screenLayout={screenLayout}
      tabBar={props => <TabBar {...props} />}
    >
      <Tab.Screen name="feedTab" component={HomeStack} />
      <Tab.Screen name="exploreTab" component={SearchStack} />
      {showsMap && <Tab.Screen name="zadav" component={MapTab} />}
      <Tab.Screen name="convos" component={ConvoStack} />
      <Tab.Screen name="notifications" component={NotificationStack} />
      <Tab.Screen name="profile" component={ProfileStack} />
    </Tab.Navigator>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: palette.background,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: palette.divider,
  },
  button: { flex: 1, height: TABBAR_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  badge: { bottom: '52%', left: '52%' },
});
