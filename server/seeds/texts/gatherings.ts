/** Community, name, who is in it, what it says about itself, and its last words. */
export const crews: [bubble: string, name: string, handles: string[], text: string, lines: string[]][] = [
  [
    'Lanternfall',
    'Tent number nine',
    ['mara', 'theo', 'lena', 'kofi'],
    'One tent, four people, a very small lamp.',
    ['Who has a tent?', 'I do! Who has a hammer?'],
  ],
  [
    'Lanternfall',
    'The front row',
    ['noor', 'camila', 'ayla', 'greta', 'emil'],
    'We arrive early and leave with glitter in places.',
    ['Who holds the spot while I get drinks?', 'Emil. He’s the tallest'],
  ],
  [
    'Lanternfall',
    'Breakfast club',
    ['bea', 'mateo', 'freya'],
    'We run the pancake pan from nine. Helpers eat first.',
    ['How many eggs for thirty people?', 'Yes'],
  ],
  [
    'Moonhouse',
    'Room to room',
    ['juno', 'sam', 'wren'],
    'Twelve rooms, one plan: all of them.',
    ['Start at the top or at the bottom?', 'At the bar'],
  ],
  [
    'Desert Bloom',
    'Shade committee',
    ['rosa', 'luca', 'thea', 'oscar', 'iris', 'zane'],
    'We build the big sail. Under it, everybody’s welcome.',
    ['Poles are on the truck', 'Which truck', 'Oh no'],
  ],
  [
    'Harbour Lights',
    'Deck three',
    ['felix', 'mara', 'anika', 'jonas'],
    'The boat that left late and came back later.',
    ['Reunion at Low Tide?', 'I still have your hat'],
  ],
];

/**
 * Smaller and more private than a `SeedEvent`: it has no `picture`, but can hold invites, a link
 * and a text for members.
 */
export interface SeedGathering {
  by: string;
  name: string;
  text: string;
  /**
   * Not a sure key into `places`: 'Mara’s Kitchen' and 'Pelican Steps' have no entry there, so a
   * lookup by this name has to expect a miss.
   */
  place: string;
  /** Days from today and the hour it starts. */
  day: number;
  hour: number;
  /**
   * Hours, unlike the second number of a bubble's `dates`, which is days. A start at 21 that lasts
   * 4 ends at 25, which is 1 o'clock the next morning.
   */
  lasts: number;
  /** People come without asking. */
  isOpen?: boolean;
  verified?: boolean;
  /**
   * Practical details such as which floor or how the gate opens. They are kept out of `text` so
   * that the two can be shown to different people. No entry with `isOpen` has one.
   */
  forMembers?: string;
  link?: string;
  /**
   * Where it is set, it equals the `picture` of the bubble named below: 1 for Lanternfall, 2 for
   * Moonhouse, 3 for Desert Bloom.
   */
  icon?: number;
  /**
   * Must match a bubble's `name` letter for letter. Optional, though each entry here sets it.
   */
  bubble?: string;
  /**
   * Only a number, so the entry does not say who goes. Keep it in step with the text: the dinner
   * has eight chairs and 3 going, the van seven seats and 4.
   */
  going: number;
  /**
   * Handles of particular people, while `going` is a bare count. The host is not among them, and
   * the open gatherings have none.
   */
  invites?: string[];
  /**
   * Chat lines in order, without a speaker. A question and its answer are separate strings, so
   * swapping two of them breaks the joke.
   */
  lines?: string[];
}

/**
 * Not sorted by day: 46 is followed by -8, which lies in the past. Some days hang on a bubble's
 * `dates`: the Moonhouse queue is on day 2 because Moonhouse starts in 2 days.
 */
export const gatherings: SeedGathering[] = [
  {
    by: 'mara',
    name: 'Dinner for people who know nobody',
    text: 'Eight chairs, one pot, no small talk about the weather. Tell me who you are and I’ll seat you next to somebody nice.',
    place: 'Mara’s Kitchen',
    day: 2,
    hour: 19,
    lasts: 4,
    forMembers: 'Ring twice, the bell is shy. Third floor, follow the garlic.',
    bubble: 'New in Town',
    going: 3,
    invites: ['theo', 'juno'],
    lines: ['Anybody allergic to anything?', 'Only to small talk', 'Then you’re in the right place'],
  },
  {
    by: 'mateo',
    name: 'Twelve kinds of beans',
    text: 'You’ve been warned.',
    place: 'Ridge Street Garden',
    day: 5,
    hour: 18,
    lasts: 3,
    forMembers: 'The gate sticks. Lift, then push.',
    bubble: 'New in Town',
    going: 2,
    invites: ['mara', 'noor', 'sam'],
  },
  {
    by: 'caleb',
    name: 'Campfire songs',
    text: 'No ukulele. Really.',
    place: 'Pelican Steps',
    day: 6,
    hour: 20,
    lasts: 4,
    isOpen: true,
    bubble: 'New in Town',
    going: 6,
    lines: ['Wood is sorted', 'Marshmallows are sorted', 'Harmony is not sorted'],
  },
  {
    by: 'noor',
    name: 'Lantern volunteers: the last hundred',
    text: 'A hundred paper lanterns are still flat. Come and help to make them round; there’s pizza and a wristband.',
    place: 'The Water Tank',
    day: 4,
    hour: 15,
    lasts: 5,
    verified: true,
    icon: 1,
    link: 'https://lanternfall.example/volunteers',
    forMembers: 'Parking behind the foundry, code 1904.',
    bubble: 'Lanternfall',
    going: 5,
    invites: ['mara'],
    lines: ['Glue has arrived. So much glue'],
  },
  {
    by: 'freya',
    name: 'First night out without a drink',
    text: 'Four of us, ginger beer, a good dance floor and a taxi home whenever you like.',
    place: 'Low Tide',
    day: 3,
    hour: 21,
    lasts: 4,
    bubble: 'Sober Nights',
    going: 3,
    invites: ['juno'],
  },
  {
    by: 'rosa',
    name: 'Car pool to Desert Bloom',
    text: 'One van, seven seats, three playlists. Petrol is shared, snacks are compulsory.',
    place: 'Culver Roller Hall',
    day: 46,
    hour: 8,
    lasts: 9,
    icon: 3,
    bubble: 'Desert Bloom',
    going: 4,
  },
  {
    by: 'yuki',
    name: 'Dumplings, folded by us',
    text: 'We fold until midnight and then we eat what looks like a dumpling.',
    place: 'Kitchen on 6th',
    day: -8,
    hour: 19,
    lasts: 4,
    bubble: 'New in Town',
    going: 5,
    lines: ['Mine looked like a shoe', 'It tasted like a dumpling!'],
  },
  {
    by: 'kofi',
    name: 'First in line for Moonhouse',
    text: 'The queue starts at our thermos. Soup, blankets and a deck of cards until the doors open.',
    place: 'The Water Tank',
    day: 2,
    hour: 10,
    lasts: 2,
    isOpen: true,
    icon: 2,
    bubble: 'Moonhouse',
    going: 4,
    lines: ['Who brings the soup?', 'Who brings the spoons?'],
  },
];
