/** State that outlives a page. Components read it with `useSyncExternalStore(store.subscribe, store.get)`. */
export interface Store<State> {
  get: () => State;
  set: (next: State) => void;
  subscribe: (reader: () => void) => () => void;
}

export function createStore<State>(initial: State): Store<State> {
  const readers = new Set<() => void>();
  let state = initial;
  return {
    get: () => state,
    set: (next) => {
      state = next;
      for (const reader of readers) reader();
    },
    subscribe: (reader) => {
      readers.add(reader);
      return () => readers.delete(reader);
    },
  };
}
