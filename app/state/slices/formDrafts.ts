import { createAction } from '../../foundation/requestConf';
import type { Pk } from '../records';
import { postProfileEditConf } from '../requestConfs';
import { slice } from '../slice';

/** What was typed into forms that the server has not taken yet, by the name of the form. */
export type FormDraftsState = Record<string, object | undefined>;

/** The form of a record, or of something new. */
export const formName = (about: string, pk?: Pk | null) => (pk ? `${about} ${pk}` : about);

export const keepFormDraft = createAction<{ form: string; draft?: object }>('KEEP_FORM_DRAFT');

export const formDrafts = slice<FormDraftsState>({}, on => [
  on(keepFormDraft, (drafts, { form, draft }) =>
    draft === drafts[form] ? drafts : { ...drafts, [form]: draft },
  ),
  on(postProfileEditConf.successAction, (drafts, { response }) => ({
    ...drafts,
    [formName('profile', response.result)]: undefined,
    [formName('profile facts', response.result)]: undefined,
  })),
]);
