/*
 * Draws a picture above a centred line of text for a list without items; the picture is hidden
 * from screen readers, so the text alone has to say what is meant.
 */
import { Image, StyleSheet, Text, View } from 'react-native';

import { zephoraMascots } from '../../foundation/images';
import { type } from '../../foundation/type';

interface Props {
  text: string;
}

/** What a list says when there is nothing in it. */
export const EmptyFeed = ({ text }: Props) => (
  <View style={styles.box}>
    <Image source={zephoraMascots} resizeMode="contain" style={styles.picture} aria-hidden />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  box: { alignItems: 'center', padding: 16, paddingTop: 56, gap: 16 },
  picture: { width: 160, height: 120 },
  text: { ...type.body, maxWidth: 300, textAlign: 'center' },
});
