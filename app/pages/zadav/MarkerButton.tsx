import type { ComponentProps } from 'react';

import { PressableButton } from '../../Components/Buttons/PressableButton';

const ANYWHERE = 10_000;

/**
 * A button in a marker. Only the map knows where on an iPhone's screen that is: a finger that trembles would count as
 * one that has left the button.
 */
export const MarkerButton = (props: ComponentProps<typeof PressableButton>) => (
  <PressableButton pressRetentionOffset={ANYWHERE} {...props} />
);
