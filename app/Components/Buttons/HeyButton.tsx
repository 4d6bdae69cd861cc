/*
 * Ties `BouncyButton` to three bundled pictures, each with a spoken name of its own that a caller
 * may replace.
 */
import { memo } from 'react';

import { BouncyButton, type BouncyButtonProps } from './BouncyButton';

const hey = require('../../../assets/images/heyButton.png') as number;
const superHey = require('../../../assets/images/superHeyButton.png') as number;
const skip = require('../../../assets/images/skipButton.png') as number;

/**
 * The picture can't be passed in, and the name becomes optional.
 */
type Props = Omit<BouncyButtonProps, 'imageSource' | 'label'> & { label?: string };

/** Says Hey to somebody. */
export const HeyButton = memo(function HeyButton({ label = 'Hey', ...rest }: Props) {
  // Name and picture come after the spread, so nothing in `rest` can replace them.
  return <BouncyButton {...rest} label={label} imageSource={hey} />;
});

/** Says Hey so that the other one hears of it. */
export const SuperCrushButton = memo(function SuperCrushButton({ label = 'Super Hey', ...rest }: Props) {
  return <BouncyButton {...rest} label={label} imageSource={superHey} />;
});

export const PotentialSkipButton = ({ label = 'Skip', ...rest }: Props) => (
  <BouncyButton {...rest} label={label} imageSource={skip} />
);
