import { Dimensions, Platform, StyleSheet, type ViewStyle } from 'react-native';

import { palette } from './theme';

const { width, height } = Dimensions.get('window');
const WIDE_SCREEN = 600;
/** On phones the app stands upright. A push message may start it behind one that doesn't. */
const liesDown = Platform.OS !== 'web' && width > height && height < WIDE_SCREEN;
export const WINDOW_WIDTH = liesDown ? height : width;
export const WINDOW_HEIGHT = liesDown ? width : height;
export const NAVBAR_HEIGHT = 56;
export const ZONE_MODAL_HEIGHT = 550;

/**
 * For `overflow`, where a part of a screen lies out of sight. What is only hidden can still be scrolled to: browsers do
 * that to show the field that one types into, and nobody can scroll back.
 */
export const CLIP = (Platform.OS === 'web' ? 'clip' : 'hidden') as 'hidden';

/** As much of an edge as the notch covers when an iPhone's browser lies on its side; none for a narrower part in the middle. */
const besideNotch = (side: string) => `max(0px, env(safe-area-inset-${side}) - (100vw - 100%) / 2)`;
export const CLEAR_OF_NOTCH =
  Platform.OS === 'web'
    ? ({ paddingLeft: besideNotch('left'), paddingRight: besideNotch('right') } as object as ViewStyle)
    : {};

/**
 * `hitSlop` for a `box-none` view that moves away from the view around it. There phones look for touches only as far as
 * the content reached when it was laid out, and a movement lays nothing out.
 */
export const TOUCHED_ANYWHERE = 10_000;

/** Cards, posts and photos stay as wide as a phone in a wide window. */
export const WIDEST_COLUMN = 480;
export const WIDEST_POST = 600;

const elevation2 = Platform.select({
  android: { elevation: 0 },
  default: {
    shadowColor: 'black',
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.2,
    shadowRadius: 1.41,
  },
});

export const commonStyles = StyleSheet.create({
  buttonText: { color: 'white', fontSize: 14, fontWeight: '500', marginHorizontal: 16, marginVertical: 8 },
  centeredOverlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  column: { flex: 1, width: '100%', maxWidth: WIDEST_POST, alignSelf: 'center' },
  dimmedBackground: { backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  elevation2,
  flex: { flex: 1 },
  flexRow: { flexDirection: 'row' },
  materialRaisedButton: {
    borderRadius: 2,
    elevation: 2,
    margin: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  overlayElement: { ...elevation2, margin: 2 },
  page: { flex: 1, backgroundColor: palette.background },
  /** A form while it is saved: it closes then, and what was changed since would be lost. */
  resting: { opacity: 0.5, pointerEvents: 'none' },
  textWithShadow: { textShadowColor: '#585858', textShadowRadius: 10 },
});

export const TABBAR_HEIGHT = 56;
export const PEEP_DETAIL_TABBAR_HEIGHT = 48;
export const CONTACT_PROMPT_HEIGHT = 110;
export const BUBBLE_COVER_IMAGE_SIZE = { width: 800, height: 400 } as const;
export const BUBBLE_ICON_IMAGE_SIZE = { width: 300, height: 300 } as const;
export const SPACE_TARP_DEFAULT_WIDTH = 700;
export const SPACE_TARP_DEFAULT_HEIGHT = 1000;
export const DEFAULT_SPACE_LIVESTREAM_HEIGHT = 150;
export const DEFAULT_SPACE_LIVESTREAM_WIDTH = (DEFAULT_SPACE_LIVESTREAM_HEIGHT * 16) / 9;
/** @public */
export const DEFAULT_COMPRESS_VIDEO_PRESET = 'HighestQuality';

/** Parts a bar or a row from what follows. */
export const LINE_BELOW = {
  borderBottomWidth: StyleSheet.hairlineWidth,
  borderBottomColor: palette.divider,
} as const;

/**
 * A column of fixed height. With large text, lines that find no room in it fall out of sight as a whole; those must be
 * as wide as the column, or there is room beside them.
 */
export const WHOLE_LINES = { flexWrap: 'wrap', columnGap: 8, overflow: 'hidden' } as const;

/** A row about somebody. With large text, what can be done with them stands below the name. */
export const PERSON_ROW = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'center',
  justifyContent: 'flex-end',
  gap: 12,
  rowGap: 4,
  paddingHorizontal: 12,
} as const;
