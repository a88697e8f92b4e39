import { QueryClient } from "@tanstack/react-query";
import { discardStoredQueries, QUERY_PERSIST_MAX_AGE, setCacheOwner } from "./queryPersist";
import { errorStatus } from "./serviceError";

const isRefusal = (error: unknown) => {
  const status = errorStatus(error) ?? 0;
  return status >= 400 && status < 500;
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
        refetchOnWindowFocus: false,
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
