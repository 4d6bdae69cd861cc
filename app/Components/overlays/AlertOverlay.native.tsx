import { useLayoutEffect, type ComponentProps } from 'react';
import { Keyboard, Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import { commonStyles } from '../../foundation/styles';
import { FadeIn } from '../festive/FadeIn';
import { CardOverlay, DimmedScreen } from './CardOverlay';

/**
 * Over an open menu or card iOS shows only what opens out of it. An alert opens out of none: it would never appear, and
 * hold up all that come after it.
 */
function OverWindow({ isVisible, ...card }: ComponentProps<typeof CardOverlay>) {
  // The keyboard of the screen below would stay, and cover the buttons of a tall alert. Its own field asks for it later.
  useLayoutEffect(() => {
    if (isVisible) Keyboard.dismiss();
  }, [isVisible]);
  return (
    isVisible && (
      <FullWindowOverlay>
        <FadeIn style={commonStyles.flex}>
          <DimmedScreen {...card} />
        </FadeIn>
      </FullWindowOverlay>
    )
  );
}

export const AlertOverlay = Platform.OS === 'ios' ? OverWindow : CardOverlay;
