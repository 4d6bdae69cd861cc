/*
 * Times two selectors right after a message has arrived: the rows of a chat with 2,000 messages,
 * and the list of 500 conversations. One state lives in a module variable, and receive replaces it
 * through the reducer outside the measured time. At the end the selectors must give back the very
 * same objects after changes that don't concern them. A new object there, or a median above 5 ms,
 * sets the exit code to 1.
 */
import { syncEntities } from '../app/state/entities';
import type { Convo, PrivateMessage } from '../app/state/records';
import rootReducer, { type RootState } from '../app/state/rootReducer';
import { makeSelectConvoList, makeSelectMessages } from '../app/state/selectors/chat';
import { showMoreMessages } from '../app/state/slices/privateMessages';
import { measure, report } from './measure';

const MESSAGES = 2000;
const CONVOS = 500;
const OWN_PK = 5;
const START_MS = Date.UTC(2026, 0, 1);
const isoTime = (minute: number) => new Date(START_MS + minute * 60_000).toISOString();

const message = (pk: number, convo = 1): PrivateMessage => ({
  pk,
  convo,
  peep: pk % 2 ? OWN_PK : 6,
  active: true,
  created_on: isoTime(pk),
  message: `Message ${pk}`,
  reaction_summary: [['❤️', 2]],
});
const convo = (pk: number, messages: number[], minute = pk): Convo => ({
  pk,
  _model_type: pk % 2 ? 'Match' : 'Huddle',
  is_member: true,
  updated_on: isoTime(minute),
  messages,
});
const byPk = <R extends { pk: number }>(records: R[]) =>
  Object.fromEntries(records.map(record => [record.pk, record]));
const sync = (convos: Convo[], messages: PrivateMessage[]) =>
  syncEntities({ response: { entities: { convos: byPk(convos), privateMessages: byPk(messages) } } });

const pks = Array.from({ length: MESSAGES }, (_, index) => index + 1);
const chats = Array.from({ length: CONVOS }, (_, index) => convo(index + 1, index === 0 ? pks : []));
let state: RootState = rootReducer(
  undefined,
  sync(
    chats,
    pks.map(pk => message(pk)),
  ),
);
// A hundred dispatches, one for each 20 messages; without them the chat would stay at what it
// shows at first.
for (let shown = 0; shown < MESSAGES; shown += 20)
  state = rootReducer(state, showMoreMessages({ convoPk: 1 }));

const selectMessages = makeSelectMessages();
const selectConvoList = makeSelectConvoList();
const chat = { convoPk: 1 };
const everyChat = {};
const rowsOf = (current: RootState) => selectMessages(current, chat);

let latestPk = MESSAGES;
/** The state after one more message, without the time that the merge takes. */
function receive(convoPk: number) {
  latestPk++;
  // The new pk doubles as the minute of updated_on, which makes this chat the latest: message 2001
  // lies far past minute 500, the highest at the start.
  state = rootReducer(state, sync([convo(convoPk, [latestPk], latestPk)], [message(latestPk, convoPk)]));
  return state;
}

// prepare runs for 50 warm-ups and 200 timed runs, so 250 messages arrive in chat 1 by the end.
report(
  `Rows of a chat with ${MESSAGES} messages when one arrives`,
  measure(rowsOf, { prepare: () => receive(1) }),
  5,
);
report(
  `List of ${CONVOS} conversations when one gets a message`,
  measure(current => selectConvoList(current, everyChat), { prepare: () => receive(2) }),
  5,
);

const [rows, list] = [rowsOf(state), selectConvoList(state, everyChat)];
const other = rootReducer(state, { type: 'SET_CURRENT_LOCATION', payload: { location: null } });
const elsewhere = receive(3);
/**
 * The list is not compared for elsewhere, because the message in chat 3 changes an entry of that
 * list.
 */
const kept =
  rowsOf(other) === rows && selectConvoList(other, everyChat) === list && rowsOf(elsewhere) === rows;
console.log(`Other actions leave the rows and the list as they are: ${kept ? 'yes' : 'NO'}`);
if (!kept) process.exitCode = 1;
