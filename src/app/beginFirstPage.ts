import { wasSignedIn } from "@/api/sessionOwner";
import { beginSession, firstSession } from "@/session/session";
import { isShortCodePath } from "@/study/api/shortCode";
import { askFirst, preloadPage } from "./routes/pageRoutes";
import { isPublicPath } from "./routes/publicPaths";

/** Where a learner goes next. On a slow network a tap then waits for data only. */
const NEXT_PATHS = ["/", "/learn", "/review", "/words"];
const NEXT_PATHS_DELAY_MS = 3000;
/** Until then the waiting state would be invisible, and drawing it would only hold up the page. */
const FIRST_RENDER_DELAY_MS = 300;
const STEP_MS = 20;

/** Counts the time in which answers could be taken up, not that in which a slow processor was busy. */
async function waitIdly(durationMs: number): Promise<void> {
  for (let waited = 0; waited < durationMs; waited += STEP_MS) {
    // oxlint-disable-next-line no-await-in-loop
    await new Promise((resolve) => setTimeout(resolve, STEP_MS));
  }
}

/**
 * The sign-in check and the first page's code travel side by side. Resolves when there is something
 * to draw: the page with its content or, should it take longer, what there is of it.
 */
export async function beginFirstPage(): Promise<void> {
  const { pathname } = window.location;
  // Until the answer is there: whoever was here last.
  const isLearner = wasSignedIn();
  void preloadPage(pathname, isLearner);
  const user = beginSession(async (isAuthenticated) => {
    const isOpen = isAuthenticated || isPublicPath(pathname, isShortCodePath);
    const path = isOpen ? pathname : "/login";
    await preloadPage(path, isAuthenticated);
    // Editors stay in the console, where long jobs need the processor.
    if (path.startsWith("/admin") || (!isAuthenticated && path !== "/login")) return;
    setTimeout(
      () => NEXT_PATHS.forEach((next) => void preloadPage(next, true)),
      NEXT_PATHS_DELAY_MS,
    );
  });
  const content = Promise.all([firstSession(), askFirst(pathname, isLearner, user)]);
  await Promise.race([content, waitIdly(FIRST_RENDER_DELAY_MS)]);
}
