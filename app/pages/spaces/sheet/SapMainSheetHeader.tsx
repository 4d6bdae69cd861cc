/*
 * Draws the top row of a space's main sheet: leaving on the left, sharing and closing on the
 * right. Between them stand either shortcuts to other places or the name of the space, as
 * getEnvironment.justSpaces decides. The row keeps no state of its own: what it shows comes from
 * the store, and its buttons dispatch to the store or, for leaving, call the handler from
 * useLeaveSpace.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import getEnvironment from '../../../foundation/environment';
import { palette } from '../../../foundation/theme';
import { useCurrentPeepPk } from '../../../hooks/lookups';
import { useTSelector } from '../../../hooks/useTSelector';
import { openUrl } from '../../../state/navigationActions';
import { selectLeavesApp } from '../../../state/selectors/spaces';
import { goToOwnSpace, setMainSheetVisible } from '../../../state/slices/spaceNav';
import { spaceShareCurrent } from '../../../state/slices/spaces';
import { useLeaveSpace } from '../useLeaveSpace';

export const SHEET_HEADER_HEIGHT = 56;

/** The community that the rooms' people meet in. */
const ROOMS_BUBBLE = 'zephora://bubbles/23';

/** Where else to go in the app that has nothing but rooms. */
function Places() {
  const dispatch = useDispatch();
  // Without a pk the Profile button is left out, while the other three stay.
  const ownPk = useCurrentPeepPk();
  const isAtHome = useTSelector(selectLeavesApp);
  // Returns a handler, so the dispatch waits for the press instead of running while the buttons
  // are drawn.
  const open = (url: string) => () => dispatch(openUrl({ url }));
  return (
    <>
      {!!ownPk && <OkoIconButton icon="account" label="Profile" onPress={open('zephora://profile')} />}
      <OkoIconButton
        icon="home-variant-outline"
        label="Your Space"
        // To go there once more would end their talk.
        onPress={() => dispatch(isAtHome ? setMainSheetVisible(false) : goToOwnSpace())}
      />
      <OkoIconButton icon="seat" label="Community" onPress={open(ROOMS_BUBBLE)} />
      <OkoIconButton icon="chat" label="Chats" onPress={open('zephora://convos')} />
    </>
  );
}

function SpaceName() {
  // With no space in the store both selectors give undefined: the name is then blank and the bar
  // takes the accent colour.
  const name = useTSelector(({ spaces }) => spaces.space?.name);
  const color = useTSelector(({ spaces }) => spaces.space?.theme_color);
  return (
    <View style={styles.name}>
      <Text numberOfLines={1} style={styles.nameText}>
        {name}
      </Text>
      <View style={[styles.nameBar, { backgroundColor: color ?? palette.accent }]} />
    </View>
  );
}

export function SapMainSheetHeader() {
  const dispatch = useDispatch();
  // Asks even where leaving does not log out, which the hook by default does without a question.
  const leave = useLeaveSpace({ asksAlways: true });
  return (
    <View style={styles.header}>
      <OkoIconButton icon="exit-run" label="Leave" onPress={leave} />
      {getEnvironment.justSpaces ? <Places /> : <SpaceName />}
      <View style={styles.gap} />
      <OkoIconButton
        icon="share-variant"
        label="Share"
        onPress={() => dispatch(spaceShareCurrent('SpaceMenu'))}
      />
      <OkoIconButton icon="chevron-down" label="Close" onPress={() => dispatch(setMainSheetVisible(false))} />
    </View>
  );
}

/**
 * The gap takes the free width and so pushes Share and Close to the right edge; the name may
 * shrink, so a long one is cut to its one line.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', height: SHEET_HEADER_HEIGHT, paddingHorizontal: 4 },
  gap: { flex: 1 },
  name: { flexShrink: 1 },
  nameText: { fontSize: 14, color: palette.text },
  nameBar: { height: 3 },
});
