import { StyleSheet } from 'react-native';

import { palette } from './theme';

/** The app's text sizes. A part states another one only where its own design asks for it. */
export const type = StyleSheet.create({
  /** Dialogs and the openings of pages. */
  heading: { fontSize: 20, fontWeight: '600', lineHeight: 26, color: palette.text },
  /** Navbars and names in rows. */
  title: { fontSize: 17, fontWeight: '500', lineHeight: 22, color: palette.text },
  /** Posts, messages, fields. */
  body: { fontSize: 16, fontWeight: '400', lineHeight: 22, color: palette.text },
  /** Second lines and the titles of sections. */
  detail: { fontSize: 14, fontWeight: '400', lineHeight: 20, color: palette.textMedium },
  /** Times and counts. */
  caption: { fontSize: 12, fontWeight: '400', lineHeight: 16, color: palette.textMedium },
});
