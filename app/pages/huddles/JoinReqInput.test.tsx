// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import rootReducer from '../../state/rootReducer';
import { JoinReqInput } from './JoinReqInput';

// Vitest lifts this call above the imports, so the replacement is in place before the component
// and the reducer are loaded.
vi.mock('../../platform/location', () => ({ location: {} }));

test('what is typed is announced to be posted, and blanks are no answer', () => {
  render(
    <Provider store={createStore(rootReducer, stateWith({}))}>
      <JoinReqInput convoPk={null} joinReqType="QUESTION" joinReqText="Tomato?" joinHuddle={vi.fn()} />
    </Provider>,
  );
  // The pattern is tied to the start alone, because the hint follows the title in the button's
  // name and changes during the test.
  const join = screen.getByRole('button', { name: /^Join Group Chat/ });
  expect(join.textContent).toContain('You must answer the question to join');
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  // Two blanks are a non-empty string, so the hint moves on, yet they do not count as an answer
  // and the button stays locked.
  type('  ');
  expect(join.textContent).toContain('Your answer will be posted to the group chat');
  expect(join.getAttribute('aria-disabled')).toBe('true');
  type('Tomato');
  expect(join.getAttribute('aria-disabled')).not.toBe('true');
});
