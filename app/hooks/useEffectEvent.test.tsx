// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { memo, useEffect } from 'react';
import { expect, test } from 'vitest';

import { useEffectEvent } from './useEffectEvent';

test('a listener of a memoised component sees what the component was given last', () => {
  let ask = () => '';
  const Memoised = memo(function Memoised({ name }: { name: string }) {
    const answer = useEffectEvent(() => name);
    // With no dependencies the effect runs once and keeps the `answer` of the first render. It can
    // only say "second" because that function reads the latest handler.
    useEffect(() => {
      ask = () => answer();
    }, []);
    return null;
  });
  const { rerender } = render(<Memoised name="first" />);
  rerender(<Memoised name="second" />);
  expect(ask()).toBe('second');
});
