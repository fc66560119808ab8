export interface Action<Payload = unknown> {
  readonly type: string;
  readonly payload: Payload;
}

export interface ActionCreator<Payload> {
  (payload: Payload): Action<Payload>;
  readonly type: string;
}

export interface ActionHandler<RecordType> {
  readonly type: string;
  // Each handler knows its own payload; the store only carries it from the action to the handler.
  readonly reduce: (record: RecordType, payload: never) => RecordType;
}

export interface StateDefinition<RecordType> {
  readonly name: string;
  readonly defaults: RecordType;
  readonly handlers: readonly ActionHandler<RecordType>[];
}

/** Any state, where only its name and its handlers' types of action matter. */
export interface AnyState {
  readonly name: string;
  readonly defaults: unknown;
  readonly handlers: readonly {
    readonly type: string;
    readonly reduce: (record: never, payload: never) => unknown;
  }[];
}

/** Declares one kind of change. The type text identifies it and is also what logs show. */
export function action<Payload = void>(type: string): ActionCreator<Payload> {
  return Object.assign((payload: Payload) => ({ type, payload }), { type });
}

/** Says what an action does to its state: a new record, never a change in place. */
export function on<RecordType, Payload>(
  creator: ActionCreator<Payload>,
  reduce: (record: RecordType, payload: Payload) => RecordType,
): ActionHandler<RecordType> {
  return { type: creator.type, reduce };
}

export function state<RecordType>(
  name: string,
  defaults: RecordType,
  handlers: readonly ActionHandler<NoInfer<RecordType>>[],
): StateDefinition<RecordType> {
  return { name, defaults, handlers };
}
