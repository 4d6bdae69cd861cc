/*
 * Shows the name and address of a gathering, or a notice on how to get to see them. Membership
 * comes from the record itself, while the right to join comes from a store selector; either one
 * opens a place that needs an invitation. Pressing the address leads to the map, and withRide adds
 * buttons for the map and for a ride.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { logError } from '../../foundation/log';
import { openGooglePlaceFromGathering, openUber } from '../../foundation/outsideMaps';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useTSelector } from '../../hooks/useTSelector';
import type { Convo } from '../../state/records';
import { selectGatheringModalActionConfig } from '../../state/selectors/chat';
import { Button } from '../Buttons/Button';
import { PressableOpacity } from '../Buttons/PressableOpacity';
import { staysWhileHeld } from '../Buttons/staysWhileHeld';
import { Icon } from '../media/Icon';

interface Props {
  gathering: Convo;
  withRide?: boolean;
  /** Of the place's name, which may be a description of the way. */
  numberOfLines?: number;
  style?: StyleProp<ViewStyle>;
}

/** Where a gathering is, and the ways there; for those who may know. */
export function GatheringPlace({ gathering, withRide = false, numberOfLines, style }: Props) {
  const { invite_required: isSecret, is_member: isMember, location_name, location_address } = gathering;
  // Shared by the address and the GMAPS button. Nobody awaits the promise, so the catch is what
  // keeps a failure from going unhandled.
  const openMap = () => void openGooglePlaceFromGathering(gathering).catch(logError);
  // Whoever was invited or accepted may know before they come in.
  const mayJoin = useTSelector(
    state => !!selectGatheringModalActionConfig(state, { gatheringPk: gathering.pk })?.canJoin,
  );
  // All three must hold: an invitation is required, the reader is no member, and the selector
  // doesn't let them join. The owner isn't asked about here; a host who left gets through by
  // canJoin.
  const isHidden = isSecret && !isMember && !mayJoin;
  // A hidden place goes on to the notice even if neither name nor address is set. Otherwise one of
  // the two is enough to draw the row.
  if (!isHidden && !location_name && !location_address) return null;
  return (
    <View style={[styles.row, style]}>
      <Icon name="map-marker" size={24} color={palette.huddle} />
      {isHidden ? (
        <Text style={[type.detail, styles.texts]}>You must apply and be accepted to see the location.</Text>
      ) : (
        <View style={styles.place}>
          <PressableOpacity {...staysWhileHeld} onPress={openMap} style={styles.address}>
            <Text style={styles.name} numberOfLines={numberOfLines} selectable>
              {location_name}
            </Text>
            {!!location_address && (
              <Text style={type.detail} selectable>
                {location_address}
              </Text>
            )}
          </PressableOpacity>
          {withRide && (
            <View style={styles.ways}>
              <Button text="GMAPS" mode="text" compact color={palette.text} onPress={openMap} />
              <Button
                text="UBER"
                mode="text"
                compact
                color={palette.text}
                onPress={() => void openUber(gathering).catch(logError)}
              />
            </View>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The address asks for at least 170, so the buttons wrap below it when both don't fit. Their left
 * margin of -12 takes back the address's right margin of 12.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1 },
  // On narrow phones the ways there go below the address.
  place: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  address: { flex: 1, minWidth: 170, marginRight: 12 },
  ways: { flexDirection: 'row', marginLeft: -12 },
  name: { ...type.body, fontWeight: '700' },
});
