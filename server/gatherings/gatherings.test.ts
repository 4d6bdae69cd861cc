/*
 * Plays through the life of a gathering, from creation over applying, inviting and joining to
 * leaving and removal, and checks what host, applicant and outsider see of it. Mara is the host
 * throughout, and theo is mostly the one who wants in. Before a test runs, a new TestWorld is
 * made, so requests and notices don't carry over. Many tests send one action and then read its
 * effect from the other side, because a join or a change of settings also settles open requests.
 */
import { beforeEach, expect, test } from 'vitest';

import { TestWorld, type TestPerson } from '../testClient';

let mara: TestPerson;
let theo: TestPerson;
let noor: TestPerson;
beforeEach(async () => {
  const world = new TestWorld();
  [mara, theo, noor] = await Promise.all([world.as('mara'), world.as('theo'), world.as('noor')]);
});

/**
 * The times are in UTC and the place is in Berlin. They lie in June and December, on either side
 * of the change of clocks, and far enough ahead that the gathering isn't over.
 */
const dinner = {
  name: 'Dinner',
  datetime_start: '2030-06-01T18:00:00.000Z',
  datetime_end: '2030-12-01T19:00:00.000Z',
  timezone: 'Europe/Berlin',
  location_name: 'My kitchen',
  location_latitude: 52.5,
  location_longitude: 13.4,
  additional_info_for_members: 'Ring twice',
  bubble_ids: '[7]',
};
/**
 * What the place looks like to somebody who hasn't been let in: the fields are there, but null.
 */
const HIDDEN = { location_name: null, location_latitude: null };

test('an applicant learns the address when the host lets them in, enters when they like, and hears when it is moved', async () => {
  const { body } = await mara.post('/gatherings', dinner);
  const read = async (person: TestPerson) => (await person.get(`/convos/${body.pk}`)).body;
  expect(await read(theo)).toMatchObject({ ...HIDDEN, gathering_requests: [], is_member: false });
  // An open invitation or an accepted application is needed to join, and theo has neither yet.
  expect((await theo.post(`/convos/${body.pk}/join`, {})).status).toBe(400);

  const application = (await theo.post(`/gatherings/${body.pk}/apply`)).body;
  // Applying twice gives the same request back, so the host still has one application to answer.
  expect((await theo.post(`/gatherings/${body.pk}/apply`)).body.pk).toBe(application.pk);
  expect(await read(mara)).toMatchObject({ num_pending_applications: 1 });
  expect(await read(theo)).toMatchObject({ ...HIDDEN, gathering_requests: [{ status: 'PENDING' }] });
  expect((await theo.get(`/gatherings/${body.pk}/gathering_requests`)).status).toBe(403);

  const answer = (person: TestPerson) =>
    person.post(`/gathering_requests/${application.pk}/respond`, { status: 'ACCEPTED' });
  expect((await answer(theo)).status).toBe(403);
  await answer(mara);
  // Acceptance alone reveals the address. Theo isn't a member until he joins by himself.
  expect(await read(theo)).toMatchObject({
    is_member: false,
    location_name: 'My kitchen',
    additional_info_for_members: 'Ring twice',
  });
  expect((await theo.post(`/convos/${body.pk}/join`, {})).body.is_member).toBe(true);
  // For an outsider the key is missing altogether, unlike the location, which is null.
  expect(await read(noor)).not.toHaveProperty('additional_info_for_members');

  const datetime_start = '2030-06-02T18:00:00.000Z';
  await mara.patch(`/gatherings/${body.pk}`, { datetime_start, location_name: 'The pier' });
  const [notice] = (await theo.get('/peeps/{me}/notifications')).body.results;
  // Time and place changed in one request, so a single notice names both.
  expect(notice.text).toBe('Mara moved Dinner to another time and place');
});

test('an invitation is accepted by coming in, whichever way', async () => {
  const { pk } = (await mara.post('/gatherings', dinner)).body;
  await mara.post(`/gatherings/${pk}/invite`, { peep_to_id: theo.pk });
  const newest = async () => (await theo.get('/gathering_requests/own?limit=1')).body.results[0];
  expect(await newest()).toMatchObject({ gathering: { pk }, status: 'PENDING' });
  // Theo joins without answering the invitation, and the join itself has to mark it as accepted.
  await theo.post(`/convos/${pk}/join`, {});
  expect(await newest()).toMatchObject({ gathering: { pk }, status: 'ACCEPTED' });
  // Whoever leaves may come back without waiting for the host.
  await theo.post(`/convos/${pk}/leave`);
  expect((await theo.post(`/gatherings/${pk}/apply`)).body.status).toBe('ACCEPTED');
});

test('a host is no longer asked about an applicant whom they invited meanwhile', async () => {
  const { pk } = (await mara.post('/gatherings', dinner)).body;
  const numAsking = async () => (await mara.get(`/convos/${pk}`)).body.num_pending_applications;
  await theo.post(`/gatherings/${pk}/apply`, {});
  expect(await numAsking()).toBe(1);
  // Theo now has an application and an invitation. Joining must settle the application too, or the
  // host would keep being asked about a member.
  await mara.post(`/gatherings/${pk}/invite`, { peep_to_id: theo.pk });
  await theo.post(`/convos/${pk}/join`, {});
  expect(await numAsking()).toBe(0);
});

test('a host who blocks an applicant is asked about them no more', async () => {
  const { pk } = (await mara.post('/gatherings', dinner)).body;
  await theo.post(`/gatherings/${pk}/apply`, {});
  // Both the count and the list are checked afterwards, so that the number can't promise an
  // applicant whom the list doesn't show.
  await mara.post(`/peeps/${theo.pk}/block`, {});
  expect((await mara.get(`/convos/${pk}`)).body.num_pending_applications).toBe(0);
  expect((await mara.get(`/gatherings/${pk}/gathering_requests`)).body.results).toEqual([]);
});

test('whoever waits for an answer is let in when the host lets in everybody', async () => {
  const { pk } = (await mara.post('/gatherings', dinner)).body;
  await theo.post(`/gatherings/${pk}/apply`, {});
  // Opening the gathering accepts the applications that wait, with the same notice as an answer by
  // the host. Theo still has to join by himself.
  await mara.patch(`/gatherings/${pk}`, { invite_required: false });
  expect((await theo.get(`/convos/${pk}`)).body.gathering_requests).toMatchObject([{ status: 'ACCEPTED' }]);
  const [notice] = (await theo.get('/peeps/{me}/notifications')).body.results;
  expect(notice.text).toContain('accepted your application');
  // Somebody who still sees the button of before.
  expect((await noor.post(`/gatherings/${pk}/apply`, {})).body.status).toBe('ACCEPTED');
  expect((await noor.post(`/convos/${pk}/join`, {})).body.is_member).toBe(true);
});

test('a gathering that all have left is in no list until its host comes back', async () => {
  const { pk } = (await mara.post('/gatherings', dinner)).body;
  const isListed = async () =>
    (await theo.get('/gatherings?bubble_id=7&limit=100')).body.results.some(
      (one: { pk: number }) => one.pk === pk,
    );
  // Mara was the only member, so her leaving empties the gathering. She may return without an
  // invitation because she is its host.
  await mara.post(`/convos/${pk}/leave`);
  expect(await isListed()).toBe(false);
  expect((await mara.post(`/convos/${pk}/join`)).body.is_member).toBe(true);
  expect(await isListed()).toBe(true);
});

test('who is invited enters without applying', async () => {
  const { body } = await mara.post('/gatherings', dinner);
  const invite = (person: TestPerson) =>
    person.post(`/gatherings/${body.pk}/invite?__peep_meta=num_gathering_invites_left`, {
      peep_to_id: theo.pk,
    });
  expect((await invite(noor)).status).toBe(403);
  const { __peep_meta: first } = (await invite(mara)).body;
  // The second invitation to the same person must not use up another of the invites that are left.
  expect((await invite(mara)).body.__peep_meta).toEqual(first);
  const pending = () => theo.get('/gathering_requests/own?status=PENDING');
  const { count } = (await pending()).body;
  expect((await theo.post(`/convos/${body.pk}/join`, {})).body.is_member).toBe(true);
  // The count is compared with an earlier reading, as theo may have other invitations pending.
  expect((await pending()).body.count).toBe(count - 1);
});

test('an invitation to what is over waits for no answer', async () => {
  const { pk } = (await mara.post('/gatherings', dinner)).body;
  await mara.post(`/gatherings/${pk}/invite`, { peep_to_id: theo.pk });
  const numPending = async () => (await theo.get('/gathering_requests/own?status=PENDING')).body.count;
  const before = await numPending();
  // Both times move, so that the end lies in the past too. The invitation then leaves the pending
  // ones without an answer.
  await mara.patch(`/gatherings/${pk}`, {
    datetime_start: '2020-06-01T18:00:00.000Z',
    datetime_end: '2020-06-01T19:00:00.000Z',
  });
  expect(await numPending()).toBe(before - 1);
});

test('an old invitation brings nobody back whom the host has removed', async () => {
  const { body } = await mara.post('/gatherings', dinner);
  await mara.post(`/gatherings/${body.pk}/invite`, { peep_to_id: theo.pk });
  const [invitation] = (await theo.get('/gathering_requests/own?status=PENDING')).body.results;
  const accept = () => theo.post(`/gathering_requests/${invitation.pk}/respond`, { status: 'ACCEPTED' });
  expect((await accept()).status).toBe(200);
  await mara.post(`/convos/${body.pk}/boot/${theo.pk}`);
  // The same request went through before the removal. Being removed must outweigh an invitation
  // that was once accepted.
  expect((await accept()).status).toBe(403);
});

test('times come back as the clock shows them at the place, in summer and winter', async () => {
  const { body } = await mara.post('/gatherings', dinner);
  // Berlin is two hours ahead of UTC in June and one in December, so 18:00 and 19:00 UTC both come
  // back as 20:00, with different offsets.
  expect(body).toMatchObject({
    datetime_start: '2030-06-01T20:00:00.000+02:00',
    datetime_end: '2030-12-01T20:00:00.000+01:00',
  });
});

test('a crew shows in the memberships of its people', async () => {
  const { results } = (await mara.get('/peeps/{me}/peep_bubbles?limit=100')).body;
  // A membership without crew members is picked, so that the numbers below come from this test's
  // crew alone.
  const [membership] = results.filter(({ num_crew_members }) => !num_crew_members);
  const { pk: bubble_id } = membership.bubble as { pk: number };
  const crew = (await mara.post('/gatherings/create_crew', { bubble_id })).body;
  await mara.post('/gatherings/create_crew', { crew_id: crew.pk, peep_ids: [theo.pk] });
  // The two are mara, seated as the founder, and theo, whom she added.
  expect((await mara.get(`/peep_bubbles/${membership.pk}`)).body).toMatchObject({
    crews: [{ pk: crew.pk }],
    num_crew_members: 2,
  });
  const invitations = `/gathering_requests?gathering_id=${crew.pk}&request_type=INVITATION`;
  expect((await mara.get(invitations)).body.results).toMatchObject([{ peep_to: { pk: theo.pk } }]);
  // Theo is a member of the crew but not its host, so he can't add people.
  expect((await theo.post('/gatherings/create_crew', { crew_id: crew.pk, peep_ids: [noor.pk] })).status).toBe(
    403,
  );
  await mara.post(`/convos/${crew.pk}/leave`);
  expect((await theo.get(invitations)).body.results).toEqual([]);
});
