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
    ['b', 'Jam on Thursday at Low Tide? Nobody is good there, it’s wonderful'],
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

export interface SeedGroup {
  name: string;
  description: string;
  ask?: ['PHOTO' | 'QUESTION', string];
  featured?: boolean;
  /** Index of the community or festival it belongs to. */
  bubble?: string;
  lines: string[];
}

export const groups: SeedGroup[] = [
  {
    name: 'Lanternfall first-timers',
    description: 'Never been? Neither have we. Packing lists, meeting points, and somebody who has a map.',
    ask: ['QUESTION', 'What are you most looking forward to?'],
    featured: true,
    bubble: 'Lanternfall',
    lines: [
      'Welcome everybody! Noor says the gates open at noon on Friday',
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
      'Hi! Theo, from very far north. What do people do when it’s 85°F in December?',
      'Complain 😄 and go to the beach',
      'Picnic at the reservoir on Saturday if you want to meet a few of us',
      'Yes please!',
      'Look for the yellow blanket',
    ],
  },
];

export interface SeedPost {
  by: string;
  text: string;
  bubble?: string;
  hours: number;
  picture?: number;
  /** A video of the same name lies beside the picture. */
  hasVideo?: boolean;
  market?: boolean;
  comments?: [by: string, text: string, reply?: [by: string, text: string]][];
}

export const posts: SeedPost[] = [
  {
    by: 'vera',
    text: 'Street party on our block this Saturday! There’s a long table, a longer playlist, and my neighbour’s legendary flan. Come as you are.',
    hours: 2,
    picture: 1,
    comments: [
      [
        'pablo',
        'I’ll bring the salsa. All three levels of regret.',
        ['vera', 'Level two only, remember last year 😅'],
      ],
      ['theo', 'Can somebody who knows nobody come?'],
      ['mara', '@theo especially you'],
    ],
  },
  {
    by: 'ines',
    text: 'First wave I’ve stood on all month. It lasted one second and I’ll be talking about it for a year 🌊',
    hours: 4,
    picture: 2,
    comments: [['jonas', 'I was there. It was nearly two seconds.']],
  },
  {
    by: 'otis',
    text: 'Found a box of 45s on the kerb with a note: "please love them". Listening party at mine, who’s in?',
    bubble: 'Vinyl & Coffee',
    hours: 5,
    picture: 3,
    comments: [
      ['leo', 'In. I’ll bring the second speaker'],
      ['wren', 'May I record the crackle?', ['otis', 'Wren, the crackle is all yours']],
    ],
  },
  {
    by: 'noor',
    text: 'The lake stage is up! 40 days of arguing about cables and it floats 🏮 See you at Lanternfall.',
    bubble: 'Lanternfall',
    hours: 6,
    picture: 4,
    hasVideo: true,
    comments: [
      ['greta', 'I cried a bit on the jetty, don’t tell anybody'],
      ['kofi', 'Who do I ask about the bass amp?', ['noor', 'Zola, and be nice to her']],
    ],
  },
  {
    by: 'juno',
    text: 'Out of thirty-six frames this is the only one without my finger. I’m calling it a triumph.',
    bubble: 'Film Camera Club',
    hours: 8,
    picture: 5,
    comments: [['tomas', 'The light!! What film?']],
  },
  {
    by: 'theo',
    text: 'Three weeks here. I can now order coffee without being asked to repeat it. What’s level two?',
    bubble: 'New in Town',
    hours: 9,
    comments: [
      ['yuki', 'Parking.'],
      ['ivy', 'Having an opinion about the freeway'],
      ['mara', 'Coming to dinner on Friday, that’s level two'],
    ],
  },
  {
    by: 'camila',
    text: 'Set list for tonight is finished. Set list for tonight is four hours long. Wear the soft shoes.',
    bubble: 'Rooftop Dancers',
    hours: 10,
    comments: [['andre', 'My knees have been notified']],
  },
  {
    by: 'pablo',
    text: 'The taco map has 100 pins 🎉 Number 100 is a window in a garage in Lark Hill and it’s perfect.',
    hours: 11,
    picture: 6,
    comments: [['diego', 'That’s my aunt!!', ['pablo', 'Your aunt is a genius']]],
  },
  {
    by: 'jonas',
    text: '58°F this morning and eleven people got in. The soup was hot, the jokes were not.',
    bubble: 'Sunrise Swimmers',
    hours: 13,
    picture: 7,
    comments: [['freya', 'Next week I’m bringing my singing bowl', ['jonas', 'Please don’t']]],
  },
  {
    by: 'ivy',
    text: 'Tried a new five minutes last night. Four of them worked, and two of those were the microphone falling over.',
    hours: 16,
  },
  {
    by: 'greta',
    text: 'Volunteers still needed for the Friday night shift at the gate. You get a wristband, dinner and my undying gratitude.',
    bubble: 'Lanternfall',
    hours: 18,
    comments: [['emil', 'I’ll take it if I can bring the frisbee']],
  },
  {
    by: 'kenji',
    text: 'This synth has been dead since 1987. Listen to it now. (It sounds like an angry goose. I’m so proud.)',
    hours: 20,
    picture: 8,
  },
  {
    by: 'thea',
    text: 'Making lantern costumes on Sunday, 2 pm, at the studio. No sewing needed, only opinions and glitter.',
    bubble: 'Lanternfall',
    hours: 23,
    picture: 9,
    comments: [['zane', 'I have both in great quantity']],
  },
  {
    by: 'lena',
    text: 'The jacarandas on Ridge Street are out early. Walk there at six when the light comes through, thank me later.',
    hours: 26,
    picture: 10,
  },
  {
    by: 'sana',
    text: 'Group ride on Thursday! Slow pace, loud bells, ice cream in the middle.',
    hours: 30,
    comments: [
      ['eli', 'I’ll bring the pump'],
      ['felix', 'Is a skateboard a bicycle?', ['sana', 'In spirit']],
    ],
  },
  {
    by: 'hana',
    text: 'Night shift question: where does one find a good dinner at 7 in the morning?',
    bubble: 'New in Town',
    hours: 33,
    comments: [['bea', 'My bakery’s back door. Knock twice.']],
  },
  {
    by: 'freya',
    text: 'Half a year without a drink today, and I’ve never danced this much. Thanks to everybody who handed me a ginger beer and no questions.',
    bubble: 'Sober Nights',
    hours: 36,
    comments: [
      ['arlo', 'So proud of you ❤️'],
      ['ruth', 'Dancing next to you is a full sport'],
    ],
  },
  {
    by: 'marco',
    text: 'My class voted: the volcano will be life-size. Does anybody know how to ask a school for a volcano?',
    hours: 40,
  },
  {
    by: 'zola',
    text: 'Sound check at the bowl. Empty seats have better manners than full ones, but they never sing along.',
    bubble: 'Moonhouse',
    hours: 44,
    picture: 11,
  },
  {
    by: 'amara',
    text: 'Our choir needs two low voices. You don’t have to read music. You have to like cake.',
    hours: 50,
    comments: [['caleb', 'I’m a low voice with a high opinion of cake']],
  },
  {
    by: 'rosa',
    text: 'The wall behind the market is finished! 214 hours, 31 litres of paint, one pigeon who never left.',
    hours: 55,
    picture: 12,
    comments: [['iris', 'The pigeon is IN it?', ['rosa', 'Of course. He’s the mayor.']]],
  },
  {
    by: 'felix',
    text: 'Anybody sailing on Sunday? I have a boat and no friends who don’t get seasick.',
    hours: 60,
  },
  {
    by: 'leo',
    text: 'Open-air film on the roof next week: bring a blanket and a friend who whispers quietly.',
    bubble: 'Rooftop Dancers',
    hours: 66,
  },
  {
    by: 'mateo',
    text: 'Recipe test: twelve kinds of beans. Need brave people with an open evening and an open window.',
    hours: 72,
    comments: [['dev', 'This is how friendships end']],
  },
  {
    by: 'malik',
    text: 'Selling a pair of studio headphones, hardly used, because my neighbours moved out. $60.',
    market: true,
    hours: 7,
    picture: 13,
  },
  {
    by: 'clara',
    text: 'Looking for a bicycle that survives hills. I’ll pay in money or lasagne.',
    market: true,
    hours: 28,
  },
  {
    by: 'emil',
    text: 'One Lanternfall weekend ticket, at what I paid for it. My cousin is getting married, can you believe it.',
    bubble: 'Lanternfall',
    market: true,
    hours: 15,
  },
  {
    by: 'nina',
    text: 'Two-person tent, used once, in a living room. $40.',
    bubble: 'Lanternfall',
    market: true,
    hours: 38,
    picture: 14,
  },
];

/** Festival pictures, for the albums. */
export const albumPosts: [by: string, bubble: string, text: string, picture: number][] = [
  ['greta', 'Harbour Lights', 'The moment before the first lantern', 15],
  ['greta', 'Harbour Lights', 'Nobody knows whose hat this is', 16],
  ['mara', 'Harbour Lights', 'Soup at five in the morning', 17],
  ['mara', 'Harbour Lights', 'We did find the tent. Eventually.', 18],
  ['tomas', 'Harbour Lights', 'Front row, eyes closed', 19],
  ['noor', 'Lanternfall', 'Testing the big one', 20],
  ['thea', 'Lanternfall', 'Forty costumes to go', 21],
  ['juno', 'Lanternfall', 'The lake before anybody came', 22],
  ['kofi', 'Moonhouse', 'Load-in', 23],
];

export const suggestions = ['Winterglow', 'Pier to Pier', 'The Quiet Festival'];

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
];

export const superHeys = [
  'You had me at "spare jacket"',
  'We were both at the back of the last gig. Front row next time?',
  'I laughed at your bio on the bus. People looked.',
  'Teach me that dance?',
];
