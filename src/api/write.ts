import { mutationOptions, type QueryClient, type QueryKey } from "@tanstack/react-query";

/**
 * A way to change something in the backend. It stands beside the client's function, as a query does.
 * `stale` names the keys, or their beginnings, whose data is out of date afterwards.
 */
export const write = <Input = void, Output = unknown>(
  send: (input: Input, client: QueryClient) => Promise<Output>,
  stale: (input: Input) => readonly QueryKey[] = () => [],
) =>
  mutationOptions({
    mutationFn: (input: Input, { client }) => send(input, client),
    // After a failure too: the backend may have stored what it could not confirm. What is in sight is
    // read again before the write is over, so that the next press acts on what is true now.
    onSettled: (_output, _error, input, _before, { client }) =>
      Promise.all(stale(input).map((queryKey) => client.invalidateQueries({ queryKey }))),
  });

export type Write<Input, Output> = ReturnType<typeof write<Input, Output>>;

/** For what takes long by nature, such as AI writing, a sweep or a payment: it may take any time. */
export const unhurriedWrite: typeof write = (send, stale) => ({
  ...write(send, stale),
  meta: { isUnhurried: true },
});
