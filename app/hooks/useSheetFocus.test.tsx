// @vitest-environment jsdom
import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import type { ComponentType, ProviderProps } from 'react';
import { makeMutable } from 'react-native-reanimated';
import { expect, test, vi } from 'vitest';

import { useSheetFocus } from './useSheetFocus';

// Only the hook that `useSheetFocus` imports is loaded, and from the package's source folder,
// where the context and the gesture handlers below are taken from as well.
vi.mock('@gorhom/bottom-sheet', () =>
  vi.importActual('@gorhom/bottom-sheet/src/hooks/useBottomSheetInternal'),
);

type Tell = (source: number, finger: { translationY: number; velocityY: number }) => void;
/** What phones do with a finger on a sheet; the package has another way for browsers. */
interface Package {
  BottomSheetInternalContext: { Provider: ComponentType<ProviderProps<object>> };
  useGestureEventsHandlersDefault: () => Record<'handleOnStart' | 'handleOnChange' | 'handleOnEnd', Tell>;
}
const load = (path: string) => vi.importActual<Package>(`@gorhom/bottom-sheet/src/${path}`);

const CONTENT = 3;
/**
 * Positions count from the top of the container, so the smallest number is the highest sheet.
 */
const [FULL, MID, LOW] = [50, 270, 480];

test('on phones a sheet can be pulled down however far the list on the page before was scrolled', async () => {
  const { BottomSheetInternalContext: Sheet } = await load('contexts/internal.ts');
  const { useGestureEventsHandlersDefault } = await load('hooks/useGestureEventsHandlersDefault.tsx');
  const animateToPosition = vi.fn();
  const animatedScrollableState = makeMutable({ contentOffsetY: 0 });
  const sheet = {
    animatedPosition: makeMutable(MID),
    animatedDetentsState: makeMutable({
      detents: [LOW, MID, FULL],
      highestDetentPosition: FULL,
      closedDetentPosition: 800,
    }),
    animatedKeyboardState: makeMutable({}),
    animatedLayoutState: makeMutable({ containerHeight: 800 }),
    animatedScrollableState,
    isInTemporaryPosition: makeMutable(false),
    stopAnimation() {},
    animateToPosition,
  };

  // `turn` runs each registered listener whatever its event, so `isFocused` has to be replaced
  // first for a listener that asks it.
  const page = { isFocused: () => true, addListener: vi.fn(() => () => {}) };
  const turn = (isFocused: boolean) =>
    act(() => {
      page.isFocused = () => isFocused;
      for (const [, listener] of page.addListener.mock.calls as unknown as [string, () => void][]) listener();
    });
  // Leaves an offset of 400, as a list does that has been scrolled that far.
  const register = () => animatedScrollableState.set({ contentOffsetY: 400 });
  function List() {
    useSheetFocus(register);
    return null;
  }
  let finger!: ReturnType<Package['useGestureEventsHandlersDefault']>;
  // Stands outside the page's `NavigationContext`, so it stays mounted with the same sheet while
  // the list's page loses focus.
  function NextPage() {
    finger = useGestureEventsHandlersDefault();
    return null;
  }
  render(
    <Sheet.Provider value={sheet}>
      <NavigationContext value={page as unknown as NavigationProp<ParamListBase>}>
        <List />
      </NavigationContext>
      <NextPage />
    </Sheet.Provider>,
  );

  await turn(false);
  const pull = { translationY: 200, velocityY: 0 };
  // The pull ends at 270 + 200 = 470, which is 10 from LOW and 200 from MID. Were the list's 400
  // still held back, it would end at 70, next to FULL.
  for (const step of ['handleOnStart', 'handleOnChange', 'handleOnEnd'] as const) finger[step](CONTENT, pull);
  expect(animateToPosition.mock.lastCall?.[0]).toBe(LOW);

  // Coming back registers the list anew, which puts its own offset in place of the 0 that the
  // cleanup left.
  await turn(true);
  expect(animatedScrollableState.get().contentOffsetY).toBe(400);
});
