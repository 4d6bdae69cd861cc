/*
 * Records what people do in the app: which profiles and plans they looked at, their best score in
 * the game, and the link to their photo account. The handlers write for the caller alone, though
 * the leaderboard reads everybody's scores.
 */
import { page, post, type Call } from '../http/endpoint';
import { found, refuse } from '../http/refusal';
import { maySee } from '../rights';
import { openPhotoLink } from '../twins/photoAccounts';

/** Which pages somebody looked at, and for how long. */
function keepLooks(call: Call) {
  const { world, me, body } = call;
  const looks = body.records('looks') ?? refuse(400, 'The looks are missing.');
  for (const look of looks) {
    const content_type = look.oneOf('content_type', ['Peep', 'Plan']);
    const object_id = look.needPk('object_id').toCompare;
    const seen = world.get(content_type === 'Plan' ? 'plans' : 'peeps', object_id);
    // A look at something that is gone or hidden from the caller is passed over without failing
    // the others. The count in the answer is still that of all looks sent.
    if (!seen || !maySee(call, seen)) continue;
    world.insert('looks', {
      peep: me,
      content_type,
      object_id,
      look_start: world.upToNow(look.time('look_start')),
      look_end: world.upToNow(look.time('look_end')),
    });
  }
  return { count: looks.length };
}

/** Files a score of the mascot's game and gives the leaderboard. */
function play(call: Call) {
  const { world, me, body } = call;
  const score = body.number('score') ?? refuse(400, 'The score is missing.');
  const own = found(world.get('peeps', me));
  // Only a better score is kept: with 40 stored, 35 changes nothing and 41 replaces it.
  if (score > (own.game_high_score ?? 0)) world.update('peeps', me, { game_high_score: score });
  // Read after the update, so the new score is in its place already. Whoever has no score, or 0,
  // isn't listed.
  const players = world.where('peeps').filter(({ game_high_score }) => game_high_score);
  return page(
    call,
    players.toSorted((a, b) => (b.game_high_score ?? 0) - (a.game_high_score ?? 0)),
  );
}

export const activityEndpoints = [
  post('/looks', keepLooks),
  post('/peeps/:me/gameplay', play),
  post('/peeps/:me/instagram_disconnect', ({ world, me }) => {
    world.update('peeps', me, { instagram_username: null, instagram_data: null });
    return {};
  }),
  post('/peeps/:me/instagram_connect', ({ world, me }) => ({ state: openPhotoLink(world, me) })),
];
