import { now } from '../../foundation/clock';
import { EMPTY_ARRAY } from '../../foundation/frozen';
import { compareTexts } from '../../foundation/wording';
import { planStartMdate } from '../planTimes';
import type { Pk, Plan } from '../records';
import type { RootState } from '../rootReducer';
import { createMultiCacheSelector, createShallowEqualSelector, orEmpty } from './creators';

// A person's events, and their pulse.

type ByPeep = { peepId?: Pk | null };

const startKey = ({ times, created_on }: Plan) => `${times?.lower}|${created_on ?? ''}`;

/** The events with a group chat that a person takes part in, by their start. */
export const makeSelectEventPlansForPeep = () =>
  createShallowEqualSelector(
    [
      (state: RootState, { peepId }: ByPeep) => state.entities.peeps.get(peepId)?.peep_plans,
      (state: RootState) => state.entities.peepPlans,
      (state: RootState) => state.entities.plans,
    ],
    (pks, peepPlans, plans): readonly Plan[] =>
      orEmpty(
        // Whoever leaves an event and joins again may have two parts in it.
        [...new Set(pks?.map(pk => peepPlans.get(pk)).flatMap(part => (part?.active ? part.plan : [])))]
          .flatMap(pk => {
            const plan = plans.get(pk);
            return plan?.times &&
              plan.active !== false &&
              !plan.is_container &&
              !plan.parent &&
              plan.huddle_primary
              ? [plan]
              : [];
          })
          .toSorted((a, b) => compareTexts(startKey(a), startKey(b))),
      ),
  );

export interface PlansOfDay {
  date: string;
  plans: Plan[];
}

/** By the days on which they begin here. */
export const makeSelectEventPlansByDate = () =>
  createShallowEqualSelector([makeSelectEventPlansForPeep()], (plans): readonly PlansOfDay[] => {
    const byDate = new Map<string, Plan[]>();
    for (const plan of plans) {
      const date = planStartMdate(plan).format('YYYY-MM-DD');
      byDate.set(date, [...(byDate.get(date) ?? []), plan]);
    }
    // A day without a time begins at midnight UTC, when it is still the evening before in America.
    return orEmpty(
      [...byDate].toSorted(([a], [b]) => compareTexts(a, b)).map(([date, ofDay]) => ({ date, plans: ofDay })),
    );
  });

export const selectOwnPulseResponse = createMultiCacheSelector(
  [(state: RootState) => state.entities.pulseResponses, (state: RootState) => state.user.vxPk],
  (responses, vxPk) => (vxPk ? orEmpty(responses.all().filter(({ peep }) => peep === vxPk)) : EMPTY_ARRAY),
);

export const makeSelectOwnPulseResponse =
  () =>
  (state: RootState, { pulseId }: { pulseId?: Pk | null }) =>
    selectOwnPulseResponse(state).find(({ pulse }) => pulse === pulseId);

export function selectPeepActivePulsePk({ entities }: RootState, { peepId }: ByPeep): Pk | null {
  const pulse = entities.pulses.get(entities.peeps.get(peepId)?.pulse);
  return pulse?.active && Date.parse(pulse.expiration ?? '') > now() ? pulse.pk : null;
}
