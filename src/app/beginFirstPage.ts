import { beginSession } from "@/session/AuthProvider";
import { isShortCodePath } from "@/study/api/shortCode";
import { preloadPage } from "./routes/pageRoutes";
import { isPublicPath } from "./routes/publicPaths";

/** The sign-in check and the first page's code travel side by side. */
export function beginFirstPage(): void {
  const { pathname } = window.location;
  void preloadPage(pathname);
  beginSession((isAuthenticated) =>
    preloadPage(isAuthenticated || isPublicPath(pathname, isShortCodePath) ? pathname : "/login"),
  );
}
