import { memo, useCallback, useState } from 'react';
import { Text, type TextProps } from 'react-native';

import { timeAgo } from '../../foundation/dates';
import { useInterval } from '../../hooks/timing';

interface Props extends TextProps {
  timeIso: string;
  updateIntervalMs?: number;
}

/** "5 minutes ago", and soon "6 minutes ago". */
export const TimeAgoText = memo(function TimeAgoText({ timeIso, updateIntervalMs = 60_000, ...rest }: Props) {
  const [, redraw] = useState(0);
  useInterval(
    useCallback(() => redraw(count => count + 1), []),
    updateIntervalMs,
  );
  return <Text {...rest}>{timeAgo(timeIso)}</Text>;
});
