// @vitest-environment jsdom
import type { GestureEventsHandlersHookType } from '@gorhom/bottom-sheet';
import { render } from '@testing-library/react';
import type { ComponentType, ProviderProps } from 'react';
import type { NativeScrollEvent } from 'react-native';
import { makeMutable } from 'react-native-reanimated';
import { expect, test, vi } from 'vitest';

import { createPage } from '../../test/page';
import { sheetScroller, useSheetPulling } from './sheetScroller';

async function load(path: string) {
  return vi.importActual<object>(`@gorhom/bottom-sheet/src/${path}`);
}

// What phones do with a finger on a sheet; the package has another way for browsers.
vi.mock('@gorhom/bottom-sheet', async () => ({
  ...(await load('constants')),
  ...(await load('hooks/useBottomSheetInternal')),
  ...(await load('hooks/useScrollEventsHandlersDefault')),
  ...(await load('hooks/useGestureEventsHandlersDefault.tsx')),
}));

const { focusHook: useFocus, scrollEventsHandlersHook: useScrolling } = sheetScroller;
type Gestures = ReturnType<GestureEventsHandlersHookType>;

const CONTENT = 3;
const [LOCKED, UNLOCKED] = [0, 1];
const OPENED = 1;
/**
 * Positions count from the top, so the full height has the smallest number and a positive
 * `translationY` pulls down.
 */
const [FULL, MID, LOW] = [50, 270, 480];

test('on phones a sheet goes where it is pulled however far its list was scrolled, and the list keeps its place', async () => {
  // The provider has to come from the same source as the mocked `useBottomSheetInternal`, or the
  // hooks would look for the sheet in another context.
  const { BottomSheetInternalContext: Sheet } = (await load('contexts/internal.ts')) as {
    BottomSheetInternalContext: { Provider: ComponentType<ProviderProps<object>> };
  };
  const animateToPosition = vi.fn();
  const animatedPosition = makeMutable(FULL);
  const animatedScrollableState = makeMutable({ contentOffsetY: 0 });
  const animatedScrollableStatus = makeMutable(UNLOCKED);
  const sheet = {
    animatedPosition,
    animatedDetentsState: makeMutable({
      detents: [LOW, MID, FULL],
      highestDetentPosition: FULL,
      closedDetentPosition: 800,
    }),
    animatedKeyboardState: makeMutable({}),
    animatedLayoutState: makeMutable({ containerHeight: 800 }),
    animatedScrollableState,
    animatedSheetState: makeMutable(OPENED),
    animatedHandleGestureState: makeMutable(0),
    animatedScrollableStatus,
    animatedAnimationState: makeMutable({}),
    isInTemporaryPosition: makeMutable(false),
    stopAnimation() {},
    animateToPosition,
  };

  const { Page, turn } = createPage();
  const register = () => animatedScrollableState.set({ contentOffsetY: 400 });
  const scrollTo = vi.fn();
  const list = (() => ({ scrollTo })) as unknown as Parameters<typeof useScrolling>[0];
  const offset = makeMutable(400);
  // Set anew in each render, because the handlers give way to an empty object while the page is
  // out of sight.
  let scrolling!: ReturnType<typeof useScrolling>;
  function List() {
    useFocus(register);
    scrolling = useScrolling(list, offset);
    return null;
  }
  let gestures!: Gestures;
  function Content() {
    gestures = useSheetPulling();
    return null;
  }
  render(
    <Sheet.Provider value={sheet}>
      <Page>
        <List />
      </Page>
      <Content />
    </Sheet.Provider>,
  );
  const pull = (from: number, translationY: number) => {
    animatedPosition.set(from);
    const finger = { translationY, velocityY: 0 } as Parameters<Gestures['handleOnEnd']>[1];
    for (const step of ['handleOnStart', 'handleOnChange', 'handleOnEnd'] as const)
      gestures[step](CONTENT, finger);
    // The last call is kept from pull to pull, so a pull that moved nothing would return the rest
    // before it. Each pull here therefore expects another rest than the one before.
    return animateToPosition.mock.lastCall?.[0] as number;
  };

  const at = (y: number) => ({ contentOffset: { x: 0, y } }) as NativeScrollEvent;
  const context = {} as never;

  // Leaving sight sets the sheet's `contentOffsetY` from 400 back to 0. The late event then finds
  // no handler that could bring the 400 back, so the pull ends at 50 + 200 = 250, nearest to MID.
  await turn(false);
  // An iPhone's, once the page has left the screen.
  scrolling.handleOnMomentumEnd?.(at(400), context);
  expect(pull(FULL, 200)).toBe(MID);

  await turn(true);
  // The list counts as scrolled by 400 again, since `register` ran on the return. Still, 270 + 200
  // = 470 comes to rest at LOW, and 480 - 200 = 280 at MID.
  animatedScrollableStatus.set(LOCKED);
  expect(pull(MID, 200)).toBe(LOW);
  expect(pull(LOW, -200)).toBe(MID);

  // Rows have come above.
  scrolling.handleOnScroll?.(at(460), context);
  // No finger has touched the list, so `heldUntil` is still 0 and the new offset is merely noted.
  expect(scrollTo).not.toHaveBeenCalled();
  // A drag sets `heldUntil` to Infinity, which hands the next scroll to the package; that puts the
  // list back from 480 to 460, where the drag began.
  scrolling.handleOnBeginDrag?.(at(460), context);
  scrolling.handleOnScroll?.(at(480), context);
  expect(scrollTo).toHaveBeenCalledWith({ x: 0, y: 460, animated: false });
  // Not passed on while the list is locked, so the offset stays at 460.
  scrolling.handleOnMomentumEnd?.(at(460), context);
  expect(offset.get()).toBe(460);
});
