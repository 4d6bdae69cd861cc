import type { Pk } from '../../app/state/records';
import { matches } from '../http/search';
import type { View } from '../show/view';
import type { NoticeSwitch, Row, Settings } from '../world/rows';
import type { NewRow, World } from '../world/world';

/** The switches of a new person. */
export const ALL_NOTIFICATIONS: Record<NoticeSwitch, true> = {
  notifications_for_messages: true,
  notifications_for_comments: true,
  notifications_for_likes: true,
  notifications_for_trending: true,
  notifications_for_friend_activity: true,
  notifications_for_crushes: true,
  notifications_for_huddle_messages: true,
};

export function makePerson(
  world: World,
  person: NewRow<'peeps'>,
  { own, ...settings }: Partial<Omit<Settings, 'peep'>> = {},
): Row<'peeps'> {
  const peep = world.insert('peeps', { num_points: 0, ...person });
  world.insert('settings', {
    peep: peep.pk,
    ...settings,
    own: { ...ALL_NOTIFICATIONS, ...own },
  });
  return peep;
}

/** Whether the caller works for Zephora. */
export const isStaff = ({ world, me }: View) => !!world.get('peeps', me)?.is_dev_team;

/** The live room that is somebody's own. One that they host for an evening has hours. */
export const ownRoomOf = ({ world, me }: View) =>
  world.where('spaces', { peep: me }).find(({ open_period }) => !open_period);

export const nameOf = (world: World, peep: Pk | null | undefined) =>
  world.get('peeps', peep)?.first_name ?? '';

/** Whether somebody bears what is searched for. Nobody is found by their last name, which only they see. */
export const isCalled = (person: Row<'peeps'> | undefined, search: string | undefined) =>
  matches(search, person?.first_name, person?.handle && `@${person.handle}`);

export const byHandle = (world: World, handle: string) =>
  world.where('peeps').find(peep => peep.handle?.toLowerCase() === handle.toLowerCase());

export function settingsOf(world: World, peep: Pk): Row<'settings'> {
  const settings = world.find('settings', { peep });
  if (!settings) throw new Error(`Person ${peep} has no settings`);
  return settings;
}

export const changeSettings = (world: World, peep: Pk, changes: Partial<Settings>) =>
  world.update('settings', settingsOf(world, peep).pk, changes);

export const changeOwnFields = (world: World, peep: Pk, own: Settings['own']) =>
  changeSettings(world, peep, { own: { ...settingsOf(world, peep).own, ...own } });
