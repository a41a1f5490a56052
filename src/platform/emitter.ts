import { onScopeDispose } from 'vue';

/**
 * Calls all handlers in order. An exception in one of them is reported, and does not stop the others or the
 * caller.
 */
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

/** Named events. Handlers run synchronously, in the order in which they were added. */
export function createEmitter<Events extends Record<string, unknown>>() {
  const handlers = new Map<keyof Events, Handler<never>[]>();

  const emitter = {
    on<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>) {
      handlers.set(name, [...(handlers.get(name) ?? []), handler]);
      return () => emitter.off(name, handler);
    },
    /** Without a handler, all handlers of the event are removed. */
    off<Name extends keyof Events>(name: Name, handler?: Handler<Events[Name]>) {
      handlers.set(name, handler ? (handlers.get(name) ?? []).filter((one) => one !== handler) : []);
    },
    emit<Name extends keyof Events>(
      name: Name,
      ...[payload]: undefined extends Events[Name] ? [payload?: Events[Name]] : [payload: Events[Name]]
    ) {
      callAll((handlers.get(name) ?? []) as Handler<unknown>[], payload);
    },
    /** Listens until the component is unmounted. */
    use<Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>) {
      onScopeDispose(emitter.on(name, handler));
    },
  };
  return emitter;
}
