import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';
import { Dimensions, type View } from 'react-native';
import { useDispatch } from 'react-redux';

import { now } from '../foundation/clock';
import type { Frame } from '../foundation/geometry';
import { log, rlog } from '../foundation/log';
import { pushRoute } from '../state/navigationActions';
import { overlays } from '../state/sequels';
import { tutorialVars, type TutorialKey } from '../state/slices/tutorial';
import { measureInWindow } from './measure';
import { useEffectEvent } from './useEffectEvent';
import { useTSelector } from './useTSelector';

/** An empty view has no width; one that was scrolled away would take the hint and its button with it. */
function isInSight({ y, width, height }: Frame): boolean {
  return width > 0 && y + height > 0 && y < Dimensions.get('window').height;
}

/** Gives a call that darkens the screen but for one view, and explains that view. */
export function useShowTooltip(title: string, text: string) {
  const navigation = useNavigation();
  const dispatch = useDispatch();
  const tooltipSourceRef = useRef<View>(null);

  const showTooltip = useCallback(
    async (onDismiss: () => void) => {
      if (!navigation.isFocused()) return;
      const startMs = now();
      const highlightedCoords = await measureInWindow(tooltipSourceRef);
      if (!highlightedCoords) {
        log(
          `ref for tooltip with title="${title}" and text="${text}" needs tooltipSourceRef bound to a view that can be measured.`,
          true,
        );
        return;
      }
      // The hint waits for a visit where there is something to see.
      if (!isInSight(highlightedCoords)) return;
      rlog.debug(`Measured the tooltip's source in ${now() - startMs}ms`);
      if (navigation.isFocused())
        dispatch(pushRoute('tooltipModal', { title, text, onDismiss, highlightedCoords }));
      else rlog.debug('tooltipModal not shown because navigation is not focused.');
    },
    [dispatch, navigation, text, title],
  );

  return { showTooltip, tooltipSourceRef };
}

interface TutorialOptions {
  onDismiss?: () => void;
  /** Runs on each visit once the tutorial has been completed. */
  onNoShow?: () => void;
  text?: string;
  title?: string;
  /** Points at a view, the one that `tooltipSourceRef` is bound to, instead of opening a card. */
  tooltip?: boolean;
  /** Waits until this one is completed. */
  dependsOn?: TutorialKey;
  delay?: number;
}

/** Explains a screen to those who see it for the first time. Only the dismissal completes a tutorial. */
export function useTutorial(key: TutorialKey | null, options: TutorialOptions = {}) {
  const { tooltip, dependsOn, delay } = options;
  const dispatch = useDispatch();
  const isFocused = useIsFocused();
  const isCompleted = useTSelector(state => !!key && state.tutorial[key]);
  const mayShow = useTSelector(state => !dependsOn || state.tutorial[dependsOn]);
  const vars = key && tutorialVars(key);
  const { showTooltip, tooltipSourceRef } = useShowTooltip(
    vars?.tutorialTitle ?? '',
    vars?.tutorialText ?? '',
  );

  const show = useEffectEvent(() => {
    if (!vars) return;
    const complete = () => dispatch(vars.completeTutorialAction);
    if (tooltip) {
      void showTooltip(complete);
      return;
    }
    dispatch(
      pushRoute('tutorialModal', {
        title: options.title ?? vars.tutorialTitle,
        text: options.text ?? vars.tutorialText,
        textEmph: vars.tutorialTextEmph,
        isFirstEncounter: key === 'FirstEncounter',
        onDismiss: () => {
          complete();
          options.onDismiss?.();
        },
      }),
    );
  });
  const skip = useEffectEvent(() => options.onNoShow?.());

  // The callbacks and texts may be new in every render; only what decides on showing counts.
  useEffect(() => {
    if (!isFocused || !key || !mayShow) return undefined;
    if (isCompleted) {
      skip();
      return undefined;
    }
    if (!delay) {
      show();
      return undefined;
    }
    const timer = setInterval(() => {
      // It would close the menu that the user has opened meanwhile, or what they write there.
      if (overlays.open) return;
      clearInterval(timer);
      show();
    }, delay);
    return () => clearInterval(timer);
  }, [isFocused, key, mayShow, isCompleted, delay, tooltip]);

  return { tooltipSourceRef };
}
