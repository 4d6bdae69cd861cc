import { isStaff } from '../people/person';
import { pksOf, type Shape } from '../show/view';
import { videoKey } from './videoKey';

export const spaceShape: Shape<'spaces'> = {
  hidden: ['rsvps', 'closed_reason'],
  fields(view, { pk: space, peep, rsvps = [] }, { steps }) {
    const { world, me } = view;
    return {
      has_rsvped: rsvps.includes(me),
      has_early_access: peep === me || isStaff(view),
      ...(steps === 0 && {
        peep_spaces: pksOf(world.where('peepSpaces', { space })),
        circles: pksOf(world.where('circles', { space })),
        space_zones: pksOf(world.where('spaceZones', { space })),
      }),
    };
  },
};

/** The key to a circle's video room is for the people inside, and each has one of their own. */
export const circleShape: Shape<'circles'> = {
  fields: ({ world, me }, circle) => ({
    access_token: world.find('peepSpaces', { peep_id: me, active_circle_id: circle.pk })
      ? videoKey(circle, me)
      : undefined,
  }),
};
