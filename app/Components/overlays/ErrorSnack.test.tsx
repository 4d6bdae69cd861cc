// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { ErrorSnack } from './ErrorSnack';

test('a failure shows again when trying again did not help', () => {
  const onTryAgain = vi.fn<() => void>();
  const snack = (text?: string) => <ErrorSnack text={text} onTryAgain={onTryAgain} />;
  const { rerender } = render(snack("Couldn't load"));
  fireEvent.click(screen.getByRole('button', { name: 'Try Again' }));
  expect(onTryAgain).toHaveBeenCalledOnce();
  expect(screen.queryByRole('alert')).toBeNull();
  // The gap without a text is what brings the snack back. The same text given again at once would
  // equal the remembered one, and the snack would stay dismissed.
  rerender(snack());
  rerender(snack("Couldn't load"));
  expect(screen.getByRole('alert').textContent).toBe("Couldn't load");
});
