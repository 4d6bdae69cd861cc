/*
 * Wraps the dialog frame and gives it a default way out, which pops the current route. The frame
 * and the optional X button share one close function, so both leave alike.
 */
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { popRoute } from '../../state/navigationActions';
import { XButton } from '../Buttons/OkoIconButton';
import { DialogFrame, type CardProps, type CardTitle } from './DialogFrame';

type Props = Omit<CardProps, 'closeButton'> &
  CardTitle & {
    /** Leaves the card's route unless told otherwise. */
    onClose?: () => void;
    hasCloseButton?: boolean;
  };

/** A card that lies over a dimmed screen. */
export function ModalCard({ onClose, hasCloseButton = false, ...rest }: Props) {
  const dispatch = useDispatch();
  // A given `onClose` replaces the pop, so it must leave the route itself if that is wanted.
  const close = onClose ?? (() => dispatch(popRoute()));
  return (
    <DialogFrame
      {...rest}
      onClose={close}
      closeButton={hasCloseButton && <XButton onPress={close} color={palette.textMedium} />}
    />
  );
}
