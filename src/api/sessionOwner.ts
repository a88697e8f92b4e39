import { readStorage, writeStorage } from "@/platform/storage";
import { createStore } from "@/platform/store";

/** Says in local storage whose session all tabs share; empty while a new one begins. */
const SESSION_OWNER_KEY = "quillmere:sessionOwner";
/** Stands in local storage while the backend may not have heard of a sign-out. */
export const UNCONFIRMED_LOGOUT_KEY = "quillmere:unconfirmedLogout";

/** The account that this page shows; null for a guest. */
let pageOwner: string | null = null;

/** How often the backend has refused the session that this page shows. */
export const sessionRefusals = createStore(0);

/** A guest has no session to lose. */
export function noteRefusedSession(): void {
  if (pageOwner !== null) sessionRefusals.set(sessionRefusals.get() + 1);
}

/** Takes the e-mail of the session; null while a new one begins. */
export function claimSession(email: string | null): void {
  pageOwner = email;
  sessionRefusals.set(0);
  writeStorage("local", SESSION_OWNER_KEY, email ?? "");
}

/** For what the device keeps of one account and must not show to the next. */
export const sessionOwner = (): string | undefined => pageOwner ?? undefined;

/** Whether the last visit of this browser was a learner's, as far as it is known. */
export const wasSignedIn = (): boolean => Boolean(readStorage("local", SESSION_OWNER_KEY));

/** Another tab has signed out or in: what this page sends would count for the other account. */
export const isSessionLost = (): boolean =>
  pageOwner !== null && (readStorage("local", SESSION_OWNER_KEY) ?? pageOwner) !== pageOwner;

/**
 * Calls back when another tab has signed out, or in with another account: whoever sits here next must not
 * read what this page shows. The same account, signed in again after its session had run out, mends it.
 */
export function followSession(email: string, onEnd: () => void): () => void {
  const check = ({ key, newValue }: StorageEvent) => {
    if (key === UNCONFIRMED_LOGOUT_KEY && newValue === null) onEnd();
    if (key !== SESSION_OWNER_KEY || !newValue) return;
    if (newValue === email) sessionRefusals.set(0);
    else onEnd();
  };
  window.addEventListener("storage", check);
  return () => window.removeEventListener("storage", check);
}
