import { memo } from 'react';

import { Icon, type IconName } from '../media/Icon';
import { LabelButton, type LabelButtonProps } from './LabelButton';

const ICON_SIZE = 20;

interface Props extends Omit<LabelButtonProps, 'renderIcon'> {
  icon?: IconName;
}

/** A labelled button in three strengths, with room for an icon. */
export const Button = memo(function Button({ icon, ...rest }: Props) {
  return (
    <LabelButton
      {...rest}
      renderIcon={icon && (color => <Icon name={icon} size={ICON_SIZE} color={color} />)}
    />
  );
});
