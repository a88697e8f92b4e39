import { beginSession, firstSession } from "@/session/session";
import { isShortCodePath } from "@/study/api/shortCode";
import { preloadPage } from "./routes/pageRoutes";
import { isPublicPath } from "./routes/publicPaths";

/** Where a learner goes next. On a slow network a tap then waits for data only. */
const NEXT_PATHS = ["/", "/learn", "/review", "/words"];
const NEXT_PATHS_DELAY_MS = 3000;
/** Until then the waiting state would be invisible, and drawing it would only hold up the page. */
const FIRST_RENDER_DELAY_MS = 200;

/**
 * The sign-in check and the first page's code travel side by side. Resolves when there is something
 * to draw: the page or, should it take longer, the waiting state.
 */
export async function beginFirstPage(): Promise<void> {
  const { pathname } = window.location;
  void preloadPage(pathname);
  beginSession(async (isAuthenticated) => {
    const isOpen = isAuthenticated || isPublicPath(pathname, isShortCodePath);
    const path = isOpen ? pathname : "/login";
    await preloadPage(path);
    if (!isAuthenticated && path !== "/login") return;
    setTimeout(() => NEXT_PATHS.forEach((next) => void preloadPage(next)), NEXT_PATHS_DELAY_MS);
  });
  const waited = new Promise((resolve) => setTimeout(resolve, FIRST_RENDER_DELAY_MS));
  await Promise.race([firstSession(), waited]);
}
