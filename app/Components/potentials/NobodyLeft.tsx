/*
 * Fills the place of an empty card stack with one of three views, chosen by the request's status:
 * a failure with a retry, a loading indicator, or a closing message with a refresh button. Retry
 * and refresh call the same callback, so the fetching stays with the owner of the stack and
 * nothing is kept here.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import type { StackStatus } from '../../state/slices/potentials';
import { Button } from '../Buttons/Button';
import { OkoIconButton } from '../Buttons/OkoIconButton';
import { LoadFailure } from '../lists/LoadFailure';
import { LateIndicator } from '../lists/OkoActivityIndicator';

interface Props {
  status?: StackStatus;
  isFiltered: boolean;
  huddleId: Pk | null;
  onRefresh: () => void;
}

/** What a card stack without cards says. */
export function NobodyLeft({ status, isFiltered, huddleId, onRefresh }: Props) {
  const dispatch = useDispatch();
  if (status instanceof Error) return <LoadFailure error={status} onTryAgain={onRefresh} />;
  // An undefined status lands here too, so the message below needs a request that has succeeded.
  if (status !== 'SUCCESS') return <LateIndicator />;
  // Called only by the button that a truthy huddleId brings out, so a null id never gets into the
  // address.
  const openMembers = () => dispatch(openUrl({ url: `zephora://huddles/${huddleId}/members` }));
  return (
    <View style={styles.box}>
      <Text style={styles.title}>That&apos;s everyone for now!</Text>
      <Text style={styles.hint}>
        {isFiltered ? 'Try adjusting your filters' : "Don't forget to check back often"}
      </Text>
      <OkoIconButton icon="refresh" label="Refresh" size={32} onPress={onRefresh} />
      {!!huddleId && (
        <Button text="full member list" mode="outlined" color={palette.text} onPress={openMembers} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: 8, padding: 24 },
  title: { ...type.heading, textAlign: 'center' },
  hint: { ...type.body, color: palette.textMedium, textAlign: 'center' },
});
