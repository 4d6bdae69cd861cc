// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';

import { zephoraJsonPost } from '../../api/client';
import type { Endpoint } from '../../api/endpoint';
import { HttpError } from '../../foundation/errors';
import { useSelectPlan } from '../../hooks/lookups';
import { useRecordFetch } from '../../hooks/useRecordFetch';
import { createStore } from '../../state/createStore';
import { syncEntities } from '../../state/entities';
import type { NormalizedResponse, Pk, Plan } from '../../state/records';
import { loginSuccess } from '../../state/slices/user';
import { RecordPage } from './RecordPage';

// Vitest lifts this above the imports, so every module loaded below gets an identity whose token
// is there at once.
vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));

type FetchPlan = Endpoint<{ planId: Pk }, NormalizedResponse<Pk>>;

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

/**
 * Builds an answer as the store takes it: the key as the result, and the record filed under that
 * key. So plan(1, 'Swim', { _inactive: true }) gives entities.plans[1] with pk, name and
 * _inactive. The cast is needed because a real plan has more fields.
 */
const plan = (pk: Pk, name: string, fields: object = {}): NormalizedResponse<Pk> => ({
  result: pk,
  entities: { plans: { [pk]: { pk, name, ...fields } as unknown as Plan } },
});

/**
 * The request's answer never goes to the page directly: the page reads its record from the store,
 * and the hook only tells how the request fares. The refresh button has a label but no text, so it
 * adds nothing to the textContent that the tests compare.
 */
function PlanPage({ fetchPlan, planId }: { fetchPlan: FetchPlan; planId: Pk }) {
  const fetch = useRecordFetch(fetchPlan, { planId });
  return (
    <>
      <button type="button" aria-label="Refresh" onClick={fetch.tryAgain} />
      <RecordPage record={useSelectPlan(planId)} fetch={fetch} navbar={null} outlines="on its way">
        {({ name }) => name}
      </RecordPage>
    </>
  );
}

/** Opens the page of plan 1, which the store may know already. */
async function open(fetchPlan: FetchPlan, known?: NormalizedResponse<Pk>) {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const store = createStore(function* nothing() {});
  store.dispatch(loginSuccess(undefined, 1, true));
  // This has to happen before the first render, which is then expected to show the record without
  // waiting for an answer.
  if (known) store.dispatch(syncEntities({ response: known }));
  const pageOf = (planId: Pk) => (
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={metrics}>
        <PlanPage fetchPlan={fetchPlan} planId={planId} />
      </SafeAreaProvider>
    </Provider>
  );
  const { container, rerender } = render(pageOf(1));
  // Read before the empty act below lets promises settle, so this is what the page shows while its
  // request is still open.
  const first = container.textContent;
  await act(async () => {});
  // Draws the same tree with another planId. PlanPage stays mounted and keeps its state, as when a
  // page turns to another record in place.
  return { first, container, turnTo: (planId: Pk) => act(async () => rerender(pageOf(planId))) };
}

// Each row gives the answer, what the store knows beforehand, and the text before and after the
// answer. A TypeError is what fetch rejects with when there is no connection. Since textContent
// joins its parts without a space, a message and its button read as 'Check back soon!Try again'.
test.each<[string, FetchPlan, NormalizedResponse<Pk> | undefined, string, string]>([
  ['arrives', async () => plan(1, 'Swim'), undefined, 'on its way', 'Swim'],
  ['is known and changes', async () => plan(1, 'Soup'), plan(1, 'Swim'), 'Swim', 'Soup'],
  ['is known, offline', () => Promise.reject(new TypeError()), plan(1, 'Swim'), 'Swim', 'Swim'],
  [
    'is known and was removed',
    () => Promise.reject(new HttpError('', 404)),
    plan(1, 'Swim'),
    'Swim',
    'This isn’t here any more.',
  ],
  [
    'was removed before',
    () => Promise.reject(new HttpError('', 404)),
    undefined,
    'on its way',
    'This isn’t here any more.',
  ],
  [
    'is marked as removed',
    async () => plan(1, 'Swim', { _inactive: true }),
    undefined,
    'on its way',
    'This isn’t here any more.',
  ],
  [
    'is for others',
    () => Promise.reject(new HttpError('Only members can see it.', 403)),
    undefined,
    'on its way',
    'Only members can see it.',
  ],
  [
    'waits for the end of a maintenance',
    () => Promise.reject(new HttpError('Check back soon!', 503)),
    undefined,
    'on its way',
    'Check back soon!Try again',
  ],
  [
    'finds no line',
    () => Promise.reject(new TypeError()),
    undefined,
    'on its way',
    'No answer. Are you online?Try again',
  ],
])('a record that %s', async (_, fetchPlan, known, before, after) => {
  const { first, container } = await open(fetchPlan, known);
  expect([first, container.textContent]).toEqual([before, after]);
  // The content brings its own way back, which nobody has where it is missing.
  expect(!!screen.queryByRole('button', { name: 'Back' })).toBe(!['Swim', 'Soup'].includes(after));
});

test('a page that failed to load can be asked for again', async () => {
  // Only the first request fails; later ones fall back to the answer with 'Swim'.
  const fetchPlan = vi.fn<FetchPlan>(async () => plan(1, 'Swim')).mockRejectedValueOnce(new TypeError());
  const { container } = await open(fetchPlan);
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  expect(container.textContent).toBe('Swim');
});

test('a page that turns to another record while one is on its way asks for both, and mixes up neither', async () => {
  // Keeps each request open under its plan's key, so that the test decides when each answer comes.
  const answers = new Map<Pk, (response: NormalizedResponse<Pk>) => void>();
  const { container, turnTo } = await open(
    (_requester, { planId }) => new Promise(resolve => answers.set(planId, resolve)),
  );
  await turnTo(2);
  // Plan 1 arrives when the page already waits for plan 2. Its record may enter the store, but the
  // page must go on showing the outlines.
  await act(async () => answers.get(1)?.(plan(1, 'Swim')));
  expect(container.textContent).toBe('on its way');
  await act(async () => answers.get(2)?.(plan(2, 'Soup')));
  expect(container.textContent).toBe('Soup');
});

/**
 * Sends a change that fails with a 404 and swallows the error, since only the page's reaction
 * counts. The tests below expect the page to ask for its record again afterwards, but not when
 * patch is true.
 */
const send = (patch = false) => {
  vi.stubGlobal('fetch', async () => new Response('{}', { status: 404 }));
  return act(() => zephoraJsonPost('/plans/1', {}, null, { patch }).catch(() => {}) as Promise<void>);
};

test.each([
  [
    'the user refreshes',
    () => act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Refresh' }))),
  ],
  ['the page looks again by itself', () => send()],
])('a record that is on its way while %s is asked for once more', async (_, lookAgain) => {
  // Holds the open requests in the order in which they were made: the first from opening the page,
  // the second from looking again.
  const answers: ((response: NormalizedResponse<Pk>) => void)[] = [];
  const { container } = await open(() => new Promise(resolve => answers.push(resolve)));
  await lookAgain();
  await act(async () => answers[0](plan(1, 'Swim')));
  // Without a second request the optional call does nothing, and the test fails at the text below,
  // which would still be 'Swim'.
  await act(async () => answers[1]?.(plan(1, 'Soup')));
  expect(container.textContent).toBe('Soup');
  expect(answers).toHaveLength(2);
});

test('a page that is out of date says so as soon as the user does something on it', async () => {
  const fetchPlan = vi.fn<FetchPlan>(async () => plan(1, 'Swim'));
  const { container } = await open(fetchPlan);
  // From here on the record is gone on the server, while the store still holds 'Swim'. The page
  // can find out only by asking again.
  fetchPlan.mockRejectedValue(new HttpError('', 404));
  await send(true);
  expect(container.textContent).toBe('Swim');
  await send();
  expect(container.textContent).toBe('This isn’t here any more.');
});
