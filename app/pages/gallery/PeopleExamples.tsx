/*
 * Shows the components for people, contacts, faces, photos and plan names in the looks that depend
 * on their data. Fixed records from the samples and small tables of props are mapped to components
 * inside titled Examples. Nothing here holds state, and the press handlers written here do
 * nothing. Titles name the variants in the order in which they are drawn, so a table and its title
 * have to change together.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { ContactCell } from '../../Components/contacts/ContactCell';
import { ContactSyncPromptWidget } from '../../Components/contacts/ContactSyncPromptWidget';
import { PeepContactPreviewCell } from '../../Components/contacts/PeepContactPreviewCell';
import { HuddleIcon } from '../../Components/convos/HuddleIcon';
import { CroppedPhoto } from '../../Components/media/CroppedPhoto';
import { PhotoShade } from '../../Components/media/PhotoShade';
import { FaceRow } from '../../Components/peeps/FaceRow';
import { NumMemberView } from '../../Components/peeps/NumMemberView';
import { OwnJoinedStatus } from '../../Components/peeps/OwnJoinedStatus';
import { PeepAvatar } from '../../Components/peeps/PeepAvatar';
import { PeepDetailActionBar } from '../../Components/peeps/PeepDetailActionBar';
import { PeepName } from '../../Components/peeps/PeepName';
import { PlanName } from '../../Components/plans/PlanName';
import { StoryGradient, StoryRing } from '../../Components/plans/StoryGradient';
import { IconText } from '../../Components/texts/IconText';
import { TimeAgoText } from '../../Components/texts/TimeAgoText';
import { nowIso } from '../../foundation/clock';
import { palette } from '../../foundation/theme';
import type { FriendshipStatus, PeepContact } from '../../state/records';
import { Example } from './Example';
import {
  brokenPhoto,
  faceless,
  groups,
  june,
  longName,
  longPlan,
  mara,
  photo,
  seenStory,
  story,
  theo,
} from './samples';

/**
 * FaceRow takes a pk and a single photo, so each peep is cut down to its first one. The photo
 * would be undefined for a peep without photos, a case the FaceRow example shows with two bare
 * pks.
 */
const FACES = [mara, theo, june].map(({ pk, photos }) => ({ pk, photo: photos?.[0] }));
/**
 * The two differ in what may be absent: the second has neither a family name nor a count of
 * contacts, which gives the "to nobody" look of the title. The first borrows the very long first
 * name, to try the cells with little room left.
 */
const CONTACTS: PeepContact[] = [
  {
    pk: 1,
    given_name: longName.first_name,
    family_name: 'Papadimitriou',
    phone_number: '+12025550101',
    num_contacts_on_zephora: 3,
  },
  { pk: 2, given_name: 'Plumber', phone_number: '+12025550102' },
];
/**
 * The order follows the title of the PeepDetailActionBar example: nothing known, may be asked, has
 * asked, was asked, friend. Only the last has a match_id, which makes it the friend who writes. An
 * entry put in elsewhere would shift the looks away from their names.
 */
const TIES: FriendshipStatus[] = [
  {},
  { can_request: true },
  { has_incoming_request: true },
  { has_outgoing_request: true },
  { is_friend: true, match_id: 1 },
];
/**
 * Whole sets of props, spread onto PhotoShade as they are. The first gives stops alone and leaves
 * colour and direction to the component, while the second sets both.
 */
const SHADES: ComponentProps<typeof PhotoShade>[] = [
  {
    stops: [
      [0, 1],
      [0.3, 0],
    ],
  },
  {
    stops: [
      [0, 0.8],
      [0.4, 0.8],
      [0.8, 0.32],
    ],
    color: 'black',
    diagonal: true,
  },
];

/**
 * Taken once, when the module is loaded. Asked for during render, the time would start afresh with
 * each drawing and TimeAgoText could never show a growing age.
 */
const openedIso = nowIso();

/**
 * Indexes serve as keys because these tables are constant and never change their order. The action
 * bar gets June with each tie spread over her, as she has no friendship_status of her own; index 0
 * is the only falsy one, so only the first bar has a referrer. In the StoryRing example the
 * callback's story hides the imported record of that name, but just inside that callback: PlanName
 * further down draws the sample plan again.
 */
export const PeopleExamples = () => (
  <>
    <Example title="PeepAvatar: new story, seen story and friend, none, no photo, small, large" row>
      <PeepAvatar peep={mara} onPress={() => {}} />
      <PeepAvatar peep={theo} showFriendIcon />
      <PeepAvatar peep={june} />
      <PeepAvatar peep={faceless} />
      <PeepAvatar peep={mara} size={32} />
      <PeepAvatar peep={mara} size={84} />
    </Example>
    <Example title="PeepDetailActionBar: new, may be asked, has asked, was asked, a friend who writes" row>
      {TIES.map((friendship_status, index) => (
        <PeepDetailActionBar
          key={index}
          peep={{ ...june, friendship_status }}
          referrer={index ? undefined : 'Gallery'}
        />
      ))}
    </Example>
    <Example title="ContactCell, PeepContactPreviewCell: known to others, to nobody">
      {CONTACTS.map(contact => (
        <ContactCell key={contact.pk} peepContact={contact} />
      ))}
      <View style={styles.cards}>
        {CONTACTS.map(contact => (
          <PeepContactPreviewCell key={contact.pk} peepContact={contact} />
        ))}
      </View>
      <ContactSyncPromptWidget canRequestPermissions />
    </Example>
    <Example title="FaceRow: one, three, far apart, no photos" row>
      <FaceRow faces={FACES.slice(0, 1)} />
      <FaceRow faces={FACES} />
      <FaceRow faces={FACES} size={44} overlap={-4} />
      <FaceRow faces={[{ pk: 1 }, { pk: 2 }]} size={24} />
    </Example>
    <Example title="StoryRing: new, seen, none; StoryGradient: a card, darker, a page" row>
      {[{ planId: 3 }, { planId: 3, isSeen: true }, {}].map((story, index) => (
        <StoryRing key={index} size={72} {...story}>
          <CroppedPhoto photo={photo(6)} style={styles.inRing} />
        </StoryRing>
      ))}
      {[{}, { darkenBy: 1 }, { vertical: true }].map((look, index) => (
        <View key={index} style={styles.tile}>
          <StoryGradient planId={10} {...look} />
        </View>
      ))}
    </Example>
    <Example title="PhotoShade: texts, a whole photo, diagonal" row>
      <View style={styles.card}>
        <CroppedPhoto photo={photo(2)} full style={StyleSheet.absoluteFill} />
        <PhotoShade>
          <PeepName peep={longName} fontSize={20} numberOfLines={1} />
          <IconText iconName="map-marker" text="2 miles away" />
        </PhotoShade>
      </View>
      {SHADES.map((shade, index) => (
        <View key={index} style={styles.card}>
          <CroppedPhoto photo={photo(8)} full style={StyleSheet.absoluteFill} />
          <PhotoShade {...shade} />
        </View>
      ))}
    </Example>
    <Example title="CroppedPhoto: filled, missing, broken, upper part only" row>
      <CroppedPhoto photo={photo(6)} style={styles.tile} />
      <CroppedPhoto style={styles.tile} />
      <CroppedPhoto photo={brokenPhoto} style={styles.tile} />
      <CroppedPhoto photo={photo(7)} squishFromTop style={styles.low} />
    </Example>
    <Example title="HuddleIcon: three, two, one and no photos; with its members" row>
      {groups.map(group => (
        <HuddleIcon key={group.pk} huddle={group} memberCountVisible size={64} />
      ))}
    </Example>
    <Example title="PeepName: line, two lines, name only, shortened, long">
      <PeepName peep={mara} />
      <PeepName peep={mara} separateLines fontSize={20} />
      <PeepName peep={theo} nameOnly boldName={false} onPress={() => {}} />
      <PeepName peep={longName} truncateAtNumChars={18} />
      <PeepName peep={longName} numberOfLines={1} />
    </Example>
    <Example title="PlanName: named, unnamed, long">
      <PlanName plan={story} />
      <PlanName plan={seenStory} />
      <PlanName plan={longPlan} />
    </Example>
    <Example title="NumMemberView, OwnJoinedStatus, TimeAgoText" row>
      <NumMemberView numMembers={12} />
      <NumMemberView numMembers={240} numFriends={3} />
      <OwnJoinedStatus entity={seenStory} />
      <OwnJoinedStatus entity={{ _model_type: 'PeepBubble', access_level: 'OWNER' }} />
      <OwnJoinedStatus entity={seenStory} iconOnly />
      <TimeAgoText timeIso={openedIso} style={styles.time} />
    </Example>
  </>
);

/**
 * The photo in a ring is 66 wide in a ring of 72, which leaves (72 - 66) / 2 = 3 on each side. Its
 * own border of 3 in the background colour lies within the 66 and parts the photo from the ring,
 * so 60 of the picture remain visible. Half of 66 as the radius makes it a circle: change these
 * numbers together. Cards and tiles clip their content, as the photos and shades that fill them
 * would otherwise show square corners. The low one is twice as wide as high, so that a crop from
 * the top can be told from a centred one.
 */
const styles = StyleSheet.create({
  cards: { flexDirection: 'row', gap: 8 },
  inRing: { width: 66, height: 66, borderRadius: 33, borderWidth: 3, borderColor: palette.background },
  card: { width: 168, height: 200, borderRadius: 8, overflow: 'hidden' },
  tile: { width: 72, height: 72, borderRadius: 12, overflow: 'hidden' },
  low: { width: 96, height: 48, borderRadius: 12 },
  time: { color: palette.textMedium },
});
