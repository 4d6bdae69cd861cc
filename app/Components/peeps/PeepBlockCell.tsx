/*
 * Shows one block record with the person it is about, and lets the user lift the block or set it
 * again. The record stays the source for everything: its `active` flag picks the wording, whether
 * the row can be pressed, and which value the button sends. After a successful update the list of
 * chats is requested again. Nothing is drawn until both the record and the person are found.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';

import { updatePeepBlock } from '../../api/endpoints/friends';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useRecord, useSelectPeep } from '../../hooks/lookups';
import { useAsk } from '../../hooks/useAsk';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { fetchConvosConf } from '../../state/requestConfs';
import { Button } from '../Buttons/Button';
import { useComesAndGoes } from '../Buttons/doubleTap';
import { PressableButton } from '../Buttons/PressableButton';
import { TimeAgoText } from '../texts/TimeAgoText';
import { PeepAvatar } from './PeepAvatar';
import { PeepName } from './PeepName';

const PHOTO_SIZE = 50;

/** Somebody whom the user has blocked, or had. */
export const PeepBlockCell = memo(function PeepBlockCell({ peepBlockId }: { peepBlockId: Pk }) {
  const dispatch = useDispatch();
  const block = useRecord('peepBlocks', peepBlockId);
  // The person hangs on the record, so this lookup gets undefined until the block is there.
  const peep = useSelectPeep(block?.peep_to);
  // `isUpdating` turns the button's loading state on while the request runs. The row does not
  // change `active` itself; the new wording comes from the record in the store.
  const [update, isUpdating] = useAsk(updatePeepBlock, {
    // The chat with them goes and comes along.
    done: () => dispatch(fetchConvosConf.requestAction()),
  });
  // The button says the opposite by then.
  useComesAndGoes(String(block?.active));
  // This return has to stay below the hooks, which must run in the same order in every render.
  if (!block || !peep) return null;
  // With `active` true the button reads "unblock" and sends false; with `active` false it reads
  // "re-block" and sends true, and the row opens the person's page.
  const { active, created_on: createdOn } = block;
  // A page whose person is blocked shows nothing.
  const Row = active ? View : PressableButton;
  return (
    <Row
      role="article"
      aria-label={peep.first_name}
      onPress={active ? undefined : () => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}` }))}
      style={styles.row}
    >
      <PeepAvatar peep={peep} size={PHOTO_SIZE} />
      <View style={styles.texts}>
        <PeepName peep={peep} numberOfLines={1} />
        <Text style={styles.detail}>
          {active && createdOn ? (
            <>
              blocked <TimeAgoText timeIso={createdOn} />
            </>
          ) : (
            'no longer blocked'
          )}
        </Text>
      </View>
      <Button
        text={active ? 'unblock' : 're-block'}
        mode="text"
        color={palette.accent}
        loading={isUpdating}
        onPress={() => void update({ peepBlockId, active: !active })}
      />
    </Row>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 16,
    paddingRight: 4,
    paddingVertical: 8,
  },
  texts: { flex: 1 },
  detail: type.caption,
});
