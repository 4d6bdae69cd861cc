// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import { OWN_PK } from '../../../test/workers';
import type { Convo } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { GatheringPlace } from './GatheringPlace';

// Vitest lifts this above the imports, so whatever loads the location module gets an empty object.
vi.mock('../../platform/location', () => ({ location: {} }));

// Each row holds a title, the facts that differ, and the text expected. The anchors in /^The
// pier$/ demand the name alone.
test.each<[string, Partial<Convo>, RegExp]>([
  ['a stranger', { invite_required: true, is_member: false }, /must apply/],
  ['somebody invited', { invite_required: true, is_member: false, gathering_requests: [3] }, /^The pier$/],
  ['a member', { invite_required: true, is_member: true }, /^The pier$/],
  ['the host who left', { invite_required: true, is_member: false, owner: OWN_PK }, /^The pier$/],
  ['anybody, when all may come', { is_member: false }, /^The pier$/],
])('%s reads where a gathering is, or how to find out', (_, facts, text) => {
  // The facts are spread last, so they replace the defaults, such as owner 2.
  const gathering = {
    pk: 7,
    _model_type: 'Gathering',
    owner: 2,
    location_name: 'The pier',
    gathering_requests: [],
    ...facts,
  } as Convo;
  // In the store for every row, but only the second lists its pk 3 in gathering_requests.
  const invitation = { pk: 3, request_type: 'INVITATION', status: 'PENDING', peep_to: OWN_PK };
  render(
    <Provider
      store={createStore(rootReducer, stateWith({ convos: [gathering], gatheringRequests: [invitation] }))}
    >
      <GatheringPlace gathering={gathering} />
    </Provider>,
  );
  // getByText throws by itself when nothing, or more than one element, matches.
  expect(screen.getByText(text)).toBeTruthy();
});
