import { StyleSheet, Text } from 'react-native';

import { type } from '../../foundation/type';

/** Stands where others join a chat. */
export const RemovedNote = () => <Text style={styles.text}>You were removed from this chat.</Text>;

const styles = StyleSheet.create({ text: { ...type.body, textAlign: 'center' } });
