/*
 * Adds to stored rows what depends on who is looking or has to be counted: members, friends
 * present, the viewer's own membership, crews. The values are worked out anew for each view from
 * the tables, so nothing here has to be kept in step when somebody joins or leaves.
 */
import { isMod } from '../../app/state/accessLevels';
import { countHeysInBubble } from '../people/heys';
import { isStaff } from '../people/person';
import { friendsOf } from '../people/relations';
import { pksOf, type Shape } from '../show/view';
import { bubbleMembers, crewMembers, crewsIn, membershipIn } from './members';

const FRIENDS_ON_PAGE = 12;

export const bubbleShape: Shape<'bubbles'> = {
  hidden: ['review_ends_on'],
  fields(view, bubble, { steps }) {
    const { world, me } = view;
    const members = bubbleMembers(world, bubble.pk);
    const friends = friendsOf(world, me);
    const friendsHere = members.flatMap(({ peep }) => (friends.has(peep) ? [peep] : []));
    // Found also after leaving or removal, so the viewer can see the level they have now. Without
    // any row the field is undefined.
    const own = membershipIn(world, bubble.pk, me);
    // The count of friends is complete while the list is cut: with 30 friends here, num_friends is
    // 30 and friends holds 12. That list and the count of heys are added at step 0 alone.
    return {
      num_peeps: members.length,
      num_active_peeps: members.length,
      num_friends: friendsHere.length,
      peep_bubbles: own && [own.pk],
      latitude: bubble.location_point?.lat,
      longitude: bubble.location_point?.lng,
      ...(steps === 0 && {
        friends: friendsHere.slice(0, FRIENDS_ON_PAGE),
        num_pcrushes_received: countHeysInBubble(view, bubble),
      }),
    };
  },
};

export const membershipShape: Shape<'peepBubbles'> = {
  fields(view, { peep, bubble, access_level }) {
    const { world, me } = view;
    const crew = crewMembers(world, bubble, peep);
    // Tells about the viewer's own rights, so it is false on other people's rows even if those
    // people moderate.
    return {
      can_moderate: peep === me && (isMod(access_level) || isStaff(view)),
      crews: pksOf(crewsIn(world, bubble, peep)),
      crew_members: crew,
      num_crew_members: crew.length,
    };
  },
};

export const subbleShape: Shape<'subbles'> = {
  fields: ({ world }, { pk }) => ({ artist_subbles: pksOf(world.where('artistSubbles', { subble: pk })) }),
};
