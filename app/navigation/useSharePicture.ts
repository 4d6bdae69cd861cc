/*
 * Captures a mounted view as a picture, asks the caller for the other share parameters, and opens
 * the share sheet with both together. An error from either step is logged and shown as a snack.
 * The flag returned beside the call is true while this runs and is cleared on success and failure
 * alike.
 */
import { useState, type RefObject } from 'react';
import type { View } from 'react-native';
import { useDispatch } from 'react-redux';

import { plainWords } from '../foundation/errors';
import { logError } from '../foundation/log';
import { parseB64 } from '../foundation/wording';
import { viewCapture } from '../platform/viewCapture';
import type { RouteParams } from '../state/navigationActions';
import { rememberScreen } from '../state/sequels';
import { enqueueGlobalSnack } from '../state/slices/globalSnacks';
import { showShareSheet } from './helpers';

type ShareParams = RouteParams['shareSheet'];

/** Gives a call that opens the share sheet with a picture of a view, one at a time. */
export function useSharePicture(
  view: RefObject<View | null>,
  describe: () => Promise<ShareParams> | ShareParams,
) {
  const dispatch = useDispatch();
  const [isSharing, setIsSharing] = useState(false);
  const share = async () => {
    if (!view.current || isSharing) return;
    setIsSharing(true);
    // Taken before the first await and asked only once the picture and the parameters are there;
    // if the answer is false by then, the sheet stays closed.
    const isInFront = rememberScreen();
    try {
      const picture = await viewCapture.toPng(view.current);
      const params = await describe();
      // The picture comes last in the spread, so it replaces a url that describe() may have given.
      const shareOptions = { ...params.shareOptions, url: parseB64(picture) };
      if (isInFront()) showShareSheet({ ...params, shareOptions });
    } catch (error) {
      logError(error);
      dispatch(enqueueGlobalSnack({ text: plainWords(error) }));
    } finally {
      setIsSharing(false);
    }
  };
  return [share, isSharing] as const;
}
