import { validateAction } from '../foundation/errors';
import type { Creator, RequestConf } from '../foundation/requestConf';

export interface AnyAction {
  type: string;
  payload?: unknown;
}

type PayloadOf<Action> = Action extends { payload: infer Payload } ? Payload : undefined;
type FieldsOf<Payload> = (keyof Payload & string)[];

/** The fields that change, or a function that gives the next state. */
type Change<State, Action> =
  | Partial<State>
  | ((state: State, payload: PayloadOf<Action>, action: Action) => State);

type Handler<State> = (state: State, action: AnyAction) => State;
/** By action type. */
type Row<State> = Record<string, Handler<State>>;

/** What becomes of the slice at an action. */
interface On<State> {
  <Action>(creator: Creator<Action>, change: Change<State, Action>): Row<State>;
  /** Refuses the action unless its payload carries these fields. */
  <Action>(
    creator: Creator<Action>,
    required: FieldsOf<PayloadOf<Action>>,
    change: Change<State, Action>,
  ): Row<State>;
}

export type FlagOf<State> = {
  [Name in keyof State]: State[Name] extends boolean ? Name : never;
}[keyof State];

/** A flag that is true from a request to its next answer, and the fields without which either is refused. */
type During<State> = <Request, Success, Failure>(
  conf: RequestConf<Request, Success, Failure>,
  flag: FlagOf<State>,
  requestFields?: FieldsOf<Request>,
  successFields?: FieldsOf<Success>,
) => Row<State>;

/** A slice of the store: what it starts with, and what each action makes of it. Rows about one action add up. */
export function slice<State extends object>(
  initialState: State,
  toRows: (on: On<State>, during: During<State>) => Row<State>[],
) {
  const on: On<State> = <Action>(
    { type }: Creator<Action>,
    ...rest: [Change<State, Action>] | [string[], Change<State, Action>]
  ): Row<State> => {
    const [required, change] = rest.length === 1 ? [[], rest[0]] : rest;
    return {
      [type](state, action) {
        validateAction(action, required);
        return typeof change === 'function'
          ? change(state, action.payload as PayloadOf<Action>, action as Action)
          : { ...state, ...change };
      },
    };
  };
  const during: During<State> = (conf, flag, requestFields = [], successFields = []) => {
    const set = (value: boolean) => ({ [flag]: value }) as Partial<State>;
    return {
      ...on(conf.requestAction, requestFields, set(true)),
      ...on(conf.successAction, successFields, set(false)),
      ...on(conf.failureAction, set(false)),
    };
  };

  const handlers = new Map<string, Handler<State>[]>();
  for (const row of toRows(on, during))
    for (const [type, handler] of Object.entries(row))
      handlers.set(type, [...(handlers.get(type) ?? []), handler]);

  return (state: State = initialState, action: AnyAction): State =>
    (handlers.get(action.type) ?? []).reduce((current, handler) => handler(current, action), state);
}
