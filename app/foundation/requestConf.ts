// A type, not an interface: only so does the store take it for an action of its own.
export type PayloadAction<P = unknown> = {
  type: string;
  payload: P;
};

/** What makes an action, and knows its type. */
export type Creator<Action> = ((...args: never[]) => Action) & { readonly type: string };

/** Creates plain actions, whose type it knows; a payload that may be absent needs no argument. */
export type ActionCreator<P> = { readonly type: string } & (undefined extends P
  ? (payload?: P) => PayloadAction<P>
  : (payload: P) => PayloadAction<P>);

/** Makes the creator of one plain action; called with nothing it leaves the payload out. */
export const createAction = <P = undefined>(type: string) =>
  prepareAction(type, (payload?: P) =>
    payload === undefined ? {} : { payload },
  ) as unknown as ActionCreator<P>;

/** Makes the creator of an action with a form of its own. */
export const prepareAction = <Args extends unknown[], Fields extends object>(
  type: string,
  prepare: (...args: Args) => Fields,
) => Object.assign((...args: Args) => ({ type, ...prepare(...args) }), { type });

/**
 * One request of the app: its three action types and their creators.
 * `Request` is what a screen asks with, `Success` what the answer's action carries.
 */
export class RequestConf<Request = undefined, Success = { response: unknown }, Failure = unknown> {
  readonly requestActionType: string;
  readonly requestAction: ActionCreator<Request>;
  readonly successActionType: string;
  readonly successAction: ActionCreator<Success>;
  readonly failureActionType: string;
  readonly failureAction: ActionCreator<Failure>;

  constructor(readonly requestName: string) {
    this.requestActionType = `${requestName}_REQUEST`;
    this.requestAction = createAction<Request>(this.requestActionType);
    this.successActionType = `${requestName}_SUCCESS`;
    this.successAction = createAction<Success>(this.successActionType);
    this.failureActionType = `${requestName}_FAILURE`;
    this.failureAction = createAction<Failure>(this.failureActionType);
  }
}
