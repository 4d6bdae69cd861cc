/*
 * Sends a photo with words through the real store and workers against a fake server, and compares
 * the row keys before and after the answers. The list relies on these keys to recognise a row.
 */
import { expect, test, vi } from 'vitest';

import { fakeServer } from '../../../test/fakeServer';
import { OWN_PK, settled, startWorkers } from '../../../test/workers';
import { apiRoot } from '../../api/apiRoot';
import { makeSelectMessages } from '../../state/selectors/messages';
import { postPrivateMessageRequest } from '../../state/slices/privateMessages';
import { rowKey } from './rowsContract';

vi.mock('../../platform/identity', () => ({ identity: { getIdToken: async () => 'identity' } }));
vi.mock('../../platform/location', () => ({ location: {} }));

const convoPk = 7;
const toMessage = (pk: number, created_on: string) => ({
  pk,
  created_on,
  active: true,
  peep: OWN_PK,
  convo: convoPk,
});

test('what was sent stays the same row once the server has it', async () => {
  const known = Array.from({ length: 20 }, (_, index) => toMessage(index + 1, '2026-07-01T11:00:00.000Z'));
  const app = startWorkers(apiRoot, {
    convos: { [convoPk]: { pk: convoPk, _model_type: 'Match', messages: known.map(({ pk }) => pk) } },
    privateMessages: Object.fromEntries(known.map(message => [message.pk, message])),
  });
  let newest = 90;
  // Answers are numbered from 91, and only the first has a picture. Their time is a second later
  // than the device's, so a key taken from it would change.
  fakeServer().answerBy(() => ({
    ...toMessage(++newest, '2026-07-01T12:00:01.000Z'),
    image_url: newest === 91 ? 'photo.jpg' : null,
  }));
  const select = makeSelectMessages();
  const rows = () => select(app.state(), { convoPk });

  const createdOn = '2026-07-01T12:00:00.000Z';
  app.dispatch(
    postPrivateMessageRequest({ convoPk, createdOn, text: 'On my way', imageUri: 'file:photo.jpg' }),
  );
  const onTheirWay = rows().map(rowKey);
  await settled();
  expect(rows()[0]).toMatchObject({ pk: 92, status: 'SUCCESS' });
  expect(rows().map(rowKey)).toEqual(onTheirWay);
  // 20 known rows, the photo and the words. The known ones share one time, so keys made from that
  // alone would collide and the set would be smaller.
  expect(new Set(onTheirWay).size).toBe(22);
});
