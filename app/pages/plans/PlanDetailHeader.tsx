/*
 * Draws the top of an event's page: back button, picture, name and time, then the place, tickets,
 * description and creator. The lower part sits in GivesWay, which is told when the content below
 * needs the space. To know that, the header reads the page's nested navigation state for the open
 * tab and asks canLookInside about the viewer. Its presses lead elsewhere, such as to the photo
 * viewer, the menu, sharing or a link.
 */
import { useNavigationState, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';

import { Button } from '../../Components/Buttons/Button';
import { OkoIconButton } from '../../Components/Buttons/OkoIconButton';
import { PressableOpacity } from '../../Components/Buttons/PressableOpacity';
import { GivesWay, UPRIGHT_HEIGHT } from '../../Components/frame/GivesWay';
import { NavBackButton } from '../../Components/frame/Navbar';
import { PageScroll } from '../../Components/frame/PageScroll';
import { CroppedPhoto, CroppedPhotoLinked } from '../../Components/media/CroppedPhoto';
import { Image } from '../../Components/media/Image';
import { PeepName } from '../../Components/peeps/PeepName';
import { PlanName } from '../../Components/plans/PlanName';
import { ExpandableText } from '../../Components/texts/ExpandableText';
import { IconText } from '../../Components/texts/IconText';
import { sendEventWithName } from '../../foundation/analytics';
import { atPlanHour, planEndedAgo, toPlanShortTime } from '../../foundation/dates';
import { palette } from '../../foundation/theme';
import { type } from '../../foundation/type';
import { useSelectHuddle, useSelectPeep } from '../../hooks/lookups';
import { useSheetSnap } from '../../hooks/mapSheet';
import { usePresent, useTimeColor } from '../../hooks/present';
import { useInBottomSheet } from '../../hooks/useInBottomSheet';
import { useShowPhotoViewer } from '../../hooks/useShowPhotoViewer';
import { navigate } from '../../navigation/helpers';
import { openUrl, shareEntity } from '../../state/navigationActions';
import type { Peep, Plan } from '../../state/records';
import { PlaceWidget } from './PlaceWidget';
import { canLookInside } from './PlanDetailOverlay';

/**
 * An event's own picture comes first and opens in the photo viewer; without one the creator's
 * first photo stands in and is linked to that person. With neither, nothing is drawn.
 */
function Picture({ plan, creator }: { plan: Plan; creator?: Peep | null }) {
  const url = plan.promo_image_url;
  // Called before the branch, even without a url, because hooks must run on every render. The
  // radius of 4 matches that of styles.picture.
  const { showPhotoViewer, photoViewerSourceRef } = useShowPhotoViewer({
    imageUrl: url,
    fromBorderRadius: 4,
  });
  if (url)
    return (
      <PressableOpacity ref={photoViewerSourceRef} aria-label="Open photo" onPress={showPhotoViewer}>
        <Image source={{ uri: url }} style={styles.picture} />
      </PressableOpacity>
    );
  return creator ? (
    <CroppedPhotoLinked
      photo={creator.photos?.[0]}
      linkedPeepPk={creator.pk}
      referrer={`plan|${plan.pk}`}
      style={styles.picture}
    />
  ) : null;
}

/** A long description leaves the chat below it on the screen. */
const DescriptionScroll = ({ children }: { children: ReactNode }) => (
  <PageScroll style={{ maxHeight: 0.3 * useWindowDimensions().height }}>{children}</PageScroll>
);

interface InfoProps {
  descriptionPublic?: string | null;
  creator?: Peep | null;
}

/**
 * The description's box is rendered even when it is empty: it takes the free width and so keeps
 * the creator at the right edge.
 */
function InfoContainer({ descriptionPublic, creator }: InfoProps) {
  const dispatch = useDispatch();
  if (!descriptionPublic && !creator) return null;
  return (
    <View style={styles.info}>
      <View style={styles.description}>
        {!!descriptionPublic && (
          <ExpandableText text={descriptionPublic} numberOfLines={2} Frame={DescriptionScroll} />
        )}
      </View>
      {creator && (
        <PressableOpacity
          onPress={() =>
            dispatch(openUrl({ url: `zephora://peeps/${creator.pk}`, params: { referrer: 'Plan' } }))
          }
          style={styles.author}
        >
          <CroppedPhoto photo={creator.photos?.[0]} style={styles.face} />
          <View style={styles.shrinking}>
            <Text style={type.caption}>created by </Text>
            <PeepName peep={creator} fontSize={14} handleFontSize={14} numberOfLines={1} />
          </View>
        </PressableOpacity>
      )}
    </View>
  );
}

/** Which of the page's tabs is open. */
function useOpenTab() {
  // The key tells this page from others of the same name among the routes.
  const { key } = useRoute();
  // Finds this page among the navigator's routes and reads the state nested in it. That state is
  // missing until the tabs have mounted, which gives undefined, and a state without an index is
  // read as its first tab. Since the selector returns a name, a navigation that leaves the tab
  // alone causes no render here.
  return useNavigationState(({ routes }) => {
    const tabs = routes.find(route => route.key === key)?.state;
    return tabs?.routes[tabs.index ?? 0].name;
  });
}

/** What an event is, when and where. */
export function PlanDetailHeader({ plan }: { plan: Plan }) {
  const dispatch = useDispatch();
  const { top } = useSafeAreaInsets();
  const creator = useSelectPeep(plan.creator);
  const huddle = useSelectHuddle(plan.huddle_primary);
  const color = useTimeColor(plan);
  // Made of the short time plus one ending: how long ago the plan ended, or its hour if
  // planEndedAgo gives nothing. The present is passed in, so the text can turn from one to the
  // other while the page is open.
  const when = usePresent(nowMs => toPlanShortTime(plan) + (planEndedAgo(plan, nowMs) || atPlanHour(plan)));
  const isLow = useWindowDimensions().height < UPRIGHT_HEIGHT;
  // For a viewer who can look inside, open cards need the room on any screen, and messages only
  // below UPRIGHT_HEIGHT. For somebody who cannot, needsRoom stays false whatever the height or
  // the tab.
  const hasCards = useOpenTab() === 'planPotentials';
  // The cards of people need much of it, and messages the little that a phone on its side has.
  const needsRoom = canLookInside(plan, huddle) && (hasCards || isLow);
  // In the map's sheet a press on the name raises the sheet; elsewhere there is none to raise, so
  // the press opens the menu.
  const isInMap = useInBottomSheet();
  const expand = useSheetSnap('94%', true);
  const openMenu = () => navigate('planMoreMenu', { planId: plan.pk });
  const openTickets = () => {
    // Narrows the optional url to a string for openUrl, whatever the button's own condition says.
    if (!plan.external_url) return;
    sendEventWithName('navigateToPlanExternalUrl', { planId: plan.pk });
    dispatch(openUrl({ url: plan.external_url, inBrowser: true }));
  };
  // InfoContainer gets the creator once the huddle is there, so the author's line waits for it,
  // while Picture gets the creator at once.
  return (
    <View style={{ paddingTop: top }}>
      <View style={styles.bar}>
        <NavBackButton />
        <Picture plan={plan} creator={creator} />
        <PressableOpacity onPress={isInMap ? expand : openMenu} style={styles.title}>
          <PlanName plan={plan} numberOfLines={3} />
          <IconText iconName="calendar-blank" text={when} color={color} />
        </PressableOpacity>
        <View style={styles.buttons}>
          <OkoIconButton
            icon="share"
            label="Share"
            onPress={() => dispatch(shareEntity({ pk: plan.pk, entityType: 'Plan' }))}
          />
          <OkoIconButton icon="dots-horizontal" label="More" onPress={openMenu} />
        </View>
      </View>
      <GivesWay always={needsRoom}>
        {(!!plan.place || !!plan.external_url) && (
          <View style={styles.second}>
            {!!plan.place && <PlaceWidget placeId={plan.place} nameOverride={plan.location_name} />}
            {!!plan.external_url && (
              <Button
                text="Info & Tickets"
                mode="outlined"
                color={palette.plan}
                compact
                onPress={openTickets}
              />
            )}
          </View>
        )}
        <InfoContainer descriptionPublic={plan.description_public} creator={huddle && creator} />
      </GivesWay>
    </View>
  );
}

/**
 * The 45% limit on author keeps a long name from squeezing out the description beside it.
 */
const styles = StyleSheet.create({
  // With large text the buttons stand below the name.
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingRight: 4,
    paddingVertical: 8,
  },
  buttons: { flexDirection: 'row' },
  picture: { width: 60, height: 60, borderRadius: 4 },
  title: { flexGrow: 1, flexShrink: 1, flexBasis: 100, paddingLeft: 12 },
  second: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 12,
  },
  info: { flexDirection: 'row', gap: 12, paddingHorizontal: 12, paddingVertical: 8 },
  description: { flex: 1 },
  author: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, maxWidth: '45%' },
  face: { width: 24, height: 24, borderRadius: 12 },
  shrinking: { flexShrink: 1 },
});
