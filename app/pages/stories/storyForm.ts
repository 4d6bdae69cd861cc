import type { PlanForm } from '../../api/endpoints/plans';
import { placeToGooglePlace, type GooglePlace } from '../../foundation/places';
import { placeFields, type PlanVisibility } from '../../foundation/plans';
import {
  getInitialContainedPlanViews,
  getInitialPeepPlanViews,
  getPlanStartString,
  type DayView,
  type PeepPlanView,
} from '../../state/planTimes';
import type { FeedItemKey, Pk, Plan } from '../../state/records';
import type { RootState } from '../../state/rootReducer';

export type ContainedView = DayView | Plan;

export interface StoryDraft {
  descriptionPublic: string;
  locationData: GooglePlace | null;
  peepPlanViews: PeepPlanView[];
  /** All days of a new story; of one that exists, those that the user answers anew. */
  containedPlanViews: ContainedView[];
  visibility: PlanVisibility;
}

export const isDay = (view: ContainedView): view is DayView => view._model_type === '_ChildPlanView';

/** What the form starts with: a story as it stands, or a new one with the days that were chosen before. */
export function draftOf(story: Plan | null | undefined, state: RootState, days?: DayView[]): StoryDraft {
  const place = state.entities.places.get(story?.place);
  return {
    descriptionPublic: story?.description_public ?? '',
    locationData: place ? placeToGooglePlace(place) : null,
    peepPlanViews: getInitialPeepPlanViews(story, state),
    containedPlanViews: days ?? (story ? [] : getInitialContainedPlanViews(null, state)),
    visibility: story?.visibility ?? 'PUBLIC',
  };
}

/** From the first day to the last; an event that ends after midnight adds none. */
function spanOf(views: readonly ContainedView[]) {
  const days = views.filter(isDay).flatMap(({ times }) => times ?? []);
  const [first, last] = [days[0], days[days.length - 1]];
  return first ? { lower: first.lower, upper: last.upper } : null;
}

/** Days that nobody ever answered are not worth a word. */
const toChild = (view: ContainedView): (DayView | { plan_pk: Pk })[] => {
  if (!isDay(view)) return [{ plan_pk: view.pk }];
  return view.status || view.pk ? [{ ...view, status: view.status ?? '' }] : [];
};

/** Of a story that exists already, the draft has only what changes. */
export const toStoryForm = (
  { locationData, containedPlanViews, peepPlanViews, ...rest }: Partial<StoryDraft>,
  existingPlanId?: Pk,
): PlanForm => ({
  ...rest,
  ...(locationData && placeFields(locationData)),
  ...(containedPlanViews && {
    times: spanOf(containedPlanViews),
    containedPlanViews: containedPlanViews.flatMap(toChild),
  }),
  existingPlanId,
  isContainer: true,
  name: '',
  hasHuddlePrimary: false,
  peepPlans: peepPlanViews,
});

/** The days as they stand, where another device may have changed some, with what was answered here. */
export const withAnswers = (week: readonly ContainedView[], answers: readonly ContainedView[]) =>
  week.map(view => {
    if (!isDay(view)) return view;
    const date = getPlanStartString(view);
    const answer = answers.filter(isDay).find(day => getPlanStartString(day) === date);
    return answer ? { ...view, status: answer.status } : view;
  });

export const newAnswers = (week: readonly ContainedView[], views: readonly ContainedView[]) =>
  views.filter((view, index) => (view.status ?? '') !== (week[index].status ?? ''));

const NEXT: Record<string, DayView['status']> = { '': 'MAYBE', MAYBE: 'GOING', GOING: '' };

/** No answer, maybe, going, and around again. */
export const withNextStatus = (day: DayView): DayView => ({ ...day, status: NEXT[day.status ?? ''] });

export const keyOfView = ({ peep, peep_contact }: PeepPlanView): FeedItemKey =>
  peep ? { schema: 'peeps', id: peep } : { schema: 'peepContacts', id: peep_contact ?? 0 };

/** Tags somebody. */
export const viewOfKey = ({ schema, id }: FeedItemKey): PeepPlanView => ({
  peep: schema === 'peeps' ? (id as number) : null,
  peep_contact: schema === 'peepContacts' ? (id as number) : null,
  active: true,
});

/** People and phone contacts have numbers of their own, so both are looked at. */
const identityOf = ({ peep, peep_contact }: PeepPlanView) => `${peep ?? 0}|${peep_contact ?? 0}`;

/** Adds people; who is there already stays as they are. */
export function withTagged(views: readonly PeepPlanView[], added: readonly PeepPlanView[]): PeepPlanView[] {
  const known = new Set(views.map(identityOf));
  return [...views, ...added.filter(view => !known.has(identityOf(view)))];
}
