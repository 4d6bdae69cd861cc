import { memo } from 'react';
import { Text, type TextProps } from 'react-native';

import { timeAgo } from '../../foundation/dates';
import { AtPresent } from './AtPresent';

interface Props extends TextProps {
  timeIso: string;
  /** 5m */
  short?: boolean;
}

/** "5 minutes ago", and soon "6 minutes ago"; also within another text. */
export const TimeAgoText = memo(function TimeAgoText({ timeIso, short, ...rest }: Props) {
  return (
    <Text {...rest}>
      {/* The server's clock may be ahead of this device's. */}
      <AtPresent>{nowMs => timeAgo(Math.min(Date.parse(timeIso), nowMs), nowMs, short)}</AtPresent>
    </Text>
  );
});
