// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';

import { LoadingModal } from './LoadingModal';

test('a text stands below the logo only when there is one', () => {
  // An empty string counts as no text: the accessible name falls back to "Loading", and nothing is
  // drawn that would add to textContent.
  const { rerender } = render(<LoadingModal loadingText="" />);
  expect(screen.getByRole('progressbar', { name: 'Loading' }).textContent).toBe('');
  rerender(<LoadingModal loadingText="Sit tight!" />);
  expect(screen.getByText('Sit tight!')).toBeDefined();
});
