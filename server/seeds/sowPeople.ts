/*
 * Fills the world with the listed sample people, their accounts and what lies between them:
 * friendships, requests, Heys, pulses and phone contacts. A person's pk is the place in the list
 * plus one, and many links are computed from it by moving some places on with after, so they don't
 * depend on chance. sowPeople makes the people first and then calls relate, which needs both ends
 * of a link. The helpers for pks, requests and Heys are shared with other seeds.
 */
import { OKO_PK } from '../../app/foundation/people';
import type { Pk } from '../../app/state/records';
import { keepContacts } from '../people/contacts';
import { makePerson } from '../people/person';
import { befriend } from '../people/relations';
import type { World } from '../world/world';
import { hoursAgo } from './clock';
import { icon, photo, recentPhotos } from './pictures';
import { areas, badges as badgeTexts, introductions, people, town } from './texts/people';
import { pulseAnswers, pulses, superHeys } from './texts/talk';

const COUNT = people.length;
const YEAR_HOURS = 365.25 * 24;

/** Who is related to whom: everybody knows the people these many places further down the list. */
const FRIENDS = [1, 2, 5, 9];
/**
 * These, SUPER_HEY and FRIEND_REQUEST differ from FRIENDS and from one another, so in a list of
 * more than 21 people the links of one person lead to different people.
 */
const HEYS = [13, 17];
const SUPER_HEY = 19;
const FRIEND_REQUEST = 21;

/** Those who can sign in have their Super Heys still to give. */
const PERSONAS = 6;

/** Theo is new in town and knows two people. */
const KNOWS_FEW = 'theo';

/**
 * A misspelt handle in a seed text stops the sowing here; without the check it would become pk 0.
 */
export const pkOf = (handle: string): Pk => {
  const index = people.findIndex(([one]) => one === handle);
  if (index < 0) throw new Error(`Nobody in the sample world is called @${handle}`);
  return index + 1;
};

/**
 * Goes round the end of the list: among 40 people, after(39, 5) is (38 + 5) % 40 + 1 = 4. It is
 * meant for pks from 1 to COUNT.
 */
export const after = (pk: Pk, places: number): Pk => ((pk - 1 + places) % COUNT) + 1;
export const everybody: Pk[] = people.map((_, index) => index + 1);

const phoneNumberOf = (pk: Pk) => `+1202555${String(100 + pk).padStart(4, '0')}`;

export function sowPeople(world: World) {
  world.insert('towns', { centre: town.centre, settled: false });
  people.forEach(([handle, first_name, last_name, gender, age, area, tagline], index) => {
    const pk = index + 1;
    const email = `${handle}@zephora.example`;
    const phone_number = handle === KNOWS_FEW ? null : phoneNumberOf(pk);
    // The step runs from -3/400 to 3/400 of a degree, so that people of one area don't all stand
    // on one spot; pk 7 gets -0.0075.
    const [near, step] = [areas[area], ((pk % 7) - 3) / 400];
    // Many details are computed from pk, so they vary between people without chance. The badge
    // filter keeps two of any five neighbouring badges: pk 1 gets the first and the third. The
    // birthday adds at most 9/11 of a year to the age, which stays short of the next one.
    makePerson(
      world,
      {
        pk,
        first_name,
        last_name,
        handle,
        gender,
        tagline,
        shows_age: pk % 5 !== 0,
        shows_location: true,
        location_text: `${area}, ${town.name}`,
        verified: ['noor', 'sam', 'camila'].includes(handle),
        is_dev_team: handle === 'sam',
        photos: [
          photo(world, pk, 'people', pk),
          photo(world, pk, 'people', pk, '-b'),
          photo(world, pk, 'people', pk, '-c'),
        ],
        badges: badges.filter((_, index) => (pk + index * 2) % 5 < 2),
        ...(pk % 3 === 1 && { instagram_username: handle, instagram_data: recentPhotos(pk) }),
        num_points: (pk * 37) % 400,
        game_high_score: pk % 3 === 0 ? (pk * 13) % 90 : undefined,
        created_on: hoursAgo(world, handle === KNOWS_FEW ? 21 * 24 : (100 + pk * 9) * 24),
      },
      {
        own: {
          email,
          phone_number,
          country: 'US',
          birthday: hoursAgo(world, (age + (pk % 10) / 11) * YEAR_HOURS),
        },
        position: { lat: near.lat + step, lng: near.lng - step },
      },
    );
    world.insert('accounts', {
      uid: handle,
      email,
      phone_number,
      display_name: `${first_name} ${last_name}`,
      providers: ['google.com', ...(phone_number ? ['phone'] : [])],
      peep: pk,
      signed_in_on: world.nowIso(),
      suspended: handle === 'rex',
      sample_note: introductions[handle],
    });
  });
  makePerson(world, {
    pk: OKO_PK,
    first_name: 'Oko',
    handle: 'oko',
    tagline: 'I live here. Write to me, I read everything.',
    facebook_id: '-1',
    verified: true,
    photos: [
      {
        ...photo(world, OKO_PK, 'people', 1),
        image_url: mascot,
        image_thumb_url: mascot,
        image_full_url: mascot,
      },
    ],
    created_on: hoursAgo(world, 5 * YEAR_HOURS),
  });
  relate(world);
}

const mascot = '/media/oko.jpg';

const badges = badgeTexts.map(([name, description, bubble]) => ({
  key: name,
  name,
  description,
  image_url: icon('festivals', bubble),
  link_url: `zephora://bubbles/${bubble}`,
}));

function relate(world: World) {
  const newcomer = pkOf(KNOWS_FEW);
  for (const pk of everybody) {
    // Skips a pair if either end is the newcomer, whose two friends are added by hand below.
    for (const places of FRIENDS)
      if (![pk, after(pk, places)].includes(newcomer))
        befriend(world, pk, after(pk, places), hoursAgo(world, 1500 + 9 * pk));
    for (const places of HEYS) hey(world, pk, after(pk, places));
    if (pk % 3 === 0) request(world, pk, after(pk, FRIEND_REQUEST), 30 + pk);
    if (pk > PERSONAS && pk % 4 === 3) superHey(world, pk, after(pk, SUPER_HEY));
  }
  superHey(world, pkOf('wren'), pkOf('mara'));
  befriend(world, newcomer, pkOf('mara'), hoursAgo(world, 300));
  // Asked ten hours before the friendship above begins. sowNotices finds this row when it looks
  // for an accepted request.
  request(world, newcomer, pkOf('mara'), 310, 'ACCEPTED');
  befriend(world, newcomer, pkOf('yuki'), hoursAgo(world, 200));
  for (const handle of ['kofi', 'otis', 'priya']) request(world, pkOf(handle), pkOf('juno'), 20);

  pulses.forEach(([handle, text], index) => {
    const peep = pkOf(handle);
    const pulse = world.insert('pulses', { peep, text, expiration: hoursAgo(world, -14) });
    // The first pulse gets four answers, the next three, then two and one, and the fifth starts
    // again with four.
    for (const places of [4, 15, 23, 31].slice(index % 4)) {
      const answer = pulseAnswers[(index + places) % pulseAnswers.length];
      const created_on = hoursAgo(world, 0.3 + places / 8);
      world.insert('pulseResponses', {
        pulse: pulse.pk,
        peep: after(peep, places),
        text: answer,
        created_on,
      });
      // Two pulses by one author share some of the people who answer; hey then adds nothing the
      // second time.
      hey(world, after(peep, places), peep);
    }
  });

  for (const handle of Object.keys(introductions)) {
    const pk = pkOf(handle);
    const known = [1, 4, 7, 12].map(places => addressBookEntry(after(pk, places)));
    // A remainder of 0 gives four strangers, 1 gives three and 2 gives two. The last two of the
    // six don't get in here.
    keepContacts(world, pk, [...known, ...strangersInPhones.slice(pk % 3, 4)]);
  }
}

export const request = (world: World, peep_from: Pk, peep_to: Pk, hours: number, status = 'PENDING') =>
  world.insert('friendRequests', {
    peep_from,
    peep_to,
    status,
    created_on: hoursAgo(world, hours),
  });

export function superHey(world: World, peep_from: Pk, peep_to: Pk) {
  const created_on = hoursAgo(world, 5 + peep_from);
  world.insert('crushes', {
    peep_from,
    peep_to,
    super_text: superHeys[peep_from % superHeys.length],
    created_on,
  });
  // Written without looking for an earlier decision, unlike hey. A pair with a Hey already would
  // end up with two rows, so the Super Hey has to come first.
  world.insert('decisions', { peep_from, peep_to, is_positive: true, is_super: true });
}

/** Says Hey, as often as it takes to be heard once. */
export function hey(world: World, peep_from: Pk, peep_to: Pk) {
  if (!world.find('decisions', { peep_from, peep_to }))
    world.insert('decisions', { peep_from, peep_to, is_positive: true, is_super: false });
}

/** People from elsewhere, who can be invited. */
const strangers = ['Aunt Dolores', 'Bo Larkin', 'Dr. Fenwick', 'Gus Piano', 'Maxine Poole', 'Tess Holm'];

export const strangersInPhones = strangers.map((name, index) => {
  const [givenName, ...familyName] = name.split(' ');
  const phoneNumbers = [{ label: 'mobile', number: `+1303555${String(140 + index).padStart(4, '0')}` }];
  return { recordID: `stranger-${index}`, givenName, familyName: familyName.join(' '), phoneNumbers };
});

/** Somebody as they stand in another one's phone. */
export function addressBookEntry(pk: Pk) {
  // The reverse of pkOf, so the pk has to lie between 1 and COUNT.
  const [handle, givenName, familyName] = people[pk - 1];
  return {
    recordID: handle,
    givenName,
    familyName,
    phoneNumbers: [{ label: 'mobile', number: phoneNumberOf(pk) }],
  };
}
