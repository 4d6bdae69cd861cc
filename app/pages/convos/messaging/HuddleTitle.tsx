/*
 * Draws the bar of a group chat: back button, a pressable title with the member count, sharing and
 * the menu, then a preview of the members and possibly the group's plans. The title and the
 * preview call the same `onTitlePress`, and the parent keeps the open state and hands it back as
 * `highlighted`. The plans depend on a flag in the app config, on the height of the window and on
 * there being any.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OkoIconButton } from '../../../Components/Buttons/OkoIconButton';
import { PressableButton } from '../../../Components/Buttons/PressableButton';
import { ConvoName } from '../../../Components/convos/ConvoName';
import { FeedSectionCell } from '../../../Components/feeds/FeedSectionCell';
import { GivesWay, UPRIGHT_HEIGHT } from '../../../Components/frame/GivesWay';
import { NavBackButton } from '../../../Components/frame/Navbar';
import { Icon } from '../../../Components/media/Icon';
import { LINE_BELOW } from '../../../foundation/styles';
import { palette } from '../../../foundation/theme';
import { nounString } from '../../../foundation/wording';
import { useSelectHuddle } from '../../../hooks/lookups';
import { useTSelector } from '../../../hooks/useTSelector';
import { openHuddleShare } from '../../../navigation/sharing';
import type { FeedSection, Pk } from '../../../state/records';
import { HuddleMemberPreview } from '../HuddleMemberPreview';
import { HuddleMenu } from './HuddleMenu';

/**
 * In characters. A longer name is set in size 13 instead of 17; one of exactly 25 still gets 17.
 */
const LONG_NAME = 25;

function GroupPlans({ planIds }: { planIds: Pk[] }) {
  // Puts the plan ids into the shape of a feed section, so that `FeedSectionCell` can draw them
  // without a section from the server. The memo keeps the same object until the `planIds` array
  // itself is replaced.
  const section = useMemo<FeedSection>(
    () => ({
      key: 'plans',
      title: 'plans',
      more_text: '',
      more_url: '',
      _model_type: 'FeedSection',
      items: planIds.map(id => ({ id, schema: 'plans' })),
    }),
    [planIds],
  );
  return <FeedSectionCell feedSection={section} />;
}

interface Props {
  convoId: Pk;
  /** Shows or hides the members. */
  onTitlePress: () => void;
  /**
   * Whether the members are shown at present. It tints the title and is also given to screen
   * readers as `aria-expanded`, so it must follow the real state of the list.
   */
  highlighted: boolean;
}

/** The bar above a group chat. */
export const HuddleTitle = memo(function HuddleTitle({ convoId, onTitlePress, highlighted }: Props) {
  const { top } = useSafeAreaInsets();
  const huddle = useSelectHuddle(convoId);
  const showZadav = useTSelector(state => state.appConfig.showZadav);
  // `useWindowDimensions` renders again when the window changes, so turning the device can show or
  // hide the plans. A height equal to the limit is enough.
  const hasRoom = useWindowDimensions().height >= UPRIGHT_HEIGHT;
  // Below all the hooks, which must run on each render even while the huddle is missing.
  if (!huddle) return null;
  // A missing count reads as "0 members", while `plans` may stay undefined: `!!plans?.length`
  // treats that like an empty list and keeps a bare 0 out of the view.
  const { name, num_peeps: numPeeps = 0, verified, plans } = huddle;
  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      <View style={styles.row}>
        <NavBackButton />
        <PressableButton
          aria-expanded={highlighted}
          onPress={onTitlePress}
          style={[styles.title, highlighted && styles.highlighted]}
        >
          <View style={styles.line}>
            <ConvoName
              convo={huddle}
              role="heading"
              style={[styles.name, { fontSize: (name?.length ?? 0) > LONG_NAME ? 13 : 17 }]}
            />
            {verified && <Icon name="check-decagram" size={16} color={palette.verified} />}
          </View>
          <View style={styles.line}>
            <Text style={styles.members}>{`${numPeeps} ${nounString('member', numPeeps)}`}</Text>
            <Icon name="menu-down" size={16} />
          </View>
        </PressableButton>
        <OkoIconButton icon="share" label="Share group chat" onPress={() => void openHuddleShare(huddle)} />
        <HuddleMenu huddle={huddle} />
      </View>
      <GivesWay>
        <HuddleMemberPreview huddle={huddle} onPress={onTitlePress} />
        {showZadav && hasRoom && !!plans?.length && <GroupPlans planIds={plans} />}
      </GivesWay>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    backgroundColor: palette.background,
    ...LINE_BELOW,
  },
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  title: { flex: 1, paddingHorizontal: 8, paddingVertical: 4, borderRadius: 4 },
  highlighted: { backgroundColor: palette.surfaceAlt },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { color: palette.text, fontWeight: '500' },
  members: { color: palette.textMedium, fontSize: 13 },
});
