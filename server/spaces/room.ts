/*
 * Carries out what one person does in a room through one socket: coming in, moving, joining
 * circles, decorating and leaving. A visit finds or creates the person's row in the world, joins
 * the visitors of the room and sends the full state. After that, commands change rows and tell the
 * room about them, and the end of the socket either takes the person out or keeps their place for
 * a while. Several visits may share one row, as a person can be here on several devices. Dropped
 * visits and planned endings are remembered across all visits.
 */
import { randomUUID } from 'node:crypto';

import { ptInCircle, type Point } from '../../app/foundation/geometry';
import type { Pk } from '../../app/state/records';
import type { Input } from '../http/input';
import { photoOf } from '../http/photos';
import { refuse } from '../http/refusal';
import { isStaff } from '../people/person';
import { maySee } from '../rights';
import { show } from '../show/show';
import type { View } from '../show/view';
import type { Row } from '../world/rows';
import { changeCircle, placeBeside, startCall, stepOut } from './circles';
import { endSpace, tellLine, tellRoom, visitorsOf, type Changes, type Send, type Visitor } from './visitors';

const CIRCLE_RADIUS = 140;
/** Whoever stands in a circle is seen through it. */
const COLORS = ['#F5005733', '#17BEBB33', '#5DB63033', '#ffd83633'];
/** People who come don't stand on one another. */
const ELBOW_ROOM = 110;
/**
 * More tries find freer places in a full room, but each one measures the distance to everybody
 * there.
 */
const TRIES = 30;
/** How long somebody keeps their place when the network drops them. */
const KEEP_PLACE_MS = 30_000;
/**
 * Being in this set is what keeps a wait alive. The timers themselves aren't stopped, so a visit
 * that was taken out finds nothing to do when its timer fires.
 */
const dropped = new Set<RoomVisit>();

/**
 * Node runs a timer at once if its delay exceeds about 24.8 days. A room that ends later than a
 * day from now gets no timer yet; a visit during its last day sets it.
 */
const LONGEST_TIMER_MS = 86_400_000;
/** The rooms whose end is waited for. */
const endings = new WeakSet<Row<'spaces'>>();

const isWithin = (point: Point, { center, radius }: Row<'circles'>) => ptInCircle(point, center, radius);

/** Somewhere inside, beside the middle. */
function placeIn({ center, radius }: Row<'circles'>): Point {
  const angle = Math.random() * 2 * Math.PI;
  // Between 0.4 and 0.8 of the radius, so 56 to 112 for a radius of 140: clear of the middle and
  // of the edge.
  const distance = radius * (0.4 + Math.random() * 0.4);
  return { x: center.x + Math.cos(angle) * distance, y: center.y + Math.sin(angle) * distance };
}

/** The loneliest of some places. */
function freePlace(others: Row<'peepSpaces'>[], choose: () => Point): Point {
  // The distance to the nearest person, capped at 110. With places at 80, 130 and 200 from others,
  // the second one wins: it counts as 110, and the third is no better. In an empty room the first
  // place is taken.
  const roomAt = ({ x, y }: Point) =>
    Math.min(ELBOW_ROOM, ...others.map(({ location }) => Math.hypot(location.x - x, location.y - y)));
  return Array.from({ length: TRIES }, choose).reduce((best, place) =>
    roomAt(place) > roomAt(best) ? place : best,
  );
}

/** One person in one room, from the moment the socket opens until it closes. */
export class RoomVisit {
  private readonly visitor: Visitor;
  /**
   * The row itself isn't kept, since other devices and the host change it too. It is read anew by
   * this pk.
   */
  private readonly selfPk: Pk;

  constructor(
    private readonly view: View,
    private readonly space: Row<'spaces'>,
    send: Send,
  ) {
    const { world, me } = view;
    this.visitor = { me, send };
    const peep = world.get('peeps', me);
    const known = world.find('peepSpaces', { space: space.pk, peep_id: me });
    const self =
      known ??
      world.insert('peepSpaces', {
        space: space.pk,
        peep_id: me,
        peep_first_name: peep?.first_name ?? '',
        peep_photo: peep?.photos[0],
        location: freePlace(world.where('peepSpaces', { space: space.pk }), () => this.chooseEntrance()),
        active_circle_id: null,
        audio_mode: 'dance',
      });
    this.selfPk = self.pk;
    // On a bad line they may be dropped once more just when that wait would end.
    for (const visit of dropped)
      if (visit.selfPk === self.pk && visit.view.world === world) dropped.delete(visit);
    // Must come before the call is started below, which marks the device in the call by going
    // through the visitors of the room.
    visitorsOf(world, space.pk).add(this.visitor);
    send('space.fullsync', show(view, space));
    this.tellOthers('peepspace.join', { peep_spaces: [self] });
    const circle = world.get('circles', self.active_circle_id);
    // Whoever returns to a circle is invited again. The call moves to this device, and their other
    // devices no longer count as being in it.
    if (circle) startCall(world, this.visitor, self, circle);
    this.endInTime();
    const sees = (peep: Pk) => maySee({ world, me: peep }, self);
    // Somebody whose row was still there, after a dropped line or on a second device, isn't
    // greeted again. The line goes to those who may see the newcomer.
    if (!known) tellLine(world, space.pk, `${self.peep_first_name} is here 👋`, sees);
  }

  /** Near the middle, but in no circle: whoever stands in one is seen and heard there. */
  private chooseEntrance(): Point {
    const { width, height } = this.space;
    // In a room of 1000 by 800 this gives x from 400 to 600 and y from 320 to 400.
    const place = { x: width * (0.4 + Math.random() * 0.2), y: height * (0.4 + Math.random() * 0.1) };
    const circle = this.circles().find(one => isWithin(place, one));
    return circle ? placeBeside(circle, this.space) : place;
  }

  /** The room closes when its time is over. Whoever has the right to stay may come back. */
  private endInTime() {
    const { world } = this.view;
    const { pk, open_period: period } = this.space;
    const restMs = period?.upper ? Date.parse(period.upper) - world.now() : 0;
    // A room without an end has 0 left and gets no timer, like one whose time is over. The first
    // visit that sets a timer marks the room, so later ones don't add more.
    if (restMs <= 0 || restMs > LONGEST_TIMER_MS || endings.has(this.space)) return;
    endings.add(this.space);
    setTimeout(() => endSpace(world, pk), restMs).unref();
  }

  private get self(): Row<'peepSpaces'> {
    return this.view.world.get('peepSpaces', this.selfPk) ?? refuse(404, 'You have left this room.');
  }

  private tell(msg_type: string, changes: Changes, to?: Iterable<Visitor>) {
    tellRoom(this.view.world, this.space.pk, msg_type, changes, to);
  }

  private tellOthers(msg_type: string, changes: Changes) {
    // Leaves out this device, not the person: their other devices are told as well.
    const others = [...visitorsOf(this.view.world, this.space.pk)].filter(one => one !== this.visitor);
    this.tell(msg_type, changes, others);
  }

  private changeSelf(changes: Partial<Row<'peepSpaces'>>) {
    this.tell('peepspace.update', {
      peep_spaces: [this.view.world.update('peepSpaces', this.selfPk, changes)],
    });
  }

  private circles() {
    return this.view.world.where('circles', { space: this.space.pk });
  }

  /** Whoever keeps apart from somebody doesn't talk with them here either. */
  private mayJoin({ pk }: Row<'circles'>) {
    const { world, me } = this.view;
    // One person whom the viewer may not see is enough to bar the circle. An empty circle bars
    // nobody.
    const inside = world.where('peepSpaces', { active_circle_id: pk });
    return inside.every(person => maySee({ world, me }, person));
  }

  /**
   * The names are those that the app sends. A command that refuses must do so before it changes
   * anything or tells the room.
   */
  private readonly commands: Record<string, (payload: Input) => void> = {
    move: payload => {
      const point = payload.record('location');
      const [x, y] = [point?.number('x'), point?.number('y')];
      if (x === undefined || y === undefined) return refuse(400, 'A move needs a place.');
      // A place beyond the walls is moved to the nearest edge, so x = -20 becomes 0.
      const location = {
        x: Math.min(Math.max(x, 0), this.space.width),
        y: Math.min(Math.max(y, 0), this.space.height),
      };
      const around = this.circles().filter(one => isWithin(location, one));
      // Where two overlap, a step inside of one's own leads nobody before the others' cameras.
      const circle = around.find(({ pk }) => pk === this.self.active_circle_id) ?? around.at(0);
      // Checked before the place is stored, so a refused step leaves the person where they were.
      if (circle && !this.mayJoin(circle)) refuse(403, 'You can’t join this circle.');
      this.changeSelf({ location });
      // Walking is also how one enters and leaves: without a circle around the new place, the
      // person ends up in none. A step within the same circle changes nothing here.
      return changeCircle(this.view.world, this.self, circle, this.visitor);
    },
    emote: payload =>
      this.changeSelf({
        last_emote: {
          emote_type: payload.oneOf('emote_type', ['bounce', 'greeting']) ?? 'bounce',
          duration_ms: payload.number('duration_ms') ?? 1700,
          text: payload.text('text', 100),
          created_on: this.view.world.nowIso(),
        },
      }),
    set_audio_mode: payload => {
      const circle = this.view.world.get('circles', this.self.active_circle_id);
      if (circle && circle.host_ps !== this.selfPk) refuse(403, 'Only the host can do that.');
      const audio_mode = payload.oneOf('audio_mode', ['dance', 'mingle']) ?? 'dance';
      if (!circle) return this.changeSelf({ audio_mode });
      const { world } = this.view;
      // In a circle the host's choice is written to everybody's row. Those who join later take it
      // over from the host's row.
      const inside = world.where('peepSpaces', { active_circle_id: circle.pk });
      return this.tell('peepspace.update', {
        peep_spaces: inside.map(({ pk }) => world.update('peepSpaces', pk, { audio_mode })),
      });
    },
    circle_create: () => {
      // Pressed twice on a slow line, or on two devices.
      if (this.self.active_circle_id) return;
      // The circle opens around the spot where its host stands. The colour follows from the row's
      // pk, so a person keeps it while they keep the row: pk 10 gives 10 % 4 = 2, the third
      // colour.
      const circle = this.view.world.insert('circles', {
        space: this.space.pk,
        center: this.self.location,
        radius: CIRCLE_RADIUS,
        color: COLORS[this.selfPk % COLORS.length],
        host_ps: this.selfPk,
        room_unique_name: randomUUID(),
        access_token: randomUUID(),
      });
      // Told before anybody is in it, so the apps know the circle by the time a person's row
      // refers to it.
      this.tell('circle.create', { circles: [circle] });
      changeCircle(this.view.world, this.self, circle, this.visitor);
    },
    circle_join: () => {
      if (this.self.active_circle_id) return;
      const { location } = this.self;
      const distance = ({ center }: Row<'circles'>) =>
        Math.hypot(location.x - center.x, location.y - center.y);
      // Circles with somebody to keep apart from are dropped before sorting, so the nearest of the
      // remaining ones is chosen even if a barred one is closer.
      const [nearest] = this.circles()
        .filter(one => this.mayJoin(one))
        .toSorted((a, b) => distance(a) - distance(b));
      if (!nearest) refuse(404, 'There is no circle to join.');
      const others = this.view.world.where('peepSpaces', { space: this.space.pk });
      // The person is moved inside first. If they stayed outside, their next small step would take
      // them out of the circle again.
      this.changeSelf({ location: freePlace(others, () => placeIn(nearest)) });
      changeCircle(this.view.world, this.self, nearest, this.visitor);
    },
    circle_boot_peep: payload => {
      const { world } = this.view;
      const circle = world.get('circles', payload.needPk('circle_id').toCompare);
      const guest = world.get('peepSpaces', payload.needPk('peep_space_id').toCompare);
      // This also covers a circle that doesn't exist, since it has no host to compare with.
      if (circle?.host_ps !== this.selfPk) return refuse(403, 'Only the host can do that.');
      // They left while the host was still being asked.
      if (guest?.active_circle_id !== circle.pk) return undefined;
      const { pk: space } = this.space;
      const line = `${this.self.peep_first_name} removed you from the circle`;
      tellLine(world, space, line, peep => peep === guest.peep_id);
      // Besides ending their stay in the circle, this moves the guest out of it, as their next
      // step inside would lead them back in.
      return stepOut(world, guest);
    },
    zone_edit: payload => {
      this.needDecorator();
      const { world } = this.view;
      const origin = payload.record('origin');
      const rasset = world.get('rassets', payload.pk('rasset')?.toCompare);
      const photo = payload.pk('photo');
      const destination = world.get('spaces', payload.pk('destination_space')?.toCompare);
      // Each call adds a new zone. A photo goes before a rasset as its image, and a destination
      // gives it both its text and its link.
      const zone = world.insert('spaceZones', {
        space: this.space.pk,
        zone_type: payload.oneOf('zone_type', ['image', 'portal']) ?? 'image',
        origin: { x: origin?.number('x') ?? 0, y: origin?.number('y') ?? 0 },
        width: payload.number('width') ?? 150,
        height: payload.number('height') ?? 150,
        circular: payload.flag('circular'),
        image_url: photo ? photoOf(this.view, photo).image_url : rasset?.image_url,
        text: destination?.name,
        destination_url: destination && `zephora://spaces/${destination.pk}`,
      });
      this.tell('space.sync', { space_zones: [zone] });
    },
    zone_remove: payload => {
      this.needDecorator();
      const zone = this.view.world.get('spaceZones', payload.needPk('space_zone_id').toCompare);
      // A zone of another room is treated like a missing one, so a host can't remove it from here.
      if (zone?.space !== this.space.pk) return refuse(404, 'This is gone already.');
      this.view.world.update('spaceZones', zone.pk, { active: false });
      return this.tell('space.sync', { removed_space_zone_ids: [zone.pk] });
    },
  };

  private needDecorator() {
    // The room's own peep and staff may go on; everybody else is refused.
    if (this.space.peep !== this.view.me && !isStaff(this.view))
      refuse(403, 'Only the host can decorate this room.');
  }

  /** Does what the app asks; what it may not do changes nothing. */
  receive(command: string, payload: Input) {
    // Looks at the table's own entries, so a name like “toString” doesn't reach an inherited
    // method. Unknown commands are passed over without an answer.
    if (!Object.hasOwn(this.commands, command)) return;
    this.view.world.attempt(() => this.commands[command](payload));
  }

  end(hasSaidGoodbye: boolean) {
    // The visitor goes first in either case, because leaving counts the person's devices that
    // remain.
    visitorsOf(this.view.world, this.space.pk).delete(this.visitor);
    if (hasSaidGoodbye) return this.leave();
    dropped.add(this);
    setTimeout(() => {
      // Deleting succeeds if nobody has come back in the meantime. Otherwise the newer visit has
      // taken this one out, and the person stays.
      if (dropped.delete(this)) this.leave();
    }, KEEP_PLACE_MS).unref();
  }

  private leave() {
    const { world, me } = this.view;
    const self = world.get('peepSpaces', this.selfPk);
    if (!self?.active) return;
    // The same person may be back, or stand here on another device.
    const others = [...visitorsOf(world, this.space.pk)].filter(visitor => visitor.me === me);
    if (others.length) {
      // The person stays in the room with their other device. They keep their circle just if that
      // device holds the call, and otherwise step out beside it.
      if (!others.some(({ isInCall }) => isInCall)) stepOut(world, self);
      return;
    }
    // The circle is settled first, while the row is still active: it passes to the next person or
    // ends. After that the person leaves the room itself.
    changeCircle(world, self);
    world.update('peepSpaces', self.pk, { active: false });
    this.tell('peepspace.leave', { removed_peep_space_ids: [self.pk] });
  }
}
