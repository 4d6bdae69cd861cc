import { validateAction } from '../foundation/errors';

// Handlers know the payload of their own action type; the table that binds the two is the only place
// where that knowledge can't be checked.
// eslint-disable-next-line typescript/no-explicit-any
type Handler<S> = (state: S, payload: any, action: any) => S;

export interface AnyAction {
  type: string;
  payload?: unknown;
}

/** A slice: its initial state and what each action type makes of it. */
export function createReducer<S>(initialState: S, handlers: Record<string, Handler<S>>) {
  return (state: S = initialState, action: AnyAction): S =>
    Object.hasOwn(handlers, action.type) ? handlers[action.type](state, action.payload ?? {}, action) : state;
}

/** Refuses the action unless its payload carries these fields. */
export const requiring =
  <S>(fields: string[], handler: Handler<S>): Handler<S> =>
  (state, payload, action) => {
    validateAction(action, fields);
    return handler(state, payload, action);
  };
