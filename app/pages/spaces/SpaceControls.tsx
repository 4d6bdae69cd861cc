/*
 * Draws the control bar of a room and turns its presses into store actions. What it shows follows
 * the store: the circle buttons replace a spinner once the socket is connected, and the decorate
 * button depends on the environment or on the user being in the dev team. The bar reports its
 * layout to the parent, which keeps other overlays above it.
 */
import { StyleSheet, Text, View, type LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton, type OkoIconButtonProps } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { OkoActivityIndicator } from '../../Components/lists/OkoActivityIndicator';
import { sendEventWithName } from '../../foundation/analytics';
import getEnvironment from '../../foundation/environment';
import { triggerHaptic } from '../../foundation/haptics';
import { palette } from '../../foundation/theme';
import { useThrottle } from '../../hooks/timing';
import { useTSelector } from '../../hooks/useTSelector';
import { isShallowEqual } from '../../state/equality';
import { selectIsDevTeam } from '../../state/selectors/core';
import { getActiveCircle, getAudioMode, selectZoneMakerVisible } from '../../state/selectors/spaces';
import { setMainSheetVisible, setZoneMakerVisible } from '../../state/slices/spaceNav';
import {
  circleCreate,
  circleJoin,
  setShowLivestreamControls,
  showSpaceSelfMenu,
  spaceShareCurrent,
} from '../../state/slices/spaces';
import { useLeaveSpace } from './useLeaveSpace';

/**
 * Shortest time between two accepted presses on the same circle button.
 */
const CIRCLE_EVERY_MS = 1000;

/**
 * The spread sits between the two fixed props on purpose: a caller may override iconColor, but
 * style comes last and cannot be replaced.
 */
const StyledIconButton = (props: OkoIconButtonProps) => (
  <OkoIconButton iconColor="white" {...props} style={styles.icon} />
);

/** Ways into a circle; grey while the user stands in one. */
function CircleButtons() {
  const dispatch = useDispatch();
  // Disables both join and create while a circle is active. The chat button stays usable.
  const isInCircle = useTSelector(state => !!getActiveCircle(state));
  // Null until the space record is there, and the analytics events then carry null.
  const spacePk = useTSelector(({ spaces }) => spaces.space?.pk ?? null);
  // Throttled so that a quick double press does not ask for two joins. The event records the
  // press, not whether joining worked.
  const join = useThrottle(() => {
    dispatch(circleJoin());
    sendEventWithName('spacesCircleJoinPress', { spacePk });
  }, CIRCLE_EVERY_MS);
  // Has a throttle of its own, so a press on join does not hold back a press on create.
  const create = useThrottle(() => {
    dispatch(circleCreate());
    sendEventWithName('spacesCircleCreatePress', { spacePk });
  }, CIRCLE_EVERY_MS);
  // The const assertion keeps mode as the literal 'outlined' instead of widening it to string,
  // which the button's prop type could refuse. The label, state and handler are given per button
  // after the spread.
  const look = { mode: 'outlined', compact: true, color: 'white', style: styles.button } as const;
  return (
    <>
      <Button {...look} text="join" icon="video" disabled={isInCircle} onPress={join} />
      <Button
        {...look}
        text="+"
        aria-label="New circle"
        icon="video"
        disabled={isInCircle}
        onPress={create}
      />
      <Button
        {...look}
        text="chat"
        onPress={() => {
          triggerHaptic();
          dispatch(showSpaceSelfMenu(true));
        }}
      />
    </>
  );
}

/** In the app that has nothing but rooms, the room's name leads to all others. */
function SpaceName() {
  const dispatch = useDispatch();
  const name = useTSelector(({ spaces }) => spaces.space?.name);
  // The room's own colour for the bar under its name; without one the accent colour is used.
  const color = useTSelector(({ spaces }) => spaces.space?.theme_color);
  const open = () => {
    triggerHaptic();
    dispatch(setMainSheetVisible(true));
  };
  return (
    <View style={styles.end}>
      <PressableOpacity role="button" hasHitSlop onPress={open} style={styles.nameFrame}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <View style={[styles.nameBar, { backgroundColor: color ?? palette.accent }]} />
      </PressableOpacity>
    </View>
  );
}

/** The bar along the lower edge of a room. */
export function SpaceControls({ onLayout }: { onLayout: (event: LayoutChangeEvent) => void }) {
  const dispatch = useDispatch();
  const { bottom } = useSafeAreaInsets();
  // The selector builds a new object on every run, so the shallow comparison is needed: by
  // reference the result would always differ, and the bar would render again after every store
  // change.
  const { isConnected, isDancing, hasStreamPanel, hasZoneMaker, mayDecorate } = useTSelector(
    state => ({
      isConnected: state.spaces.wsConnected,
      isDancing: getAudioMode(state) === 'dance',
      hasStreamPanel: state.spaces.showLivestreamControls,
      hasZoneMaker: selectZoneMakerVisible(state),
      mayDecorate: getEnvironment.justSpaces || selectIsDevTeam(state),
    }),
    isShallowEqual,
  );
  // Sets the opposite of the value last rendered, which is also what marks the button as selected.
  const toggleStreamPanel = () => {
    triggerHaptic();
    dispatch(setShowLivestreamControls(!hasStreamPanel));
  };
  // The same hook serves the back button of the entrance, so both ways out behave alike.
  const leave = useLeaveSpace();
  return (
    <View onLayout={onLayout} style={[styles.bar, { paddingBottom: bottom + 4 }]}>
      <StyledIconButton icon="exit-run" label="Leave" onPress={leave} />
      <View>
        <StyledIconButton
          icon="music"
          label="Sound"
          animated
          selected={hasStreamPanel}
          onPress={toggleStreamPanel}
        />
        {isDancing && <View style={styles.dancing} />}
      </View>
      <StyledIconButton icon="share" label="Share" onPress={() => dispatch(spaceShareCurrent('SpaceMenu'))} />
      {mayDecorate && (
        <StyledIconButton
          icon="image"
          label="Decorate"
          onPress={() => dispatch(setZoneMakerVisible(!hasZoneMaker))}
        />
      )}
      {isConnected ? <CircleButtons /> : <OkoActivityIndicator size={32} style={styles.waiting} />}
      {getEnvironment.justSpaces && <SpaceName />}
    </View>
  );
}

/**
 * The bar wraps, so its height can change; this is why the parent measures it instead of assuming
 * a number. The room's name asks for a basis of 80 and then grows into what is left of its row,
 * moving to the next row when 80 does not fit.
 */
const styles = StyleSheet.create({
  bar: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingTop: 4,
    paddingHorizontal: 4,
    backgroundColor: 'black',
  },
  icon: { marginHorizontal: 2, marginVertical: 4 },
  dancing: {
    position: 'absolute',
    top: 4,
    left: 12,
    right: 12,
    height: 4,
    borderRadius: 2,
    backgroundColor: palette.primary,
    pointerEvents: 'none',
  },
  button: { paddingHorizontal: 8, marginHorizontal: 2, gap: 4 },
  waiting: { marginHorizontal: 16 },
  end: { flexGrow: 1, flexShrink: 1, flexBasis: 80, alignItems: 'flex-end', padding: 4 },
  nameFrame: { maxWidth: '100%' },
  name: { fontSize: 14, color: palette.text },
  nameBar: { height: 3 },
});
