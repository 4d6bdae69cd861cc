// @vitest-environment jsdom
import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, test } from 'vitest';

import { useCloseScreen } from './useCloseScreen';

const Stack = createNativeStackNavigator();
const navigation = createNavigationContainerRef<Record<string, undefined>>();
/**
 * Carries the newest `close` out of the rendered tree, so that the test can call it as a slow
 * answer would.
 */
const editor = { close: () => false };

function Editor() {
  const close = useCloseScreen();
  useEffect(() => {
    editor.close = close;
  });
  return null;
}

// The columns are the case, the screens from bottom to top, what `close` returns, and the routes
// that are left.
test.each([
  ['in sight', ['list', 'editor'], true, ['list']],
  ['under another one', ['list', 'editor', 'news'], false, ['list', 'news']],
])('a screen that is %s closes alone', async (_, open, wasInSight, left) => {
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="list">{() => null}</Stack.Screen>
        <Stack.Screen name="editor" component={Editor} />
        <Stack.Screen name="news">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // The navigator starts on `list`, its first screen, so only the rest is pushed, one `act` at a
  // time.
  for (const name of open.slice(1)) await act(async () => navigation.dispatch(StackActions.push(name)));
  await act(async () => expect(editor.close()).toBe(wasInSight));
  // With `news` on top, a plain pop would remove `news`. The route key given as `source` makes the
  // editor go instead.
  expect(navigation.getRootState()?.routes.map(({ name }) => name)).toEqual(left);
});
