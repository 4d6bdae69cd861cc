import { memo } from 'react';

import { BouncyButton, type BouncyButtonProps } from './BouncyButton';

const hey = require('../../../assets/images/heyButton.png') as number;

/** Says Hey to somebody. */
export const HeyButton = memo(function HeyButton({
  label = 'Hey',
  ...rest
}: Omit<BouncyButtonProps, 'imageSource' | 'label'> & { label?: string }) {
  return <BouncyButton {...rest} label={label} imageSource={hey} />;
});
