import { EMPTY_ARRAY } from './frozen';

/** Sections that exist before any server answer. */
export const predefFeedSections = {
  predefConvo1: {
    key: 'predefConvo1',
    title: 'Recent messages',
    more_text: 'More',
    more_url: 'zephora://convos?filter_key=PEOPLE',
    widget: { type: 'STANDARD', padding_top: 4, padding_bottom: 0 },
    items: EMPTY_ARRAY,
    _model_type: 'FeedSection',
  },
  predefConvo2: {
    key: 'predefConvo2',
    title: 'All convos',
    more_text: '',
    more_url: '',
    widget: { type: 'STANDARD', padding_top: 0, padding_bottom: 0 },
    items: EMPTY_ARRAY,
    _model_type: 'FeedSection',
  },
} as const;
