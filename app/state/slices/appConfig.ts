/*
 * Keeps the app settings that the server sends and, apart from them, a developer switch for Zadav.
 * The initial values stand until fetchAppConfigConf succeeds, and the answer then takes their
 * place. A request or a failure changes nothing here, since neither has a row.
 */
import { createAction } from '../../foundation/requestConf';
import { fetchAppConfigConf } from '../requestConfs';
import { slice } from '../slice';

export interface AppConfig {
  showZadav?: boolean;
  afterBubbleCreateText?: string;
  appBubbleNumPeepCutoff?: number;
  crewExplainerMarkdown?: string;
  albumExplainerMarkdown?: string;
  planForumExplainerMarkdown?: string;
  planCreationStart?: string | null;
  planCreationEnd?: string | null;
  planResponseTextOptions: string[];
}

const initialState: AppConfig = {
  showZadav: false,
  afterBubbleCreateText: '',
  appBubbleNumPeepCutoff: 100,
  crewExplainerMarkdown: '',
  albumExplainerMarkdown: '',
  planForumExplainerMarkdown: '',
  planCreationStart: null,
  planCreationEnd: null,
  planResponseTextOptions: ["Let's meet up 🎉", 'Hey me 👋', 'Sames 🥳', "I'm going too 🙌", 'I might go 🤔'],
};

/**
 * The new state is built without spreading the old one, so a field that the answer lacks becomes
 * undefined: a cutoff of 100 doesn't survive an answer without APP_BUBBLE_NUM_PEEP_CUTOFF. The
 * required planResponseTextOptions falls back to the former list instead, though an empty list is
 * truthy and does replace it.
 */
export const appConfig = slice<AppConfig>(initialState, on => [
  on(fetchAppConfigConf.successAction, (state, { response }) => ({
    showZadav: response.SHOW_ZADAV,
    afterBubbleCreateText: response.AFTER_BUBBLE_CREATE_TEXT,
    appBubbleNumPeepCutoff: response.APP_BUBBLE_NUM_PEEP_CUTOFF,
    crewExplainerMarkdown: response.CREW_EXPLAINER_MARKDOWN,
    albumExplainerMarkdown: response.ALBUM_EXPLAINER_MARKDOWN,
    planForumExplainerMarkdown: response.PLAN_FORUM_EXPLAINER_MARKDOWN,
    planCreationStart: response.PLAN_CREATION_START,
    planCreationEnd: response.PLAN_CREATION_END,
    planResponseTextOptions: response.PLAN_RESPONSE_TEXT_OPTIONS || state.planResponseTextOptions,
  })),
]);

export const setDevZadavVisibility = createAction<{ visible: boolean }>('SET_DEV_ZADAV_VISIBILITY');

export const devSettings = slice({ zadavIsVisible: false }, on => [
  on(setDevZadavVisibility, (_, { visible }) => ({ zadavIsVisible: visible })),
]);
