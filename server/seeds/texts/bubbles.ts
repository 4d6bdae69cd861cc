/*
 * Holds the sample festivals and communities, the cities beside the town, and one festival's
 * programme, all as plain constants without functions. The other seed texts point at a bubble by
 * its exact `name` and at people by short handles such as 'noor'. Those links are plain strings,
 * so a typo or a half-done rename still compiles. Times are relative: `dates` counts from today,
 * while the days in `sets` count from the start of Lanternfall.
 */
import type { GeoPoint } from '../../../app/foundation/places';
import { town } from './people';
import { neighbours } from './visitors';

/**
 * In this list an entry with `dates` also has an `address`, and one without has neither. Keep the
 * two together when adding an entry.
 */
export interface SeedBubble {
  /** For those that the app knows by their number. */
  pk?: number;
  /**
   * Serves as the key. Renaming 'Lanternfall' means changing the same string in `crews`,
   * `gatherings`, `events`, `posts` and `albumPosts`. Two bubbles with one name could not be told
   * apart there.
   */
  name: string;
  /**
   * Required even beside `hasPoster`: Tidal Sound sets both.
   */
  info: string;
  tinsel?: string;
  by: string;
  /**
   * Handles in addition to `by`, whose handle is not repeated here. Left out, not empty, when
   * there are none, as for Tidal Sound.
   */
  mods?: string[];
  /** Days until it starts and how many it lasts; communities have no dates. */
  dates?: [startsIn: number, days: number];
  address?: string;
  guidelines?: string;
  /**
   * The sample values end in `.example`, a domain reserved for examples, so they can't lead to
   * somebody's real site.
   */
  website?: string;
  /**
   * One string with commas, not an array. Splitting it at the comma alone leaves a space before
   * 'lake'.
   */
  tags?: string;
  /** Has a poster in place of a description. */
  hasPoster?: boolean;
  /**
   * Runs from 1 to 12 in list order, but is written out, so moving an entry does not change its
   * picture.
   */
  picture: number;
  /** One person in how many belongs to it. */
  every: number;
}

/**
 * Each bubble names this constant itself. There is no default, so a new entry that leaves out
 * `guidelines` has none.
 */
const KIND = 'Be kind, be curious, and leave the place nicer than you found it.';

/**
 * Lanternfall's [12, 3] covers days 12, 13 and 14 from today, and Harbour Lights' [-40, 3] was
 * over 38 days ago. Other texts depend on these numbers: the car pool in `gatherings` leaves on
 * day 46 because Desert Bloom starts on day 47.
 */
export const bubbles: SeedBubble[] = [
  {
    name: 'Lanternfall',
    info: 'Three nights of music around a lake, lit by two thousand paper lanterns. Small stages, long tables, and a swim at midnight for whoever dares.',
    tinsel: 'Lineup is out ✨',
    by: 'noor',
    mods: ['greta', 'thea'],
    dates: [12, 3],
    address: 'Lake Alder, 90 minutes north',
    website: 'https://lanternfall.example',
    tags: 'music, lake, lanterns, camping',
    guidelines: KIND,
    picture: 1,
    every: 2,
  },
  {
    name: 'Moonhouse',
    info: 'One house, twelve rooms, a different sound behind every door. Until the moon goes down.',
    tinsel: 'Two nights only',
    by: 'zola',
    mods: ['kofi'],
    dates: [2, 2],
    address: 'The old post office, The Foundry',
    website: 'https://moonhouse.example',
    guidelines: KIND,
    picture: 2,
    every: 3,
  },
  {
    name: 'Desert Bloom',
    info: 'Art that only stands for four days, music that only starts at dusk.',
    by: 'rosa',
    mods: ['luca'],
    dates: [47, 4],
    address: 'Dry Creek Flats',
    guidelines: KIND,
    picture: 3,
    every: 4,
  },
  {
    name: 'Tidal Sound',
    info: 'A festival on the beach that follows the tide table: when the water goes out, the stages go up.',
    by: 'jonas',
    dates: [90, 2],
    address: 'Little Harbour',
    hasPoster: true,
    guidelines: KIND,
    picture: 4,
    every: 5,
  },
  {
    name: 'Harbour Lights',
    info: 'Boats, brass bands and a very long breakfast.',
    by: 'mara',
    mods: ['felix'],
    dates: [-40, 3],
    address: 'Little Harbour',
    guidelines: KIND,
    picture: 5,
    every: 3,
  },
  {
    name: 'Northern Echo',
    info: 'Choirs in the redwoods. Bring a coat and a low voice.',
    by: 'amara',
    dates: [-120, 2],
    address: 'Fern Valley',
    guidelines: KIND,
    picture: 6,
    every: 6,
  },
  {
    name: 'New in Town',
    info: 'You moved here and your phone is full of people in other time zones? Come and say hello. Everybody here was new once.',
    tinsel: 'Picnic every Saturday',
    by: 'mara',
    mods: ['yuki', 'ivy'],
    guidelines: KIND,
    picture: 7,
    every: 3,
  },
  {
    name: 'Sunrise Swimmers',
    info: 'We get in before the sun and out before we think about it. Soup included.',
    by: 'jonas',
    mods: ['mara', 'freya'],
    guidelines: KIND,
    picture: 8,
    every: 4,
  },
  {
    name: 'Vinyl & Coffee',
    info: 'Slow Sundays, one record each.',
    by: 'otis',
    mods: ['leo'],
    guidelines: KIND,
    picture: 9,
    every: 4,
  },
  {
    name: 'Rooftop Dancers',
    info: 'Any roof, any music, all levels. We carry the speaker up ourselves.',
    tinsel: 'The roof is open again',
    by: 'camila',
    mods: ['andre'],
    guidelines: KIND,
    picture: 10,
    every: 3,
  },
  {
    name: 'Film Camera Club',
    info: 'Thirty-six chances and no screen to check. Walks, swaps and a shared darkroom.',
    by: 'juno',
    mods: ['tomas'],
    guidelines: KIND,
    picture: 11,
    every: 5,
  },
  {
    name: 'Sober Nights',
    info: 'All of the dancing, none of the hangover.',
    by: 'freya',
    mods: ['ruth'],
    guidelines: KIND,
    picture: 12,
    every: 5,
  },
];

/** The town and its neighbours, where the map can go to; each has the picture of its number. */
export const cities: [name: string, at: GeoPoint][] = [
  [town.name, town.centre],
  ['Port Marlow', neighbours['Port Marlow']],
  ['Vantry', neighbours.Vantry],
  ['Hollins', neighbours.Hollins],
  ['Saltmarsh', neighbours.Saltmarsh],
];

export interface SeedSet {
  /**
   * Counts from 0. With Lanternfall starting in 12 days, day 0 is 12 days from today and day 2,
   * the last of its three, is 14.
   */
  day: number;
  /**
   * Whole hours on a 24-hour clock. There is no end time: the all-night set at 23 runs past
   * midnight and still belongs to day 1.
   */
  hour: number;
  stage: string;
  name: string;
  /**
   * Not always the same as `name`: 'Goose & Engine' lists two people, and Ondine Vale is in two
   * sets.
   */
  artists: string[];
}

/** Lanternfall’s programme. */
export const sets: SeedSet[] = [
  { day: 0, hour: 18, stage: 'Lake Stage', name: 'Paper Boats', artists: ['Paper Boats'] },
  { day: 0, hour: 20, stage: 'Lake Stage', name: 'Ondine Vale', artists: ['Ondine Vale'] },
  { day: 0, hour: 21, stage: 'The Barn', name: 'Goose & Engine', artists: ['Kenji Mori', 'Marta Engine'] },
  { day: 1, hour: 17, stage: 'The Barn', name: 'The Low Voices', artists: ['The Low Voices'] },
  { day: 1, hour: 20, stage: 'Lake Stage', name: 'Saltwater Parade', artists: ['Saltwater Parade'] },
  { day: 1, hour: 23, stage: 'The Clearing', name: 'Camila Soto (all night)', artists: ['Camila Soto'] },
  { day: 2, hour: 12, stage: 'The Clearing', name: 'Breakfast Brass', artists: ['Breakfast Brass'] },
  { day: 2, hour: 16, stage: 'Lake Stage', name: 'Lantern Choir', artists: ['Lantern Choir', 'Ondine Vale'] },
];
