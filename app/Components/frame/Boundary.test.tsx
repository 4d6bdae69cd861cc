// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { otherPages } from '../../platform/otherPages';
import { Boundary } from './Boundary';

test('only code that stays missing after another try loads the page anew', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const startOver = vi.spyOn(otherPages, 'startOverOnline').mockImplementation(() => {});
  let missing: string | null = 'chat.js';
  const Code = () => {
    if (missing) throw new TypeError(`Failed to fetch dynamically imported module: ${missing}`);
    return 'here';
  };
  const app = () => (
    <Boundary name="app" renderFallback={tryAgain => <button onClick={tryAgain}>Try again</button>}>
      <Code />
    </Boundary>
  );
  const { rerender } = render(app());
  const tryAgain = () => fireEvent.click(screen.getByText('Try again'));
  // The first failure only showed the fallback. This click notes its message, and the same message
  // again loads the page anew.
  tryAgain();
  expect(startOver).toHaveBeenCalledOnce();
  missing = null;
  // The code is there now, so the content replaces the fallback.
  tryAgain();
  screen.getByText('here');

  // Another file makes another message, which does not match the one noted at the last click, so
  // the count stays at one.
  missing = 'map.js';
  // New elements make React draw Code again.
  rerender(app());
  screen.getByText('Try again');
  expect(startOver).toHaveBeenCalledOnce();
});
