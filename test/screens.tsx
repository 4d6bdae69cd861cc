/*
 * Swaps the screens of the route table for plain ones that show their route's name, so tests can
 * follow the navigation without drawing real pages. Pages with tabs keep a real TopTabs, with a
 * plain screen under each tab's name.
 */
import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { Text } from 'react-native';

import { TopTabs, type TabsOf } from '../app/Components/frame/TopTabs';
import type * as table from '../app/shell/routes';
import type { PageTabs, RouteName } from '../app/state/navigationActions';

function Plain() {
  return <Text>{useRoute().name}</Text>;
}

/** The route table where only the way to the screens matters: each shows its name. */
export async function withPlainScreens(importOriginal: () => Promise<unknown>) {
  const { routes, ...others } = (await importOriginal()) as typeof table;
  const tabsOf = (page: string) =>
    Object.entries(routes).filter(([, route]) => 'page' in route && route.page === page);
  const screenOf = (name: string): ComponentType => {
    // The tabs of "profile" are listed under "peepDetailExtended". A name that no route has as its
    // page gives an empty list, and so a single plain screen.
    const tabs = tabsOf(name === 'profile' ? 'peepDetailExtended' : name);
    if (tabs.length === 0) return Plain;
    const plainTabs = Object.fromEntries(tabs.map(([tab]) => [tab, { title: tab, screen: Plain }]));
    return () => <TopTabs tabs={plainTabs as unknown as TabsOf<keyof PageTabs>} />;
  };
  // Routes with a page are tabs and stay as they are.
  const plainRoutes = Object.entries(routes).map(([name, route]) => [
    name,
    'page' in route ? route : { ...route, screen: screenOf(name as RouteName) },
  ]);
  return { ...others, routes: Object.fromEntries(plainRoutes) };
}
