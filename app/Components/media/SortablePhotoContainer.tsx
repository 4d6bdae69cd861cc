/*
 * Lays profile photos out in a grid and lets the user reorder them by dragging, arrow keys or
 * accessibility actions. The container holds one Move while a photo is carried; from it
 * placeDuring works out where the other cells make room, without touching the stored list. A
 * PhotoCell follows the finger with shared values and reports through onHover and onDrop. Only a
 * drop on another place dispatches the new order. Throughout, an index is a photo's position in
 * the stored list, and a place is where its cell is drawn.
 */
import '../lists/mouseDrag';
import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { clamp, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useDispatch } from 'react-redux';

import { triggerHaptic } from '../../foundation/haptics';
import { springs, springTo } from '../../foundation/motion';
import { BLACK_PRESSED, palette, withAlpha } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useComponentWidth } from '../../hooks/layout';
import { useEffectEvent } from '../../hooks/useEffectEvent';
import { useTSelector } from '../../hooks/useTSelector';
import type { ProfilePhoto } from '../../state/requestConfs';
import { deletePhoto, setPhotos } from '../../state/slices/profileEditing';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { PressableButton } from '../Buttons/PressableButton';
import { OkoActivityIndicator } from '../lists/OkoActivityIndicator';
import { Icon } from './Icon';
import { Image } from './Image';

export const MOST_PHOTOS = 6;
const ADD_ICON_SIZE = 30;
const HELD_SCALE = 1.06;

// A finger scrolls unless it rests first; a mouse has a wheel for that.
const hasMouse = Platform.OS === 'web' && window.matchMedia('(pointer: fine)').matches;
/**
 * With 0 a mouse can drag without resting first.
 */
const HOLD_MS = hasMouse ? 0 : 250;

/**
 * Prefers the full-size address. The last || turns an empty string or null into undefined.
 */
const addressOf = (photo: ProfilePhoto) =>
  ('url' in photo ? photo.url : photo.image_full_url || photo.image_url) || undefined;
/**
 * Must stay the same when photos change order: React then keeps the cell with its shared values,
 * and it glides to its place instead of being mounted anew.
 */
const keyOf = (photo: ProfilePhoto) => String('url' in photo ? photo.url : photo.pk);

interface Move {
  from: number;
  /**
   * The index that the photo will have once it has been moved.
   */
  to: number;
}

/**
 * Takes the item out first, so the target counts in the shortened list: moving 0 to 2 in a, b, c,
 * d gives b, c, a, d. The given list stays unchanged.
 */
function moved<T>(list: readonly T[], { from, to }: Move): T[] {
  const others = list.filter((_, index) => index !== from);
  return [...others.slice(0, to), list[from], ...others.slice(to)];
}

/** Where an item stands while another one is held over a new place. */
function placeDuring(move: Move | null, index: number): number {
  if (!move) return index;
  if (index === move.from) return move.to;
  // Carried from 0 to 2, the photos at 1 and 2 step back to 0 and 1.
  if (index > move.from && index <= move.to) return index - 1;
  // Carried from 3 to 1, the photos at 1 and 2 step on to 2 and 3. Either way the places match the
  // order that moved produces.
  return index < move.from && index >= move.to ? index + 1 : index;
}

interface Grid {
  columns: number;
  /** The side of a cell with its share of the spacing. */
  side: number;
  spacing: number;
  /**
   * Counts photos without the add cell, so no photo can be dropped there.
   */
  count: number;
}

/**
 * Place 4 in three columns of side 100 is at x 100, y 100. It is a worklet because the end of a
 * drag calls it on the UI thread; rendering calls it, too.
 */
function spotOf(place: number, { columns, side }: Grid) {
  'worklet';
  return { x: (place % columns) * side, y: Math.floor(place / columns) * side };
}

/**
 * Takes a cell's upper left corner and rounds, so the place changes once the photo is half a cell
 * over. With side 100, three columns and five photos, a corner at 190, 110 means column 2 of row
 * 1, which is place 5, and is held to the last one, 4. The side must not be 0; the container draws
 * no cells before it has a width.
 */
function placeAt(x: number, y: number, { columns, side, count }: Grid): number {
  'worklet';
  const column = clamp(Math.round(x / side), 0, columns - 1);
  const row = Math.max(Math.round(y / side), 0);
  return Math.min(row * columns + column, count - 1);
}

const KEY_STEPS: Record<string, (columns: number) => number> = {
  ArrowLeft: () => -1,
  ArrowRight: () => 1,
  ArrowUp: columns => -columns,
  ArrowDown: columns => columns,
};

interface PhotoCellProps {
  photo: ProfilePhoto;
  index: number;
  place: number;
  grid: Grid;
  /** The held photo is over another place. */
  onHover: (place: number) => void;
  onDrop: (place: number) => void;
  onDelete: () => void;
}

function PhotoCell({ photo, index, place, grid, onHover, onDrop, onDelete }: PhotoCellProps) {
  const spot = spotOf(place, grid);
  // Takes the spot at mounting alone; later changes arrive through the effect below, as springs.
  const x = useSharedValue(spot.x);
  const y = useSharedValue(spot.y);
  const start = useSharedValue(spot);
  const isHeld = useSharedValue(false);
  // The place last reported, so that the React side is called when it changes and not on every
  // movement.
  const heldOver = useSharedValue(index);

  useEffect(() => {
    // A held photo gets a new place through its own hovering. Without this, a spring would pull it
    // out from under the finger.
    if (isHeld.get()) return;
    x.set(springTo(spot.x, springs.settle));
    y.set(springTo(spot.y, springs.settle));
  }, [isHeld, x, y, spot.x, spot.y]);

  const drag = Gesture.Pan()
    .activateAfterLongPress(HOLD_MS)
    .onStart(() => {
      isHeld.set(true);
      // Starts from where the cell is now, which may be midway through a spring; starting from its
      // spot would make it jump.
      start.set({ x: x.get(), y: y.get() });
      heldOver.set(index);
      // Reports its own index before any movement, so the page is already held still when the
      // photo is picked up.
      scheduleOnRN(onHover, index);
      scheduleOnRN(triggerHaptic);
    })
    .onUpdate(({ translationX, translationY }) => {
      x.set(start.get().x + translationX);
      y.set(start.get().y + translationY);
      const over = placeAt(x.get(), y.get(), grid);
      if (over === heldOver.get()) return;
      heldOver.set(over);
      scheduleOnRN(onHover, over);
    })
    .onFinalize(() => {
      // This runs for gestures that never became a drag as well; without the check a mere tap
      // would count as a drop.
      if (!isHeld.get()) return;
      isHeld.set(false);
      // The cell has to send itself home. Its place already changed while it was held, when the
      // effect stood aside, and a drop doesn't change it again, so the effect wouldn't run.
      const end = spotOf(heldOver.get(), grid);
      x.set(springTo(end.x, springs.settle));
      y.set(springTo(end.y, springs.settle));
      scheduleOnRN(onDrop, heldOver.get());
    });

  // The held photo is drawn above its neighbours and slightly larger.
  const motion = useAnimatedStyle(() => ({
    zIndex: isHeld.get() ? 1 : 0,
    transform: [
      { translateX: x.get() },
      { translateY: y.get() },
      { scale: springTo(isHeld.get() ? HELD_SCALE : 1, springs.settle) },
    ],
  }));

  // Goes straight to onDrop, with no hovering before. In three columns, right from 2 leads to 3 in
  // the next row, while down from 4 of five photos would be 7 and is ignored.
  const moveBy = (steps: number) => {
    const to = index + steps;
    if (to >= 0 && to < grid.count) onDrop(to);
  };
  const onKeyDown = (event: { key: string; preventDefault(): void }) => {
    const step = KEY_STEPS[event.key];
    if (!step) return;
    // Keeps the arrows from scrolling the page as well; keys without a step have returned before
    // and keep their effect.
    event.preventDefault();
    moveBy(step(grid.columns));
  };

  return (
    <Animated.View
      style={[styles.cell, { width: grid.side, height: grid.side, padding: grid.spacing / 2 }, motion]}
    >
      {/* Firefox would open its menu below a finger that holds the photo. */}
      <GestureDetector gesture={drag} touchAction="pan-y" enableContextMenu={false}>
        <View
          accessible
          role="img"
          aria-label={`Photo ${index + 1} of ${grid.count}${index === 0 ? ', your cover' : ''}`}
          accessibilityHint="Drag it to another place, or move it with the arrow keys"
          accessibilityActions={[
            { name: 'earlier', label: 'Move forward' },
            { name: 'later', label: 'Move back' },
          ]}
          onAccessibilityAction={({ nativeEvent }) => moveBy(nativeEvent.actionName === 'earlier' ? -1 : 1)}
          {...(Platform.OS === 'web' && { tabIndex: 0, onKeyDown })}
          style={styles.photo}
        >
          <Image source={{ uri: addressOf(photo) }} pointerEvents="none" style={StyleSheet.absoluteFill} />
        </View>
      </GestureDetector>
      <OkoIconButton
        icon="close"
        label={`Remove photo ${index + 1}`}
        size={20}
        iconColor="white"
        containerColor={withAlpha('black', 0.45)}
        onPress={onDelete}
        style={[styles.remove, { top: grid.spacing / 2, right: grid.spacing / 2 }]}
      />
    </Animated.View>
  );
}

interface Props {
  photos: ProfilePhoto[];
  onAddPhotoPress: () => void;
  /** Lets the screen hold still while a photo is carried about. */
  setDragging?: (isDragging: boolean) => void;
  cellSpacing?: number;
  numColumns?: number;
  style?: StyleProp<ViewStyle>;
}

/** The photos of the profile that is being edited; the first one is its cover. */
export default function SortablePhotoContainer({
  photos,
  onAddPhotoPress,
  setDragging,
  cellSpacing = 16,
  numColumns = 3,
  style,
}: Props) {
  const dispatch = useDispatch();
  const isPosting = useTSelector(state => state.profileEditing.isPostingPhoto);
  const [width, onLayout] = useComponentWidth();
  const [move, setMove] = useState<Move | null>(null);

  const hasAddCell = photos.length < MOST_PHOTOS;
  // Three photos and the add cell need two rows, and so do six photos without it. An empty list
  // still has the add cell, so the aspect ratio below never divides by zero.
  const rows = Math.ceil((photos.length + (hasAddCell ? 1 : 0)) / numColumns);
  // Stays 0 until the first layout, and no cells are drawn until then. The spacing is padding
  // inside each cell, half on each side; the container's negative margin offsets the outer halves.
  const side = (width ?? 0) / numColumns;
  const grid: Grid = { columns: numColumns, side, spacing: cellSpacing, count: photos.length };

  const hover = (from: number, to: number) => {
    setMove({ from, to });
    setDragging?.(true);
  };
  const drop = (from: number, to: number) => {
    setMove(null);
    setDragging?.(false);
    // Dropping a photo where it was taken up ends the move without a dispatch. Otherwise its new
    // index equals the place it already stands in, so its cell needn't travel again.
    if (from !== to) dispatch(setPhotos({ photos: moved(photos, { from, to }) }));
  };
  // The first place after the photos, unaffected by a move, which only exchanges places among
  // them.
  const addSpot = spotOf(photos.length, grid);

  const container = useRef<View>(null);
  // Reads the current move although the listener is attached once. Touches scroll the page as
  // usual unless a photo is held; those that can't be cancelled are left alone.
  const holdPage = useEffectEvent((event: TouchEvent) => {
    if (move && event.cancelable) event.preventDefault();
  });
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const node = container.current as unknown as HTMLElement;
    const follow = (event: TouchEvent) => holdPage(event);
    // A browser asks only those who listen before the finger comes.
    node.addEventListener('touchmove', follow, { passive: false });
    return () => node.removeEventListener('touchmove', follow);
  }, []);

  // Set by the remove button alone, so a photo added by an upload doesn't take the focus along.
  const removedIndex = useRef<number>(undefined);
  const remove = (index: number) => {
    removedIndex.current = index;
    dispatch(deletePhoto({ index }));
  };
  useEffect(() => {
    if (Platform.OS !== 'web' || removedIndex.current === undefined) return;
    // The button that was pressed went with its photo; the next one has the keyboard now.
    const buttons = (container.current as unknown as HTMLElement).querySelectorAll<HTMLElement>(
      'button, [role=button]',
    );
    // Cells come in list order with the add button last. After removing index 2 of four, the third
    // button belongs to the photo that moved up; after removing the last photo, this is the add
    // button.
    buttons[removedIndex.current]?.focus({ preventScroll: true });
    removedIndex.current = undefined;
  }, [photos.length]);

  return (
    <View
      ref={container}
      onLayout={onLayout}
      style={[{ aspectRatio: numColumns / rows, marginHorizontal: -cellSpacing / 2 }, style]}
    >
      {side > 0 &&
        photos.map((photo, index) => (
          <PhotoCell
            key={keyOf(photo)}
            photo={photo}
            index={index}
            place={placeDuring(move, index)}
            grid={grid}
            onHover={to => hover(index, to)}
            onDrop={to => drop(index, to)}
            onDelete={() => remove(index)}
          />
        ))}
      {side > 0 && hasAddCell && (
        <View
          style={[
            styles.cell,
            { width: side, height: side, padding: cellSpacing / 2, left: addSpot.x, top: addSpot.y },
          ]}
        >
          <PressableButton
            aria-label="Add a photo"
            aria-busy={isPosting}
            overlayColor={BLACK_PRESSED}
            onPress={onAddPhotoPress}
            style={styles.add}
          >
            {isPosting ? (
              <OkoActivityIndicator size={ADD_ICON_SIZE} color={palette.primary} />
            ) : (
              <Icon name="plus" size={ADD_ICON_SIZE} color={palette.primary} />
            )}
            <Text style={styles.addText}>add up to {MOST_PHOTOS} photos</Text>
          </PressableButton>
        </View>
      )}
    </View>
  );
}

/**
 * Cells are out of the flow and moved by transforms, so they give the container no height; that
 * comes from its aspect ratio.
 */
const styles = StyleSheet.create({
  cell: { position: 'absolute' },
  photo: { flex: 1, borderRadius: 8, overflow: 'hidden', backgroundColor: palette.surfaceAlt },
  remove: { position: 'absolute', margin: 4 },
  add: {
    flex: 1,
    gap: 4,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: 1,
    borderColor: palette.primary,
  },
  addText: { ...type.caption, textAlign: 'center' },
});
