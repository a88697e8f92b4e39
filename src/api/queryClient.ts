import {
  focusManager,
  hashKey,
  notifyManager,
  QueryClient,
  type FetchQueryOptions,
  type QueryKey,
  type QueryOptions,
} from "@tanstack/react-query";
import { NoAnswerError, withDeadline } from "./deadline";
import { discardStoredQueries, QUERY_PERSIST_MAX_AGE, setCacheOwner } from "./queryPersist";
import { errorStatus } from "./serviceError";

// A button must know that its request runs before the next press arrives.
notifyManager.setScheduler(queueMicrotask);

const isRefusal = (error: unknown) => {
  const status = errorStatus(error) ?? 0;
  return status >= 400 && status < 500;
};

/**
 * Hashes of what was asked for ahead of the page that shows it. The page does not ask again when it
 * appears with the answer, be it a failure.
 */
const askedAhead = new Set<string>();
const isAnswered = ({ queryHash }: { queryHash: string }) => askedAhead.has(queryHash);

/**
 * A train, a tunnel: the page says that there is no answer and offers to try again. Queries only read;
 * what has the AI work, or changes something, is a write and may take longer.
 */
const givingUp: NonNullable<QueryOptions["behavior"]> = {
  onFetch(context) {
    const { fetchFn } = context;
    let lastWord: NoAnswerError | undefined;
    context.fetchFn = async () => {
      // Without a second wait of the same length.
      if (lastWord) throw lastWord;
      try {
        return await withDeadline(Promise.resolve(fetchFn()));
      } catch (error) {
        if (error instanceof NoAnswerError) lastWord = error;
        throw error;
      }
    };
  },
};

function createQueryClient(): QueryClient {
  const client = new QueryClient({
    defaultOptions: {
      queries: {
        staleTime: 0,
        // Without a network a page says so at once and offers to try again; it would otherwise wait
        // for ever. Data at hand stays in sight.
        networkMode: "always",
        refetchOnReconnect: true,
        // Where the request failed, what the last visit stored may stand in its place.
        refetchOnMount: (query) => query.state.isInvalidated || !isAnswered(query),
        retryOnMount: (query) => !isAnswered(query),
        refetchOnWindowFocus: false,
        behavior: givingUp,
        retry: (failures, error) => failures < 1 && !isRefusal(error),
      },
      mutations: { networkMode: "always" },
    },
  });
  // Restored word data must outlive the minutes after which unused queries are dropped.
  // Seven days, since a timer of more than 24 days would overflow and fire at once.
  for (const head of Object.keys(QUERY_PERSIST_MAX_AGE)) {
    client.setQueryDefaults([head], { gcTime: 7 * 24 * 60 * 60 * 1000 });
  }
  return client;
}

export const queryClient = createQueryClient();

queryClient.getQueryCache().subscribe(({ type, query }) => {
  if (type === "observerRemoved") askedAhead.delete(query.queryHash);
});

focusManager.subscribe(() => {
  // A page that still waits for the stored snapshot may have been left overnight: it asks anew.
  askedAhead.clear();
  // What was read while the clock ran ahead would count as fresh until that time has come.
  for (const query of queryClient.getQueryCache().getAll()) {
    if (query.state.dataUpdatedAt > Date.now()) query.setState({ dataUpdatedAt: 0 });
  }
});

/** Asks for what a page shows before the page is there. */
export function askAhead<Reply, Failure, Data, Key extends QueryKey>(
  query: FetchQueryOptions<Reply, Failure, Data, Key>,
): Promise<void> {
  askedAhead.add(hashKey(query.queryKey));
  return queryClient.prefetchQuery(query);
}

/** Forgets all data of the account that was signed in, also the stored snapshot. */
export async function clearAccountData(): Promise<void> {
  queryClient.clear();
  await discardStoredQueries();
}

/**
 * Keeps cached data from meeting another account than the one it was fetched for. Takes the e-mail
 * of the session, or null when the backend refused the session.
 */
export async function claimCache(email: string | null): Promise<void> {
  if (!setCacheOwner(email)) await clearAccountData();
}
