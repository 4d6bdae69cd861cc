// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { otherPages } from '../../platform/otherPages';
import { Boundary } from './Boundary';
import { lazyComponent } from './lazyComponent';

// Fake timers let both waits of a minute pass at once. Nothing answers during them, so each ends
// with the failure that LazyComponent throws to the Boundary.
test('code that never answers can be asked for again, and then loads the page anew unless it has come', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const startOver = vi.spyOn(otherPages, 'startOverOnline').mockImplementation(() => {});
  // Each load replaces this, so after the second try it answers the second request.
  let answer: (page: () => string) => void = () => {};
  const Page = lazyComponent(() => new Promise<() => string>(resolve => (answer = resolve)));
  render(
    <Boundary
      name="page"
      renderFallback={(tryAgain, isCodeMissing) => isCodeMissing && <button onClick={tryAgain} />}
    >
      <Page />
    </Boundary>,
  );
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  await wait(60_000);
  fireEvent.click(screen.getByRole('button'));
  expect(screen.queryByRole('button')).toBeNull();
  await wait(60_000);
  expect(startOver).toHaveBeenCalledOnce();

  // The late answer still fills what lazyComponent remembers, so the next try draws the page
  // without loading again.
  answer(() => 'here');
  await wait(0);
  fireEvent.click(screen.getByRole('button'));
  screen.getByText('here');
});
