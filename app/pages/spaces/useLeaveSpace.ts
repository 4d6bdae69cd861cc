/*
 * Gives a handler that leaves the room, after a confirmation where one is due.
 */
import { Platform } from 'react-native';
import { useDispatch } from 'react-redux';

import { confirm } from '../../foundation/alert';
import { logError } from '../../foundation/log';
import { useTSelector } from '../../hooks/useTSelector';
import { selectLeavesApp } from '../../state/selectors/spaces';
import { spaceLeave } from '../../state/slices/spaces';

/** Leaves the room, and asks first where that signs out. */
export function useLeaveSpace({ asksAlways = false } = {}) {
  const dispatch = useDispatch();
  const leavesApp = useTSelector(selectLeavesApp);
  const leave = async () => {
    // With neither flag set the dialog is skipped. If both are set, the text about logging out
    // wins, being the graver outcome.
    const isSure =
      !(leavesApp || asksAlways) ||
      (await confirm({
        title: Platform.OS === 'android' ? '😔' : '🥺',
        text: leavesApp ? 'Are you sure you want to log out?' : 'Are you sure you want to leave this Space?',
        confirm: 'Leave',
      }));
    if (isSure) dispatch(spaceLeave());
  };
  // Callers get no promise; a failure is logged and nobody leaves.
  return () => void leave().catch(logError);
}
