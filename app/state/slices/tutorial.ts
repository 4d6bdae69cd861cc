/*
 * Remembers which tutorials the user has completed, one flag per key, and holds the words that go
 * with them. The key list is the root: the key type, the starting flags and the reducer's check
 * all come from it. For one key, tutorialVars hands out a selector, a ready-made action and the
 * texts. Dispatching that action turns the flag to true, and a reset turns all flags back to
 * false.
 */
import { createAction } from '../../foundation/requestConf';
import { slice } from '../slice';

/**
 * A new tutorial starts here. `as const` keeps the literal names, without which the key type would
 * widen to any string.
 */
const TUTORIAL_KEYS = [
  'FirstEncounter',
  'ExploreFeed',
  'ToExploreFeed',
  'PeepDetailExtended',
  'HeyTooltip',
  'ForumListView',
  'HomeFeed',
  'ZephoraLocal',
  'ZephoraLocalTabTooltip',
  'PotentialsPage',
  'PotentialsPage2',
  'PotentialsPageGlobal',
  'BubbleInfo',
  'BubbleMarketplace',
  'ToBubblePeople',
  'StoriesText',
  'StoriesFriends',
  'StoriesAdd',
  'StoriesEvents',
  'FriendTooltip',
  'FriendsFeedTabTooltip',
  'FriendsFeed',
  'PeopleTabTooltip',
  'ToHomeFeedTab',
  'StoriesVisibility',
] as const;
export type TutorialKey = (typeof TUTORIAL_KEYS)[number];
export type TutorialState = Record<TutorialKey, boolean>;

/**
 * Shared by two keys below, so a change of words shows in both, while each key still has its own
 * flag.
 */
const HEY = {
  title: 'Say Hey!',
  text: "If they also say Hey, a chat will open. Otherwise, they won't know you said Hey.",
};

/**
 * Partial, because a key may do without words: BubbleInfo has no entry, so tutorialVars gives it
 * an empty title and text.
 */
const TEXTS: Partial<Record<TutorialKey, { title: string; text: string; emph?: string }>> = {
  FirstEncounter: { title: 'Welcome to Zephora!', text: 'What would you like to check out first?' },
  HomeFeed: {
    title: 'This is your Home Feed',
    text: "From here you can see Events and Communities you've joined, content from everywhere, Group Chats, and much more!\n\nIf you want to post to any of your Events, Communities, or to Zephora Local, you can do it here!",
  },
  ExploreFeed: {
    title: 'Explore',
    text: 'Here are all of the Music Festivals, Local Events, Communities, and Group Chats on Zephora. Join one you’re interested in, and keep on exploring the app!',
  },
  ToExploreFeed: { title: 'Explore', text: 'Find events, festivals, groups, people, and more!' },
  ToHomeFeedTab: { title: 'Check out the home feed', text: '' },
  ZephoraLocal: {
    title: 'This is Zephora Local',
    text: 'Come here to meet people nearby, talk about events happening around you, find meetups, and anything else you want to do with people near you!',
  },
  ZephoraLocalTabTooltip: { title: 'Check out local next', text: '' },
  FriendsFeedTabTooltip: { title: 'Check out friends next', text: '' },
  PeopleTabTooltip: { title: "Check out who's around you", text: '' },
  FriendsFeed: {
    title: 'This is your Friend hub',
    text: "Adding friends on Zephora unlocks new features, and helps show people you're a real person.",
  },
  HeyTooltip: HEY,
  PeepDetailExtended: HEY,
  FriendTooltip: {
    title: 'Add friend',
    text: 'If you know them, you can add them as a friend by syncing your contacts, or by sending them your link!',
  },
  PotentialsPageGlobal: {
    title: 'Hold up!',
    text: "This is everyone on Zephora we think you'd like to meet. They might live near you, might be going to the same festival as you, etc.",
  },
  ToBubblePeople: { title: 'Meet everyone going!', text: '' },
  StoriesText: {
    title: '',
    text: "Say what you're up to! You can change this whenever, and we'll be sure to show your friends",
  },
  StoriesFriends: { title: 'Add friends to your plans!', text: 'You can add friends here' },
  StoriesAdd: { title: "Tap here when you're done to share!", text: '' },
  StoriesEvents: { title: 'Choose from our curated local events', text: '' },
  StoriesVisibility: { title: 'Choose who you can see your plan here', text: '' },
};

/**
 * Object.fromEntries loses the exact key names, hence the cast. It holds because the flags are
 * built from the full list.
 */
const initialState = Object.fromEntries(TUTORIAL_KEYS.map(key => [key, false])) as TutorialState;

export const completeTutorial = createAction<{ key: TutorialKey }>('COMPLETE_TUTORIAL');
export const resetTutorial = createAction('RESET_TUTORIAL');

/**
 * Each call builds a new selector function, so keep the result where its identity matters. A
 * missing emphasis stays undefined, unlike the title and the text.
 */
export const tutorialVars = (key: TutorialKey) => ({
  // Works only while the root state holds this slice under the name `tutorial`.
  selectTutorial: (state: { tutorial: TutorialState }) => state.tutorial[key],
  completeTutorialAction: completeTutorial({ key }),
  tutorialTitle: TEXTS[key]?.title ?? '',
  tutorialText: TEXTS[key]?.text ?? '',
  tutorialTextEmph: TEXTS[key]?.emph,
});

export const tutorial = slice<TutorialState>(initialState, on => [
  on(completeTutorial, ['key'], (state, { key }) => {
    // Types are gone at run time. Without this check an unknown key would be spread into the state
    // as a new field.
    if (!TUTORIAL_KEYS.includes(key))
      throw new Error(`Type for tutorial must be one of: ${TUTORIAL_KEYS.join(',')}`);
    return { ...state, [key]: true };
  }),
  on(resetTutorial, initialState),
]);
