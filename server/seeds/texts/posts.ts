// What people in the sample world post, and what others say to it.

export interface SeedPost {
  /** For the one that the app knows by its number. */
  pk?: number;
  by: string;
  /**
   * Shown words only; prices, sizes and wishes have no fields of their own. Apostrophes are the
   * curly ’, because a straight one would end the single-quoted string. The long posts are
   * template literals, where each line break and blank line belongs to the text, so indenting
   * their lines to match the code would put spaces into the post. A short break is written as \n,
   * as in leila's post, which has a right-to-left line followed by an English one. Keep such lines
   * apart, since mixed directions on one line are hard to read and edit.
   */
  text: string;
  /**
   * The exact `name` of a bubble, or left out for a post that belongs to none. It combines with
   * `market`: the tent, the tickets and the rain boots are offers or searches within Lanternfall,
   * while the headphones have no bubble. The posts with a `plan` leave it out, even though the
   * event they name has a bubble itself, so that bubble can only be found through the event.
   * Nothing checks the spelling, and 'Vinyl & Coffee' needs its ampersand.
   */
  bubble?: string;
  /**
   * Age in hours, counted back from now: 2 is recent, and the ticket guide's 2100 is 87.5 days.
   * This is the reverse of `inHours` in `laterPosts`, which counts forward, and of `day` in
   * events, where the past is negative. Some posts answer each other, so their ages must keep that
   * order: mateo invites people to the bean test at 72 and gives them the recipe at 45, which is
   * 27 hours later. Values are not unique; 9, 10 and 66 each occur twice, so sorting by age alone
   * leaves ties.
   */
  hours: number;
  /**
   * Number of a picture in the posts' own series. The posts use 1 to 14 and `albumPosts` goes on
   * from 15 to 23, so the next number free in both is 24. A number may be used twice: the synth
   * and the tuba both have 8, and replacing that picture changes both posts. Posts with a `shape`
   * have no number here, so a missing `picture` does not mean that a post is words only.
   * `hasVideo` needs this field, because the video is found by the picture's name.
   */
  picture?: number;
  /** A video of the same name lies beside the picture. */
  hasVideo?: boolean;
  /**
   * Marks selling, giving away and searching alike. Nothing in the data tells them apart: malik
   * sells headphones, lena gives away a plant and clara looks for a bicycle, all with the same
   * flag. The price, if there is one, stands in the text, so it can't be sorted or compared
   * without reading it. Left out means an ordinary post; no entry writes `false`, so test for
   * truth and not for the presence of a value.
   */
  market?: boolean;
  /** The event whose people it is for. */
  plan?: string;
  /** Phones also take very long pictures. */
  shape?: 'wide' | 'tall';
  /**
   * Each comment is a tuple: who, what, then any number of replies, each again who and what.
   * Taking hugo's 'Cheese' apart as [by, text, ...replies] gives two replies, clara's and his own;
   * for a comment without any, `replies` is an empty array. Replies can't have replies, so the
   * long talk under greta's 'Socks' is eight replies side by side. Mind the brackets: a reply
   * closed outside its comment still compiles, but becomes a comment of its own. There are no
   * times, so the order written is the only order. Without comments the field is undefined.
   */
  comments?: [by: string, text: string, ...replies: [by: string, text: string][]][];
}

/** The settings lead there; its number stands in `.env.development`. */
export const ticketGuide: SeedPost = {
  pk: 500,
  by: 'noor',
  text: `Tickets change hands here every week, and nearly always happily. Five habits that keep it so:

1. Buy from friends, or from people your friends vouch for. That’s what the vouches on an offer are.
2. Meet, or call with the camera on. Whoever is real doesn’t mind.
3. Pay in a way that you can take back. Gift cards and “just send it to my cousin” are neither.
4. Never post a ticket’s bar code, not even half of it.
5. Too cheap, too urgent, too many hearts? Walk away, and report the post.

Something went wrong? Write to Oko, we read everything.`,
  hours: 2100,
  comments: [['greta', 'Number 2 saved me last year. He “had no camera”. On a phone.']],
};

/**
 * The array is not in order of age: the first two dozen posts rise from 2 to 72 hours, and then
 * comes one of 7. Code that needs the newest first has to sort by `hours`. No entry here sets
 * `pk`; the one post with a fixed number, `ticketGuide`, is a separate constant and is not part of
 * this array, so looping over `posts` alone misses it. Some entries rely on others: emil offers a
 * ticket, ruth looks for one five hours later, and emil's comment answers her. Removing or
 * re-dating one of them means reading the other.
 */
export const posts: SeedPost[] = [
  {
    by: 'vera',
    text: 'Street party on our block this week! There’s a long table, a longer playlist, and my neighbour’s legendary flan. Come as you are.',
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
      ['mara', 'Coming to dinner at mine, that’s level two'],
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
    text: 'Volunteers still needed for the first night’s shift at the gate. You get a wristband, dinner and my undying gratitude.',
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
    text: 'Making lantern costumes at the studio, the date is in the event. No sewing needed, only opinions and glitter.',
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
  {
    by: 'theo',
    text: 'My first festival ever is in twelve days and I own: sunglasses. What else?',
    bubble: 'Lanternfall',
    hours: 12,
    comments: [
      [
        'greta',
        'Socks. Twice as many as you think.',
        ['theo', 'I have six pairs!'],
        ['greta', 'So twelve.'],
        ['emil', 'I wore one pair for three days and I’m fine'],
        ['thea', 'Emil, nobody sat next to you'],
        ['emil', 'That’s how I got the good blanket'],
        ['mara', '@theo I have a spare jacket for you, obviously'],
        ['noor', 'The lake is colder than you think and better than you think'],
        ['theo', 'Writing all of this down 📝'],
      ],
      ['kofi', 'Earplugs. Then more socks.'],
      ['lena', 'A cup with a handle, so that it can hang from you'],
      ['ruth', 'Your own name on your tent. There are four hundred green ones'],
      ['hugo', 'Cheese. Always cheese.', ['clara', 'In the sun?'], ['hugo', 'Not for long.']],
    ],
  },
  {
    by: 'noor',
    text: 'Gates open at noon! Cars from the north side, please: the south road is for the people who live there and for one very old tractor.',
    bubble: 'Lanternfall',
    hours: 31,
    comments: [['vera', 'Is the tractor on the line-up?', ['noor', 'He closes the last night']]],
  },
  {
    by: 'thea',
    text: 'Found after the costume workshop: one glove, one moustache, half a fish. Message me and describe your half.',
    bubble: 'Lanternfall',
    hours: 57,
  },
  {
    by: 'mateo',
    text: `Everybody who came to the bean test asked for number seven, so here it is. It feeds twelve, or four and a fridge.

Soak 500 g of the small white ones overnight. Don’t look at them, they’re shy. In the morning, new water, a bay leaf, half an onion with its skin on, and the lowest flame you have. Ninety minutes. No salt yet!

Meanwhile: two onions, cut small, in far more olive oil than you’d tell your doctor about. Twenty minutes until they look like they’ve been on holiday. Four cloves of garlic, one minute. A spoon of smoked paprika, off the heat, or it turns bitter and so will you.

Tomatoes: in summer four fresh ones, grated, the skin stays in your hand. In winter a tin and no shame.

Put the beans in, with a ladle or two of their water. Now salt. Now taste. Now salt again. A strip of orange peel is the secret, and if anybody asks, it was my grandmother’s idea and not the internet’s.

Half an hour together. They should hold their shape but not their opinions.

Eat with bread that needs two hands. Leftovers are better. There are no leftovers.`,
    hours: 45,
    comments: [
      ['dev', 'I came for the joke and I’m leaving with dinner'],
      ['bea', 'The bread that needs two hands comes out at six. Back door.'],
      ['priya', 'Orange peel!!! I KNEW there was something'],
    ],
  },
  {
    by: 'leila',
    text: 'دلم برای چای مادربزرگم تنگ شده. کسی جای خوبی می‌شناسد؟ ☕\nI miss my grandmother’s tea. Does anybody know a good place?',
    hours: 22,
    comments: [
      ['noor', 'تعالي عندي يوم الجمعة، عندي هيل ونعناع'],
      ['tariq', 'The corner shop on Orchard Way, ask for the tin behind the tin'],
    ],
  },
  {
    by: 'vera',
    text: 'The table was 41 metres long. Thank you @pablo @mara @kofi @lena @bea @mateo @otis @yuki @sana @felix @priya @arlo and whoever brought forty forks. Same street, next month.',
    hours: 74,
    comments: [['mara', 'I will never tell who the forks were']],
  },
  {
    by: 'tomas',
    text: 'The whole bay in one go. I turned around very slowly and a dog thought it was a game.',
    hours: 25,
    shape: 'wide',
    comments: [['jonas', 'I’m the dot next to the third boat']],
  },
  { by: 'felix', text: 'My neck hurts, but look.', hours: 47, shape: 'tall' },
  {
    by: 'mara',
    text: 'Six in the morning, nobody at the pier, and the water was warmer than my kitchen. Come along tomorrow, I’ll bring the spare towel too.',
    bubble: 'Sunrise Swimmers',
    hours: 21,
    comments: [
      ['theo', 'I’ll hold the towel'],
      ['freya', 'Everybody starts by holding the towel'],
    ],
  },
  {
    by: 'mara',
    text: 'To whoever left a jar of apricot jam at my door: I have eaten it with a spoon and I have no questions.',
    hours: 52,
  },
  {
    by: 'sam',
    text: 'Small update for everybody who asked: yes, the map is here. No, it doesn’t know where your keys are.',
    hours: 34,
    comments: [['wren', 'What is it FOR then']],
  },
  {
    by: 'juno',
    text: 'Darkroom rule number one: whoever opens the door buys everybody new film.',
    bubble: 'Film Camera Club',
    hours: 62,
    comments: [['tomas', 'I said sorry FOUR times']],
  },
  {
    by: 'kofi',
    text: 'Which room had the double bass last year? Asking for my back.',
    bubble: 'Moonhouse',
    hours: 27,
    comments: [
      ['zola', 'Third floor. There’s a lift this time, I promise'],
      ['kofi', 'Marry me'],
    ],
  },
  {
    by: 'rosa',
    text: 'The steel flower has all of its petals. It opens at dusk and closes when the last person leaves, so please leave at some point.',
    bubble: 'Desert Bloom',
    hours: 39,
    comments: [['luca', 'It winked at me during the test']],
  },
  {
    by: 'oscar',
    text: 'Who’s bringing shade? I’ve drawn a sail for eighty people and own cloth for eleven.',
    bubble: 'Desert Bloom',
    hours: 66,
  },
  {
    by: 'camila',
    text: 'Is there a lift? There is a lift. Does it work? See you on the stairs.',
    plan: 'Rooftop Season Opening',
    hours: 14,
    comments: [['andre', 'My knees have left the group']],
  },
  {
    by: 'ayla',
    text: 'I’m coming alone and I’d like to arrive together. Noodles at seven, then up?',
    plan: 'Rooftop Season Opening',
    hours: 9,
    comments: [
      ['yuki', 'I know a place 👀'],
      ['cyrus', 'In'],
    ],
  },
  {
    by: 'lena',
    text: 'Free to a good home: a rubber plant that’s taller than my boyfriend. Both need light.',
    market: true,
    hours: 17,
  },
  {
    by: 'hugo',
    text: 'Looking for a cello teacher who has forgiven beginners before.',
    market: true,
    hours: 43,
  },
  {
    by: 'diego',
    text: 'One tuba, found in the harbour, plays two notes. Both are the right ones. Best offer.',
    market: true,
    hours: 59,
    picture: 8,
  },
  {
    by: 'ruth',
    text: 'Looking for one weekend ticket for my sister. She’s nicer than me and brings cake.',
    bubble: 'Lanternfall',
    market: true,
    hours: 10,
    comments: [['emil', 'Wrote to you!']],
  },
  {
    by: 'arlo',
    text: 'Rain boots, size 9, worn once at Northern Echo. They’ve heard things.',
    bubble: 'Lanternfall',
    market: true,
    hours: 29,
  },
];

/** What is posted while the first visitor looks around: the hours until then. */
export const laterPosts: [inHours: number, by: string, text: string][] = [
  [5, 'pablo', 'Pin 101. I wasn’t even looking for it, I was looking for my bus.'],
  [11, 'wren', 'Recorded the harbour bells from six roofs. The bakery’s wins, it has a beat.'],
  [17, 'mara', 'Found on the pier: one left shoe, dry, very confident. Does anybody miss it?'],
  [22, 'yuki', 'The place behind the cinema closes when the cook is tired. She wasn’t.'],
  [29, 'hugo', 'I only went to have a look. Hello from me and my second gramophone.'],
  [36, 'priya', 'Shooting stars: four. Wishes: five, I’m greedy.'],
  [42, 'iris', 'Drew a man on the train. He drew me back. His is better.'],
  [47, 'kofi', 'My amp and I are looking for somebody with a car and no plans.'],
  [54, 'bea', 'The oven was faster than me today. Come and help with forty buns.'],
  [61, 'otis', 'My dog has chosen a favourite record. It’s the one with the dog on it.'],
  [68, 'sana', 'New bell on the bicycle. It’s too loud and I’m in love.'],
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

/** What stands below the pictures of the others. */
export const captions = [
  'Nobody slept here',
  'The good hat',
  '3:47, still warm',
  'Left: my sister. Right: also my sister',
  'We said one more song',
  'This was before the rain',
  'And this was the rain',
  'Somebody’s birthday, we never found out whose',
  '',
  'The walk back',
  'Best soup of the north pier',
  'Blurry, like the evening',
];

/**
 * Names only, with no date, place, picture or handle. None of them is the name of an entry in
 * `bubbles`, so looking one up there finds nothing; keep it that way when adding a bubble, or the
 * same name stands in both lists. 'Saltmarsh Jazz Days' contains the name of a city from `cities`,
 * but it is plain text and not tied to it. The type is inferred as `string[]`, so a misspelt name
 * is not caught. Unlike `captions`, which has one empty string among its entries, each item here
 * has text.
 */
export const suggestions = [
  'Winterglow',
  'Pier to Pier',
  'The Quiet Festival',
  'Saltmarsh Jazz Days',
  'Long Ember: Fire & Brass',
  'Songs from the Viaduct',
  'Night of a Thousand Kites',
  'Sunday School for Synths',
];
