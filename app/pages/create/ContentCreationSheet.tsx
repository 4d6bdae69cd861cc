/*
 * Shows a sheet of things to make, each a cell with an icon or picture, a text and a press
 * handler. Cells lead away in two ways: Post and Festival Album replace the sheet in the
 * navigation stack by their screen, while Group Chat, Event and Plan go to a url. Plan alone has a
 * condition: while plans are closed its press shows a tutorial, and its detail line can tell when
 * they open.
 */
import { StackActions } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type GestureResponderEvent } from 'react-native';

import { PressableButton } from '../../Components/Buttons/PressableButton';
import { Icon, type IconName } from '../../Components/media/Icon';
import { MenuSheet } from '../../Components/overlays/MenuSheet';
import { PlanOwnStoryCell } from '../../Components/plans/PlanOwnStoryCell';
import { AtPresent } from '../../Components/texts/AtPresent';
import { timeAgo } from '../../foundation/dates';
import { LINE_BELOW } from '../../foundation/styles';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCanCreatePlan } from '../../hooks/planCreation';
import { useGoToUrl } from '../../hooks/useGoToUrl';
import { showStoryTutorial } from '../../navigation/helpers';
import type { ScreenProps } from '../../navigation/screenProps';
import type { RouteParams } from '../../state/navigationActions';

/**
 * Used by the layout and by the tutorial: it is the width of the icon column, and PlanCell passes
 * it to showStoryTutorial, so both follow a change here.
 */
const ICON_COLUMN = 40;
/**
 * Has to fit the icon column: centred in its 40, an image of 36 leaves 2 on either side.
 */
const STORY_SIZE = 36;

interface CreateCellProps {
  text: string;
  /**
   * A node rather than a string, so that PlanCell can put a live time in it. False is a node too
   * and draws nothing, which lets a caller write a condition in front.
   */
  detailText?: ReactNode;
  /**
   * Drawn inside the button, so that a press on it counts as a press on the cell.
   */
  icon?: IconName;
  /** Stands in the icon's place and takes its own presses. */
  picture?: ReactNode;
  /**
   * Gets the press event because PlanCell hands it on to showStoryTutorial; the other cells ignore
   * it.
   */
  onPress: (event: GestureResponderEvent) => void;
}

/**
 * The picture is a sibling of the button and the icon a child of it, which is what gives the
 * picture its own presses. Both use the same column style, so the texts line up whichever of the
 * two is given. A cell is meant to have one of them: with both, two columns would stand side by
 * side and the text would start 40 further right.
 */
const CreateCell = ({ text, detailText, icon, picture, onPress }: CreateCellProps) => (
  <View style={styles.cell}>
    {picture && <View style={styles.icon}>{picture}</View>}
    <PressableButton onPress={onPress} style={styles.press}>
      {icon && (
        <View style={styles.icon}>
          <Icon name={icon} size={24} color={palette.icon} />
        </View>
      )}
      <View style={styles.texts}>
        <Text style={styles.text}>{text}</Text>
        {!!detailText && <Text style={type.caption}>{detailText}</Text>}
      </View>
    </PressableButton>
    <View style={styles.divider} />
  </View>
);

/** The weekly story, which can only be made on some days. */
function PlanCell() {
  const goToUrl = useGoToUrl();
  const { width } = useWindowDimensions();
  // The start may be missing while plans are closed. The detail line is then left out, and the
  // press still shows the tutorial.
  const { canCreatePlan, planCreationStart } = useCanCreatePlan();
  // AtPresent supplies nowMs, so the time in the detail line is worked out from the present moment
  // inside its child function.
  return (
    <CreateCell
      text="Plan"
      detailText={
        !canCreatePlan &&
        !!planCreationStart && (
          <>
            Plans open <AtPresent>{nowMs => timeAgo(planCreationStart, nowMs)}</AtPresent>
          </>
        )
      }
      picture={
        <PlanOwnStoryCell imageSize={STORY_SIZE} textVisible={false} innerRingColor={palette.surface} />
      }
      onPress={event =>
        canCreatePlan ? goToUrl('zephora://plans/create_story') : showStoryTutorial(event, ICON_COLUMN, width)
      }
    />
  );
}

/** Everything that the user can make. */
export default function ContentCreationSheet({ navigation }: ScreenProps<'contentCreationSheet'>) {
  const goToUrl = useGoToUrl();
  // Swaps the sheet for the named screen, so that going back from there does not lead to the sheet
  // again. The type parameter ties the params to the name: those of another screen do not compile.
  const replaceBy = <N extends keyof RouteParams>(name: N, params?: RouteParams[N]) =>
    navigation.dispatch(StackActions.replace(name, params));
  return (
    <MenuSheet aria-label="Create">
      <Text role="heading" style={styles.title}>
        Create
      </Text>
      <CreateCell
        text="Post"
        icon="post"
        onPress={() => replaceBy('forumThreadCreate', { otherCreateOptionsVisible: false })}
      />
      <PlanCell />
      <CreateCell text="Group Chat" icon="chat" onPress={() => goToUrl('zephora://huddles/create')} />
      <CreateCell text="Event" icon="calendar" onPress={() => goToUrl('zephora://bubble_suggestions')} />
      <CreateCell text="Festival Album" icon="image-multiple" onPress={() => replaceBy('createAlbumFt')} />
    </MenuSheet>
  );
}

/**
 * The divider starts where the text does: 12 of cell padding, 40 of icon column and 8 of text
 * margin make its left of 60. When one of these changes, that number has to change with it.
 */
const styles = StyleSheet.create({
  title: {
    paddingVertical: 12,
    ...LINE_BELOW,
    color: palette.text,
    fontSize: 18,
    fontWeight: '700',
    textAlign: 'center',
  },
  cell: { flexDirection: 'row', alignItems: 'center', height: 60, paddingLeft: 12 },
  press: { flex: 1, flexDirection: 'row', alignItems: 'center', height: '100%' },
  icon: { width: ICON_COLUMN, alignItems: 'center' },
  texts: { flex: 1, marginLeft: 8 },
  text: { color: palette.text, fontSize: 18, fontWeight: '500' },
  divider: {
    position: 'absolute',
    left: 60,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
    backgroundColor: palette.divider,
  },
});
