// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { expect, test, vi } from 'vitest';

import { stateWith } from '../../../test/state';
import type { Artist, Convo } from '../../state/records';
import rootReducer from '../../state/rootReducer';
import { ArtistCell } from './ArtistCell';

vi.mock('../../platform/location', () => ({ location: {} }));

// The middle row guards against a bare "0": neither zero followers nor zero members may leave a
// digit in the text. The last row has no chat, so the button is absent.
test.each<[Partial<Artist>, Partial<Convo> | null, string]>([
  [{ fb_page_num_followers: 15_300 }, { num_peeps: 42 }, 'Paper Boats15kJoin Chat (42)'],
  [{ fb_page_num_followers: 0 }, { num_peeps: 0 }, 'Paper BoatsJoin Chat'],
  [{}, null, 'Paper Boats'],
])('an artist with %j and the chat %j', (facts, chat, text) => {
  // The records form the chain that the cell follows: slot 1 leads to line-up entry 1, and that to
  // the artist and to chat 5, or to null without a chat.
  const state = stateWith({
    artistSubbles: [{ artist: 1, artist_bubble: 1 }],
    artistBubbles: [{ artist: 1, huddle: chat && 5 }],
    artists: [{ name: 'Paper Boats', ...facts }],
    convos: chat ? [{ pk: 5, _model_type: 'Huddle', ...chat }] : [],
  });
  render(
    <Provider store={createStore(rootReducer, state)}>
      <ArtistCell artistSubbleId={1} />
    </Provider>,
  );
  // The text of nested elements is joined without spaces, hence "Paper Boats15kJoin Chat (42)".
  expect(screen.getByRole('article', { name: 'Paper Boats' }).textContent).toBe(text);
});
