import { QueryClient } from "@tanstack/react-query";
import { readStorage, removeStorage, writeStorage } from "@/platform/storage";
import { discardStoredQueries, QUERY_PERSIST_MAX_AGE } from "./queryPersist";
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
        refetchOnWindowFocus: false,
        retry: (failures, error) => failures < 1 && !isRefusal(error),
      },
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

const CACHE_OWNER_KEY = "quillmere:cacheOwner";

/** Forgets all data of the account that was signed in, also the stored snapshot. */
export async function clearAccountData(): Promise<void> {
  queryClient.clear();
  removeStorage("local", CACHE_OWNER_KEY);
  await discardStoredQueries();
}

/**
 * Many query keys name no user, so cached data must never meet another account than the one it was
 * fetched for. Takes the e-mail of the session, or null when the backend refused the session.
 */
export async function claimCache(email: string | null): Promise<void> {
  const owner = readStorage("local", CACHE_OWNER_KEY);
  if (owner !== null && owner !== email) await clearAccountData();
  if (email) writeStorage("local", CACHE_OWNER_KEY, email);
}
