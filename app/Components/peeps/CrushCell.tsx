/*
 * Draws one crush record as a row about the other person, with either a way into the chat or a
 * button to say Hey back. The id leads to the record, the record to the person, and a match id
 * found on either decides which button appears. Pressing the row itself opens that person's
 * profile.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useDispatch } from 'react-redux';

import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useCurrentPeepPk, useRecord, useSelectPeep } from '../../hooks/lookups';
import { useIsHeyWaiting, useSayHey } from '../../hooks/relations';
import { openUrl } from '../../state/navigationActions';
import type { Pk } from '../../state/records';
import { getMatchId } from '../../state/relations';
import { Button } from '../Buttons/Button';
import { HeyButton } from '../Buttons/HeyButton';
import { TimeAgoText } from '../texts/TimeAgoText';
import { PeepRow } from './PeepRow';

/** A Super Hey, by the one at its other end. */
export const CrushCell = memo(function CrushCell({ crushId }: { crushId: Pk }) {
  const dispatch = useDispatch();
  const sayHey = useSayHey();
  const ownPk = useCurrentPeepPk();
  const crush = useRecord('crushes', crushId);
  // Picks the end that isn't the user: with own key 7, a crush from 7 to 9 shows 9, and one from 9
  // to 7 shows 9 as well.
  const peep = useSelectPeep(crush?.peep_from === ownPk ? crush?.peep_to : crush?.peep_from);
  // Hooks must run in the same order on every render, so this one stands before the early return
  // and copes with a person who isn't there yet.
  const isWaiting = useIsHeyWaiting(peep?.pk);
  // Draws nothing until both the crush and the person are found; the code below relies on both.
  if (!crush || !peep) return null;
  const { super_text: text, created_on: createdOn } = crush;
  // Of a match that has just come, only the person knows.
  const matchId = crush.match_id || getMatchId(peep);
  return (
    <PeepRow
      peep={peep}
      onPress={() => dispatch(openUrl({ url: `zephora://peeps/${peep.pk}`, params: { referrer: 'Diruva' } }))}
      end={
        matchId ? (
          <Button
            text="Open Chat"
            mode="text"
            color={palette.diruva}
            compact
            onPress={() => dispatch(openUrl({ url: `zephora://convos/${matchId}` }))}
          />
        ) : (
          <HeyButton
            label={`Say Hey to ${peep.first_name}`}
            loading={isWaiting}
            onPress={() => sayHey({ peepId: peep.pk, referrer: 'SuperCrushList' })}
            imageStyle={styles.hey}
          />
        )
      }
    >
      <Text style={type.detail}>
        Super Heyed {createdOn && <TimeAgoText timeIso={createdOn} />}
        {!!text && ' with message:'}
      </Text>
      {!!text && <Text style={type.body}>{text}</Text>}
    </PeepRow>
  );
});

const styles = StyleSheet.create({ hey: { width: 40, height: 40, margin: 8 } });
