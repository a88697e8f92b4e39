/** Files that a first page needs, by who opens which path, and each language's texts. */
export interface VisitFiles {
  /** The patterns are for "guest/login" or "learner/": a path may show each of them another page. */
  pages: readonly (readonly [pattern: string, files: readonly string[]])[];
  messages: Readonly<Record<string, readonly string[]>>;
}

/**
 * The build writes this function as text into the head of the host page: while the application is still
 * on its way, it asks who is signed in and fetches what the first page will import. It therefore stands
 * alone: no imports, nothing from outside of it.
 */
export function beginVisit({ pages, messages }: VisitFiles): void {
  try {
    // In the Android shell the backend is elsewhere, and after an unconfirmed sign-out that comes first.
    if (!("Capacitor" in window || localStorage.getItem("quillmere:unconfirmedLogout"))) {
      const session = fetch("/api/auth/me", {
        credentials: "include",
        headers: { "Content-Type": "application/json" },
      });
      session.catch(() => undefined);
      (window as { quillMereSession?: Promise<Response> }).quillMereSession = session;
    }
    // Until the answer is there: whoever was here last.
    const visitor = localStorage.getItem("quillmere:sessionOwner") ? "learner" : "guest";
    const visit = visitor + location.pathname;
    const page = pages.find(([pattern]) => new RegExp(pattern, "i").test(visit));
    const language = navigator.language.toLowerCase();
    const detected = /^zh.*-(tw|hant)\b/.test(language) ? "zh-TW" : "zh-CN";
    const texts = messages[localStorage.getItem("quillmere:locale") ?? ""] ?? messages[detected];
    for (const file of [...(texts ?? []), ...(page?.[1] ?? [])]) {
      const link = document.createElement("link");
      link.rel = "modulepreload";
      link.crossOrigin = "";
      link.href = `/${file}`;
      document.head.append(link);
    }
  } catch {
    // The application asks for everything itself.
  }
}
