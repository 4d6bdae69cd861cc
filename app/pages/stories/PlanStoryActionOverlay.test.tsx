// @vitest-environment jsdom
import { render, screen, waitFor } from '@testing-library/react';
import { makeMutable } from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import type { Plan } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { PlanStoryActionOverlay } from './PlanStoryActionOverlay';

/**
 * Plays the height of the keyboard. The component reads it through the mocked hook, and the test
 * moves it by hand.
 */
const keyboard = makeMutable(0);
// Vitest lifts this call above the imports. `keyboard` is read only when the hook is called during
// rendering, and by then it has its value.
vi.mock('../../platform/keyboard', () => ({ useKeyboardHeight: () => keyboard }));
vi.mock('../../platform/location', () => ({ location: {} }));
vi.mock('@gorhom/bottom-sheet', () => ({ useBottomSheetInternal: () => null }));

test('whoever comes back to a story with the keyboard up, as Android brings it back, can send what they wrote', async () => {
  // The creator's key matches the person put into the store below, whose first name appears in the
  // placeholder that the test looks for.
  const plan = { pk: 1, creator: 2 } as unknown as Plan;
  const state = stateWith({ peeps: [{ pk: 2, first_name: 'Theo', match_id: 3 }] });
  render(
    <Provider store={createStore(rootReducer, state)}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <PlanStoryActionOverlay
          plan={plan}
          onSubmitMessage={() => {}}
          confirmationProgress={makeMutable(0)}
        />
      </SafeAreaInsetsContext>
    </Provider>,
  );
  const field = screen.getByPlaceholderText('Message Theo');
  // Looks at the field and everything around it up to the root, because a single ancestor with
  // `none` is enough to keep touches away.
  const takesFingers = () => {
    for (let view: Element | null = field; view; view = view.parentElement)
      if (getComputedStyle(view).pointerEvents === 'none') return false;
    return true;
  };
  // The style may follow the new height with a delay, so the check is repeated until it fits:
  // touches are expected at 300 and refused at 0.
  const moveKeyboard = async (height: number) => {
    keyboard.set(height);
    await waitFor(() => expect(takesFingers()).toBe(height > 0));
  };
  // With the keyboard down, the field is already rendered but cannot be touched.
  expect(takesFingers()).toBe(false);
  await moveKeyboard(300);
  // Screen readers find it, too.
  expect(screen.getByRole('textbox')).toBe(field);
  // Going back down must close it to touches again.
  await moveKeyboard(0);
});
