// What people in the sample world write. "a" and "b" are the two people of a chat.

export const dialogues: [speaker: 'a' | 'b', text: string][][] = [
  [
    ['a', 'Hey! We both said yes to Lanternfall 👀'],
    ['b', 'Ha, I bought the ticket before I checked the date'],
    ['a', 'The only correct way. Camping or couch?'],
    ['b', 'Camping. I own one (1) sleeping bag and a lot of confidence'],
    ['a', 'Perfect, I own a tent and none'],
  ],
  [
    ['b', 'Your photo with the trumpet 😂 who took that?'],
    ['a', 'My landlord. He wanted evidence'],
    ['b', 'Jam at Low Tide this week? Nobody is good there, it’s wonderful'],
    ['a', 'I’m in. What do I bring?'],
    ['b', 'The evidence'],
  ],
  [
    ['a', 'Did you get home ok?'],
    ['b', 'Yes! Walked past the bakery when it opened. Still warm.'],
    ['a', 'That’s the best ending a night can have'],
    ['b', 'Next time you’re coming along. I’ll save you a cardamom one'],
  ],
  [
    ['b', 'Settle something for us: is a hot dog a taco?'],
    ['a', 'Who is "us" and are they safe'],
    ['b', 'Pablo is drawing a diagram'],
    ['a', 'Tell Pablo it’s a sandwich with ambitions'],
    ['b', 'He has left the room'],
  ],
  [
    ['a', 'I found your scarf! It was on the piano'],
    ['b', 'You’re a hero. I thought the piano had eaten it'],
    ['a', 'Coffee on Saturday? I’ll bring it back in exchange for gossip'],
    ['b', 'Deal. I have excellent gossip'],
  ],
  [
    ['b', 'Sunrise swim tomorrow, 6:15 at the pier. Mara is bringing soup'],
    ['a', 'Soup. At six in the morning.'],
    ['b', 'You’ll understand when you can’t feel your hands'],
    ['a', 'You’re selling this very badly and I’m coming'],
  ],
  [
    ['a', 'That last song yesterday… what was it?'],
    ['b', 'Nobody knows! Camila says she played it backwards'],
    ['a', 'Of course she did'],
    ['b', 'I recorded a bit, sending it when I find a cable'],
    ['a', 'You’re the best ❤️'],
  ],
  [
    ['b', 'Do you still need a hand with the move?'],
    ['a', 'Yes please!! Sunday at ten. It’s only the third floor'],
    ['b', 'Only.'],
    ['a', 'There will be pancakes'],
    ['b', 'See you on Sunday'],
  ],
  [
    ['a', 'Trivia tonight? We’re one brain short'],
    ['b', 'What’s the topic?'],
    ['a', 'Rivers and pop music'],
    ['b', 'I have prepared for this my whole life'],
  ],
  [
    ['b', 'I’m at the gallery, it’s all empty rooms'],
    ['a', 'Is that the art?'],
    ['b', 'I asked. It opens tomorrow'],
    ['a', '😂 dumplings instead?'],
    ['b', 'Dumplings instead'],
  ],
  [
    ['a', 'The roof is open again!'],
    ['b', 'Finally. Same spot behind the water tank?'],
    ['a', 'I’ve put up two chairs and a sign that says "reserved for birds"'],
    ['b', 'Bringing lemonade at eight'],
  ],
  [
    ['b', 'You were right about the film. I cried at the tractor'],
    ['a', 'EVERYBODY cries at the tractor'],
    ['b', 'There’s a second one?'],
    ['a', 'There’s a second tractor'],
    ['b', 'Friday. My place. Tissues provided.'],
  ],
];

/**
 * Text for one group chat of the sample world. A name, a description and the lines are required,
 * the rest may be left out. `bubble` is a plain string, and the entries in `groups` fill it with
 * names such as 'Lanternfall' or 'Vinyl & Coffee', so the compiler accepts any spelling there.
 */
export interface SeedGroup {
  /**
   * Not interchangeable with `bubble`, even where the two look alike: 'Sunrise swimmers chat' goes
   * with the bubble 'Sunrise Swimmers', which has a second capital letter.
   */
  name: string;
  description: string;
  /**
   * The kind of request and its wording travel as one tuple, so an entry can't give one without
   * the other. Only the two listed kinds compile. A group that asks for nothing leaves the field
   * out, as 'Film swap' does.
   */
  ask?: ['PHOTO' | 'QUESTION', string];
  /**
   * Entries either set this to true or omit it, and none says false. Code that reads it should
   * therefore test for truthiness, because a comparison with false would miss the omitted ones.
   */
  featured?: boolean;
  /** Index of the community or festival it belongs to. */
  bubble?: string;
  /**
   * Messages in the order in which they are read. Unlike `dialogues`, they name no speaker, so the
   * writers have to be chosen elsewhere. The order carries meaning: 'Is there really a lake?' is
   * answered by the very next line, and sorting or shuffling would break such pairs.
   */
  lines: string[];
}

/**
 * Eight groups with four to six lines each. Half of them are featured, three have an `ask`, and
 * 'Late noodles club' is the only one without a bubble. Some lines mention people by name, such as
 * 'Noor says the gates open at noon' or 'Otis, your needle is skipping', and they read oddly if
 * that same person is made the writer. Keep this in mind when adding lines or changing who speaks.
 */
export const groups: SeedGroup[] = [
  {
    name: 'Lanternfall first-timers',
    description: 'Never been? Neither have we. Packing lists, meeting points, and somebody who has a map.',
    ask: ['QUESTION', 'What are you most looking forward to?'],
    featured: true,
    bubble: 'Lanternfall',
    lines: [
      'Welcome everybody! Noor says the gates open at noon',
      'Is there really a lake?',
      'There is really a lake. Bring a towel and low expectations of the temperature',
      'Who’s driving up from the east side? I have two seats',
      'Me please! I’ll be the DJ 🙋',
      'I’ll make a sign for our tent so we find it again',
    ],
  },
  {
    name: 'Late noodles club',
    description: 'Where is still open, and who is still hungry.',
    ask: ['PHOTO', 'Show us your best bowl'],
    featured: true,
    lines: [
      'Kitchen on 6th closes at 2 now, update your maps',
      'Disaster',
      'The one behind the laundromat is open until 4 and better',
      'You’ve been hiding this from us??',
      'I was waiting until I trusted you',
    ],
  },
  {
    name: 'Sunrise swimmers chat',
    description: 'Tide, temperature, and who brings the soup.',
    bubble: 'Sunrise Swimmers',
    lines: [
      'Water is 58°F, which is a number',
      'Flat as a plate tomorrow 🌅',
      'Soup: lentil. Bring cups!',
      'Can I bring my sister? She thinks we’re a cult',
      'Bring her. We have robes.',
    ],
  },
  {
    name: 'Rooftop dancers: who’s out tonight',
    description: 'One message and we’re there.',
    bubble: 'Rooftop Dancers',
    featured: true,
    lines: [
      'Doors at 9, Camila plays at 11',
      'I’m there in comfortable shoes and a terrible shirt',
      'Save me a corner',
      'The lift is broken again, think of it as a warm-up',
    ],
  },
  {
    name: 'Rides to Desert Bloom',
    description: 'Offer a seat, take a seat, split the petrol.',
    ask: ['QUESTION', 'Where do you start from?'],
    bubble: 'Desert Bloom',
    lines: [
      'Leaving Observatory Park on Thursday at 3, three seats',
      'One for me! I’ll bring the good playlist',
      'And I the sensible snacks',
      'Return on Monday is still empty, anybody?',
    ],
  },
  {
    name: 'Film swap',
    description: 'Send a half-exposed roll, get a surprise back.',
    bubble: 'Film Camera Club',
    lines: [
      'Roll 14 is with Juno now',
      'It has my thumb on every frame, sorry',
      'We call that a signature',
      'Darkroom is free on Wednesday from 7',
    ],
  },
  {
    name: 'Sunday vinyl',
    description: 'Bring one record, leave with another one’s song in your head.',
    bubble: 'Vinyl & Coffee',
    lines: [
      'Theme this week: songs about weather',
      'Is that not all songs?',
      'Otis, your needle is skipping',
      'It’s not skipping, it’s remixing',
    ],
  },
  {
    name: 'New here, hello!',
    description: 'Say hi, ask anything. Everybody in this chat was new once.',
    featured: true,
    bubble: 'New in Town',
    lines: [
      'Hi! I’m from very far north. What do people do when it’s 85°F before breakfast?',
      'Complain 😄 and go to the beach',
      'Picnic at the reservoir on Saturday if you want to meet a few of us',
      'Yes please!',
      'Look for the yellow blanket',
    ],
  },
];

/**
 * Each entry pairs a person with the words they send out. `by` is a short lowercase name of the
 * kind that welcome.ts passes to `pkOf`, but its type is only string, so a typing mistake shows up
 * when the seed runs and not when it compiles. The twelve names are all different, which gives
 * nobody two pulses from this list.
 */
export const pulses: [by: string, text: string][] = [
  ['ines', 'Up for a night swim 🌊'],
  ['yuki', 'Noodles at midnight, who’s in?'],
  ['andre', 'Teaching two steps tonight 💃'],
  ['kofi', 'Need a drummer by eight'],
  ['priya', 'Meteors tonight, I have blankets'],
  ['luca', 'Free lamp to a good home'],
  ['ayla', 'Climbing, then dumplings'],
  ['cyrus', 'Extra ticket for the late show'],
  ['wren', 'Long walk, no destination'],
  ['camila', 'Guest list +2 tonight'],
  ['mara', 'Who has a kayak to lend? 🛶'],
  ['noor', 'Gate crew for the first night, anybody?'],
];

export const pulseAnswers = [
  'Me! Where do we meet?',
  'In, if you bring a jacket for me',
  'Twenty minutes and I’m there',
  'Only if there’s soup',
  'Yes!! 🙌',
  'Ask my sister, she has two',
  'Can I bring a friend?',
];

/**
 * Opening messages for super heys, which carry text of their own, while a plain `sayHey` in
 * welcome.ts is called without any. Neither sender nor receiver is recorded here. The greeting
 * that a newcomer gets is not taken from this list: it is the separate constant SUPER_HEY in
 * welcome.ts.
 */
export const superHeys = [
  'You had me at "spare jacket"',
  'We were both at the back of the last gig. Front row next time?',
  'I laughed at your bio on the bus. People looked.',
  'Teach me that dance?',
];
