import { onScopeDispose } from 'vue';

/** Calls them all, in order: one that fails is reported, and stops neither the others nor the caller. */
export function callAll<Payload>(handlers: Iterable<(payload: Payload) => void>, payload: Payload) {
  for (const handler of handlers) {
    try {
      handler(payload);
    } catch (problem) {
      reportError(problem);
    }
  }
}

type Handler<Payload> = (payload: Payload) => void;

/** A channel of named events. Handlers run at once, in the order in which they were added. */
export function createEmitter<Events extends Record<string, unknown>>() {
  const handlers = new Map<keyof Events, Handler<never>[]>();

  const emitter = {
    on<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>) {
      handlers.set(name, [...(handlers.get(name) ?? []), handler]);
      return () => emitter.off(name, handler);
    },
    /** Without a handler every handler of the event goes. */
    off<Name extends keyof Events>(name: Name, handler?: Handler<Events[Name]>) {
      handlers.set(name, handler ? (handlers.get(name) ?? []).filter((one) => one !== handler) : []);
    },
    emit<Name extends keyof Events>(
      name: Name,
      ...[payload]: undefined extends Events[Name] ? [payload?: Events[Name]] : [payload: Events[Name]]
    ) {
      callAll((handlers.get(name) ?? []) as Handler<unknown>[], payload);
    },
    /** Listens for as long as the component lives. */
    use<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>) {
      onScopeDispose(emitter.on(name, handler));
    },
  };
  return emitter;
}
