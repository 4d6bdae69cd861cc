import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { withoutFullStop, type HandleChosen } from '../../foundation/handles';
import { useDebouncedVal } from '../../hooks/timing';
import type { Pk } from '../../state/records';
import { keepsFocus } from './composerInBrowser';
import { HandleAutocompleter } from './HandleAutocompleter';

interface Props {
  /** What has been typed of a handle before the cursor. */
  handle: string;
  /** Somebody is being mentioned, though no letter is there yet. */
  hasStarted: boolean;
  onSelectHandle: HandleChosen;
  convoPk?: Pk | null;
}

/** Offers people above the field in which one of them is being mentioned. */
export const MentionPanel = memo(function MentionPanel({ handle, hasStarted, ...rest }: Props) {
  const searchedHandle = useDebouncedVal(withoutFullStop(handle));
  if (!searchedHandle && !handle && !hasStarted) return null;
  return (
    <View {...keepsFocus} style={styles.panel}>
      <HandleAutocompleter {...rest} searchText={searchedHandle} style={styles.people} />
    </View>
  );
});

const styles = StyleSheet.create({
  // Where there is little room above a keyboard, the field below it stays in sight.
  panel: { flexShrink: 1 },
  people: { flexShrink: 1, height: 200 },
});
