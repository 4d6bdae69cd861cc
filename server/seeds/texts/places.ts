/*
 * Describes the sample town's venues, its public events, and what people are doing now and at the
 * weekend. `events` and `checkIns` name their venue by the exact first field of a `places` row,
 * and each of those names has a row. `Area` limits the second field of a row to known areas, but
 * the venue names themselves are unchecked strings. In `stories` the position of a letter is the
 * day, so the string needs exactly four characters: 'GG.M' goes out on Thursday and Friday, stays
 * in on Saturday and might on Sunday.
 */
import type { Area } from './people';

/** Name, area, street, kind and picture. */
export const places: [name: string, area: Area, street: string, kind: string, picture: number][] = [
  ['Low Tide', 'Pelican Beach', '18 Pelican Walk', 'bar', 1],
  ['The Listening Room', 'Upper Mill', '402 Juniper Street', 'cafe', 2],
  ['Ridge Street Garden', 'Fig Quarter', '77 Ridge Street', 'park', 3],
  ['Kitchen on 6th', 'Lantern Row', '611 6th Street', 'restaurant', 4],
  ['The Water Tank', 'The Foundry', '9 Foundry Lane, rooftop', 'night_club', 5],
  ['Paper Moon Cinema', 'Lark Hill', '230 Lark Avenue', 'movie_theater', 6],
  ['Little Harbour Pier', 'Pelican Beach', 'Little Harbour', 'tourist_attraction', 7],
  ['Bea’s Back Door', 'Pelican Beach', '3 Flour Alley', 'bakery', 8],
  ['The Observatory Steps', 'Observatory Park', 'Observatory Road', 'park', 9],
  ['Culver Roller Hall', 'Orchard End', '150 Orchard Way', 'establishment', 10],
];

/**
 * Unlike a gathering, an event must have a `picture`, and it has no field for invites or for a
 * members-only text, so whatever is written here should suit everybody.
 */
export interface SeedEvent {
  by: string;
  /**
   * Also a key: the `plan` of two posts is 'Rooftop Season Opening', and a rename here has to be
   * made there too.
   */
  name: string;
  text: string;
  /**
   * Must be the first field of a row in `places`. For a new venue, add the row first, because the
   * compiler does not notice a name without one.
   */
  place: string;
  /** Days from today and the hour it starts. */
  day: number;
  /**
   * Whole hours only. The swim starts at 6, and its 6:15 stands in the text, so moving the event
   * means editing both.
   */
  hour: number;
  /**
   * Hours, and they may cross midnight: the noodles walk starts at 22 and lasts 4, so it ends at
   * 26, or 2 o'clock on the following day.
   */
  lasts: number;
  /**
   * The exact name of a bubble. Half of the events leave it out, so code that reads them has to
   * manage without a bubble.
   */
  bubble?: string;
  verified?: boolean;
  /**
   * From 3 to 21 in this list. It is a target count without names, so the sample world needs
   * enough people to fill the largest, the street party.
   */
  going: number;
  /**
   * A series of its own from 1 to 12. Picture 1 here and picture 1 of a place or a bubble are
   * numbers in separate lists.
   */
  picture: number;
  /**
   * Chat lines in order, with no speaker and no time. Some lean on the date: 'Tide is kind
   * tomorrow' fits only because the swim is on day 1. Two events leave the field out, so it can be
   * undefined.
   */
  lines?: string[];
}

/**
 * Days run from -9 to 9, so there is something past, something today (day 0) and something to come
 * whenever the data is used. The order is not by date: day 3 stands before day 2, and the two past
 * events come last.
 */
export const events: SeedEvent[] = [
  {
    by: 'camila',
    name: 'Rooftop Season Opening',
    text: 'The Water Tank is back. Four hours of music, a view in every direction, and lemonade for whoever walks up all the stairs.',
    place: 'The Water Tank',
    day: 0,
    hour: 20,
    lasts: 5,
    bubble: 'Rooftop Dancers',
    verified: true,
    going: 18,
    picture: 1,
    lines: [
      'Doors at eight!',
      'Is it ok to come alone?',
      'Half of us do. Look for the sign with the birds',
      'See you up there 🙌',
    ],
  },
  {
    by: 'mara',
    name: 'Sunrise Swim & Soup',
    text: 'In the water at 6:15, out by 6:25, soup until everybody is warm.',
    place: 'Little Harbour Pier',
    day: 1,
    hour: 6,
    lasts: 2,
    bubble: 'Sunrise Swimmers',
    going: 11,
    picture: 2,
    lines: ['Tide is kind tomorrow', 'Bringing cups', 'I’ll only watch', 'That’s what everybody says'],
  },
  {
    by: 'kofi',
    name: 'Low Tide Open Jam',
    text: 'Bring an instrument, or borrow one. Wrong notes welcome.',
    place: 'Low Tide',
    day: 1,
    hour: 19,
    lasts: 4,
    going: 14,
    picture: 3,
    lines: ['Backline is there, drummer is not (yet)', 'I can keep time until nine'],
  },
  {
    by: 'otis',
    name: 'Sunday Vinyl',
    text: 'One record each, a whole afternoon, and the good coffee.',
    place: 'The Listening Room',
    day: 3,
    hour: 14,
    lasts: 4,
    bubble: 'Vinyl & Coffee',
    going: 9,
    picture: 4,
    lines: ['Theme: songs about weather'],
  },
  {
    by: 'leo',
    name: 'The Tractor, Parts One and Two',
    text: 'A double bill with a break for crying.',
    place: 'Paper Moon Cinema',
    day: 2,
    hour: 18,
    lasts: 5,
    verified: true,
    going: 3,
    picture: 5,
    lines: ['Tissues are on the house'],
  },
  {
    by: 'anika',
    name: 'Roller Disco for Beginners',
    text: 'We have pads, patience and a mirror ball.',
    place: 'Culver Roller Hall',
    day: 2,
    hour: 20,
    lasts: 3,
    going: 12,
    picture: 6,
    lines: ['Sizes 4 to 13 to borrow', 'I fell eleven times last week. Best evening of my month'],
  },
  {
    by: 'priya',
    name: 'Shooting Stars & Blankets',
    text: 'Up to forty an hour if the clouds behave. Thermos recommended.',
    place: 'The Observatory Steps',
    day: 4,
    hour: 22,
    lasts: 3,
    going: 8,
    picture: 7,
    lines: ['Forecast says clear!'],
  },
  {
    by: 'vera',
    name: 'Ridge Street Party',
    text: 'One long table, everybody brings something, nobody leaves early.',
    place: 'Ridge Street Garden',
    day: 4,
    hour: 16,
    lasts: 6,
    going: 21,
    picture: 8,
    lines: ['List of what’s missing: forks', 'I have forty forks, don’t ask', 'Flan confirmed 🍮'],
  },
  {
    by: 'thea',
    name: 'Lantern Making',
    text: 'Paper, wire, glue. You keep the lantern, the floor keeps the glitter.',
    place: 'The Water Tank',
    day: 6,
    hour: 14,
    lasts: 4,
    bubble: 'Lanternfall',
    going: 7,
    picture: 9,
  },
  {
    by: 'noor',
    name: 'Lanternfall Pre-Party',
    text: 'Meet the people you’ll be sharing a lake with.',
    place: 'Low Tide',
    day: 9,
    hour: 20,
    lasts: 5,
    bubble: 'Lanternfall',
    verified: true,
    going: 16,
    picture: 10,
    lines: ['Everybody from the first-timers chat: yellow wristbands at the door'],
  },
  {
    by: 'yuki',
    name: 'Late Noodles Walk',
    text: 'Five small bowls in four places. Elastic trousers advised.',
    place: 'Kitchen on 6th',
    day: -3,
    hour: 22,
    lasts: 4,
    going: 10,
    picture: 11,
    lines: ['I can’t move', 'Same time next month?'],
  },
  {
    by: 'mara',
    name: 'Harbour Lights Reunion',
    text: 'The same people, fewer mosquitoes.',
    place: 'Low Tide',
    day: -9,
    hour: 19,
    lasts: 4,
    bubble: 'Harbour Lights',
    going: 13,
    picture: 12,
  },
];

/** Where somebody is right now. */
export const checkIns: [by: string, text: string, place: string][] = [
  ['felix', 'fixing the sail, come and hold a rope', 'Little Harbour Pier'],
  ['bea', 'too many cinnamon rolls, please help', 'Bea’s Back Door'],
  ['hugo', 'reading in the sun', 'Ridge Street Garden'],
  ['yuki', 'table for six, we are three', 'Kitchen on 6th'],
];

/** Thursday to Sunday: "G" goes out, "M" might, "." stays in. */
export const stories: [by: string, days: string, text: string][] = [
  ['mara', 'GG.M', 'Swim, dance, sleep, soup. Join any of them!'],
  ['ines', '.GGM', 'Waves if there are any, tacos if not'],
  ['kofi', 'G.GM', 'Jam on Thursday, my own gig on Saturday 🎸'],
  ['yuki', 'MGG.', 'Eating my way east'],
  ['camila', 'GGGG', 'Playing every night, come and say hi at the booth'],
  ['theo', 'M.GM', 'Free all weekend and I know nobody 😅'],
  ['andre', 'GMG.', 'Salsa, rest, salsa'],
  ['priya', '..GG', 'Stars on Saturday. Bring a blanket'],
  ['ivy', 'M.G.', 'Trying out new jokes on innocent people'],
  ['otis', '...G', 'Sunday vinyl, otherwise horizontal'],
  ['anika', '.GG.', 'On wheels until further notice'],
  ['vera', '..GM', 'Street party!!! Bring a chair'],
  ['luca', 'MM.G', 'Flea market on Sunday at dawn'],
  ['freya', 'G..G', 'Cold water twice, hot soup always'],
];
