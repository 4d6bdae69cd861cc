/*
 * Makes up 250 people who live in eight towns around the sample town. Offsets in kilometres become
 * coordinates, the town names become both a type and a list of homes, and `visitor` turns a
 * running number into a person by picking from the word lists with remainders. Nothing is random,
 * so each run yields the same people in the same order. The price is that adding, removing or
 * moving an entry in a name list, the taglines or the towns changes many people at once.
 */
import type { GeoPoint } from '../../../app/foundation/places';
import { town } from './people';

// People from the neighbour towns: they come for the festivals and make friends there.

const KM_PER_DEGREE = 111.2;

/** So many kilometres east and north of the sample town. */
const fromTown = (east: number, north: number): GeoPoint => ({
  lat: town.centre.lat + north / KM_PER_DEGREE,
  lng: town.centre.lng + east / (KM_PER_DEGREE * Math.cos((town.centre.lat * Math.PI) / 180)),
});

/**
 * Kilometres east and north of the centre, so negative numbers mean west and south. Port Marlow at
 * (64, -30) lies about 71 km to the south-east, and its latitude is 30 / 111.2, or roughly 0.27
 * degrees, below that of the centre. `satisfies` checks the points but keeps the exact keys; an
 * annotation as Record<string, GeoPoint> would widen `Neighbour` to any string.
 */
export const neighbours = {
  'Port Marlow': fromTown(64, -30),
  Saltmarsh: fromTown(-47, 22),
  Hollins: fromTown(31, 44),
  Greyfell: fromTown(-24, 68),
  Vantry: fromTown(108, 38),
  Ostrey: fromTown(-118, 62),
  'Wick Hallow': fromTown(12, 118),
  'Long Ember': fromTown(176, -70),
} satisfies Record<string, GeoPoint>;

/**
 * Follows the keys above, so a new town becomes a valid home without a second list to maintain,
 * and a misspelt home such as the one in `longNamed` would fail to compile.
 */
type Neighbour = keyof typeof neighbours;

/**
 * Keyed by the `gender` values of Visitor. `visitor` splits on the bare comma and doesn't trim, so
 * a space after a comma would end up in the name and in the handle. No name stands in two of the
 * lists, which helps to keep handles apart.
 */
const firstNames = {
  f: 'Adela,Bianca,Carmen,Delia,Edith,Fatima,Gisela,Helena,Imani,Joana,Katya,Lucia,Marta,Nell,Orla,Paula,Renata,Selma,Tessa,Uma,Viola,Wanda,Xenia,Yara,Zelda,Alma,Birgit,Cleo,Dalia,Esme,Flora,Greer,Hilda,Isla,Jamila,Kerstin,Linnea,Mina,Noemi,Odette,Petra,Rania,Signe',
  m: 'Abel,Boris,Ciaran,Damian,Emre,Fabio,Gael,Henrik,Idris,Jakob,Karim,Lorenz,Miguel,Nils,Omar,Pavel,Quentin,Ruben,Stefan,Tobias,Ulrich,Vikram,Walter,Xavi,Yusuf,Zoltan,Anton,Benno,Curtis,Desmond,Elias,Finn,Gideon,Harvey,Igor,Joel,Kwame,Linus,Moritz,Nikolai,Orlando,Piotr,Rafael',
  o: 'Robin,Sky,Ash,Kim,Jules,Noa,River,Sage,Toni,Alex,Charlie',
};

/**
 * There are 101 names, a prime number, so the step of 37 in `visitor` goes through all of them
 * before one comes back. A list whose length is a multiple of 37 would be reduced to a few names.
 */
const lastNames =
  'Abbott,Almeida,Anders,Arden,Baker,Banerjee,Barros,Becker,Bell,Berg,Bishop,Blum,Bonnet,Brook,Castro,Clarke,Cohen,Costa,Cross,Daly,Danso,Diaz,Doyle,Drake,Duarte,Ekman,Ellis,Engel,Farah,Fischer,Fleming,Flores,Frost,Fuchs,Garcia,Gill,Graf,Grant,Gray,Hahn,Hale,Hansen,Hart,Hughes,Hussain,Ito,Ivanov,Jansen,Jensen,Joshi,Kaya,Keller,Khan,King,Klein,Kovacs,Krause,Lane,Larsen,Lee,Lewis,Lopez,Lowe,Maier,Marsh,Meyer,Mills,Moreau,Murphy,Naidu,Neri,Nolan,Novotny,Okafor,Olsson,Ortiz,Patel,Pereira,Price,Quist,Ramos,Reed,Reyes,Ricci,Ross,Russo,Sato,Schmidt,Shah,Silva,Singh,Stone,Suarez,Svensson,Tanner,Torres,Vega,Wagner,Walsh,Wolf,Young';

/**
 * Handed out by position alone, without a look at the person's home or age. The 75 lines serve 125
 * generated people, so after the last one the list starts again from the top.
 */
const taglines = [
  'Here for the second stage, always the second stage.',
  'I bring earplugs for everybody.',
  'Ferry captain. Sings on deck when nobody’s looking.',
  'Teacher. Please don’t ask what I do in the holidays.',
  'Two cats, one drum kit, no neighbours left.',
  'Collects wristbands and other people’s stories.',
  'Will drive four hours for a good chorus.',
  'Gardener. Smells of tomatoes until October.',
  'Looking for people who also leave parties at midnight, happy.',
  'Makes a soup that ends arguments.',
  'Runs slowly and far.',
  'I know every bench in Port Marlow.',
  'New trombone. Old neighbours. Pray for us.',
  'My tent has a doorbell.',
  'Baker. Awake when you go home.',
  'Dances like the floor is slightly warm.',
  'Learning to surf at forty. Hi, lifeguards.',
  'Third-best karaoke voice of Saltmarsh.',
  'Ask me about moss.',
  'Engineer, mostly of sandwiches.',
  'I say yes to road trips and no to early trains.',
  'Paints boats. Real ones, with ladders.',
  'Midwife. Nothing at a festival can shock me.',
  'Has opinions about tent pegs.',
  'Quiet in groups, funny in cars.',
  'Grew up on a lighthouse island. Yes, there was a dog.',
  'Makes playlists for weather that isn’t here yet.',
  'Carpenter looking for a band that needs a stage.',
  'Swims until somebody calls me for dinner.',
  'I still write letters. Send me your address, not your emoji.',
  'Physio. Your back hurts because of that bag.',
  'Came for the music, stayed for the dumpling stall.',
  'Half of a folk duo. The other half can’t read maps.',
  'On my way to owning too many plants.',
  'Bus driver. Thank me when you get off, it makes my day.',
  'Photographs shadows.',
  'Knits in the front row.',
  'Competitive about board games, relaxed about everything else.',
  'Beekeeper. Honey if you help me carry.',
  'Just moved to Vantry and would like to know more than my landlord.',
  'Law student in the week, glitter at the weekend.',
  'Tall enough to find our group again.',
  'Tea before talking.',
  'I lost my phone at Harbour Lights and found my best friend.',
  'Sound of rain on a tent: ten out of ten.',
  'Plays the accordion, apologises in three languages.',
  'Nurse, climber, terrible cook.',
  'Grandmother’s recipes, grandfather’s jokes.',
  'Looking for a fourth for doubles.',
  'Will explain cricket to you, whether you like it or not.',
  'Fixes bicycles for biscuits.',
  'Weather nerd. It’s going to be fine until six.',
  'Shy for eleven minutes, then not at all.',
  'Marine biologist. The octopus is smarter than both of us.',
  'Cheese, mountains, cheese.',
  'Mostly here for the group photo.',
  'Wrote a musical about a car park.',
  'Potter. All my cups lean a little.',
  'Deaf in one ear, so stand on my left and tell me everything.',
  'First one in the lake, last one in the shower queue.',
  'Radio host for people who can’t sleep.',
  'Long Ember born and bred and slightly smoked.',
  'Sober since March, dancing since ever.',
  'I translate menus for my friends and get it wrong on purpose.',
  'Tuba. Somebody has to.',
  'Dad jokes without the kids.',
  'Archaeologist. I date older men, professionally.',
  'Runs a tiny cinema with eleven seats.',
  'Ukulele amnesty: hand them in, no questions asked.',
  'My superpower is finding the shortest queue.',
  'Farm vet. I’ve seen things. Mostly cows.',
  'Collects first lines of novels.',
  'Bad at goodbyes, so I leave through the kitchen.',
  'Stargazer with a cloudy postcode.',
  'Roller skates in the hallway, apologies downstairs.',
];

/** What they write below somebody’s hello. */
export const hellos = [
  'Hello from Port Marlow! Two hours on the train, worth it every time.',
  'Hi! Saltmarsh here. Yes, it smells like that.',
  'New since Monday. My boxes are still winning.',
  'Hi, I’m the one who’ll ask where the toilets are.',
  'Hello! Third city in four years. I’m good at keys and bad at goodbyes.',
  'Moved for the job, staying for the tacos.',
  'Hi everybody 👋 anyone else who can’t parallel park here?',
  'From Greyfell, population: my parents.',
  'Hey! I don’t know a soul yet. Picnic on Saturday sounds perfect.',
  'Hello hello. I have a car and nobody to drive around.',
  'Ostrey! We have one bar and it’s closed.',
  'Hi from the hospital night shift, so good morning I guess.',
  'I moved here for love. It’s going well. I still need friends though 😄',
  'Hello from Hollins. I’ll bring a cake if somebody tells me how many we are.',
  'First time that I write in one of these. Hi.',
  'Vantry here! Who’s coming to Lanternfall?',
  'Hi! Is it normal that strangers say good morning? I love it.',
  'Newish. I can recommend a dentist and a noodle place.',
  'Hello from a flat without curtains.',
  'Hey, I’m learning the language of the bus drivers.',
  'Wick Hallow, where the road ends. Hi!',
  'Hi! I play the cello and live on the fourth floor. Anybody strong?',
];

/**
 * Plain data with the snake_case field names that the API also uses. `handle` has to differ from
 * person to person, and `tagline` is null, not an empty string, for those who wrote nothing.
 */
export interface Visitor {
  first_name: string;
  last_name: string;
  handle: string;
  gender: 'f' | 'm' | 'o';
  age: number;
  home: Neighbour;
  tagline: string | null;
}

/**
 * The whole length of `visitors`, including `longNamed`, so 249 are generated.
 */
const COUNT = 250;
/**
 * Object.keys is typed as string[], hence the cast. The order is that of the literal above, and
 * `visitor` relies on it when it picks a home by number.
 */
const homes = Object.keys(neighbours) as Neighbour[];

/**
 * Depends on nothing but the index and the lists. Index 1 gives Abel Grant, 'm', aged 19 + 17 =
 * 36, from Ostrey (1 * 5 = 5), with the second tagline. Ages run from 19 to 51. The step of 5
 * reaches all eight homes because 5 and 8 share no factor; with ten towns it would reach only two.
 */
function visitor(index: number): Visitor {
  // The rarer case is tested first, because 11, 23, 35 and so on are odd and would otherwise count
  // as 'm'. Twelve people in a row contain six 'f', five 'm' and one 'o'.
  const gender = index % 12 === 11 ? 'o' : index % 2 ? 'm' : 'f';
  const [firsts, lasts] = [firstNames[gender].split(','), lastNames.split(',')];
  // Halving makes up for the alternation of 'f' and 'm': indexes 2, 4 and 6 take the entries 1, 2
  // and 3, where the bare index would skip every second one.
  const first_name = firsts[Math.floor(index / 2) % firsts.length];
  // The same last name returns after 101 indexes. By then the parity has flipped and another
  // first-name list is in use; after 202 the first name has moved on as well. So no two generated
  // handles are equal.
  const last_name = lasts[(index * 37) % lasts.length];
  return {
    first_name,
    last_name,
    handle: `${first_name}.${last_name}`.toLowerCase(),
    gender,
    age: 19 + ((index * 17) % 33),
    home: homes[(index * 5) % homes.length],
    // Not everybody finds the right words.
    tagline: index % 4 < 2 ? taglines[(Math.floor(index / 4) * 2 + (index % 4)) % taglines.length] : null,
  };
}

/** Somebody whose names are as long as names get. */
const longNamed: Visitor = {
  first_name: 'Maximiliana-Konstantina Apollonia',
  last_name: 'Papadimitriou-Featherstonehaugh van den Berg',
  handle: 'maximiliana.papadimitriou.berg',
  gender: 'f',
  age: 31,
  home: 'Port Marlow',
  tagline: 'Max is fine.',
};

/**
 * The long name takes the first place and the generated people use the indexes 1 to 249, so
 * `visitor(0)` is never built.
 */
export const visitors: Visitor[] = [
  longNamed,
  ...Array.from({ length: COUNT - 1 }, (_, index) => visitor(index + 1)),
];
