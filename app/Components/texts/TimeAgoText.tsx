import { memo } from 'react';
import { Text, type TextProps } from 'react-native';

import { startOfMinute, timeAgo } from '../../foundation/dates';
import { AtPresent } from './AtPresent';

interface Props extends TextProps {
  timeIso: string;
  /** 5m */
  short?: boolean;
}

/** What has just happened, or by a clock ahead of this device's, is no age old. */
const ageOf = (timeIso: string, nowMs: number, short?: boolean) =>
  timeAgo(Math.min(Date.parse(timeIso), nowMs), nowMs, short);

/** "5 minutes ago", and soon "6 minutes ago"; also within another text. */
export const TimeAgoText = memo(function TimeAgoText({ timeIso, short, ...rest }: Props) {
  return (
    <Text {...rest}>
      <AtPresent>{nowMs => ageOf(timeIso, startOfMinute(nowMs), short)}</AtPresent>
    </Text>
  );
});
