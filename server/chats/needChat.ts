import { need, type Call } from '../http/endpoint';
import { refuse } from '../http/refusal';
import { canSee } from '../plans/rules';
import type { Row } from '../world/rows';
import { needMember } from './members';

/** The chat that a path names, if the caller may know of it. */
export function needChat(call: Call): Row<'convos'> {
  const chat = need(call, 'convos', 'convo');
  const plan = call.world.get('plans', chat.plan_primary);
  if (plan && !canSee(call, plan)) refuse(404, 'This chat does not exist any more.');
  return chat._model_type === 'Match' ? needMember(call, chat) : chat;
}
