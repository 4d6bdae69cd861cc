/*
 * Draws a cell shaped like a story's, ringed by the fixed tutorial colours, and opens the tutorial
 * when pressed. The ring and cell sizes go along with the press event to showStoryTutorial, so
 * they must match what is drawn here. It takes no props, so memo keeps it from being drawn again
 * with its parent.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';

import { zephoraOko1 } from '../../foundation/images';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { showStoryTutorial } from '../../navigation/helpers';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { Image } from '../media/Image';
import { StoryRing, TUTORIAL_COLORS_ID } from './StoryGradient';

/**
 * Leaves (102 - 80) / 2 = 11 points on either side of the ring.
 */
const CELL_WIDTH = 102;
const RING_SIZE = 80;
const RING_WIDTH = 3;
/**
 * 80 - 2 * 3 = 74, so 3 points of the gradient show around the image.
 */
const FACE = RING_SIZE - 2 * RING_WIDTH;

/** Opens the story that explains stories. */
export const PlanStoryExplainerCell = memo(function PlanStoryExplainerCell() {
  return (
    <PressableOpacity onPress={event => showStoryTutorial(event, RING_SIZE, CELL_WIDTH)} style={styles.cell}>
      <StoryRing planId={TUTORIAL_COLORS_ID} size={RING_SIZE}>
        <Image source={zephoraOko1} tintColor="#999999" contentFit="contain" style={styles.oko} />
      </StoryRing>
      <Text numberOfLines={1} style={styles.text}>
        what are plans?
      </Text>
    </PressableOpacity>
  );
});

const styles = StyleSheet.create({
  cell: { width: CELL_WIDTH, alignItems: 'center' },
  oko: {
    width: FACE,
    height: FACE,
    borderRadius: FACE / 2,
    borderWidth: RING_WIDTH,
    borderColor: palette.background,
    backgroundColor: palette.background,
  },
  text: { ...type.caption, fontSize: 11, fontWeight: '500', marginTop: 6, color: palette.text },
});
