import { useQueryClient } from "@tanstack/react-query";
import { lazy, Suspense, useLayoutEffect, useRef, type ReactNode } from "react";
import {
  Navigate,
  NavigationType,
  Route,
  Routes,
  useLocation,
  useNavigationType,
  useParams,
} from "react-router";
import { withTexts } from "@/i18n/translate";
import { loadChangedPageAnew } from "@/platform/loadPageAnew";
import { isNativeShell } from "@/platform/shell";
import { useAuth } from "@/session/AuthProvider";
import { SessionEndNotice } from "@/session/SessionEndNotice";
import { shouldOfferAndroidDownload } from "@/site/android/downloadOffer";
import { DemoSessionBar } from "@/site/demo/DemoSessionBar";
import { SeoHeadSync } from "@/site/seo/SeoHeadSync";
import { isShortCodePath } from "@/study/api/shortCode";
import { ErrorBoundary } from "@/ui/ErrorBoundary";
import { lazyExtra } from "@/ui/lazyPart";
import { PageSpinner } from "@/ui/Spinner";
import {
  ADMIN_ROUTES,
  adminRoute,
  appLayout,
  challengeLanding,
  dashboard,
  FULL_PAGE_ROUTES,
  guestHome,
  LEARNER_ROUTES,
  type PageRoute,
} from "./routes/pageRoutes";
import { isPublicPath, shouldRedirectNativeGuest } from "./routes/publicPaths";

const NotFoundPage = lazy(() => import("./pages/NotFoundPage"));
const UnauthorizedPage = lazy(() => import("./pages/UnauthorizedPage"));

const AndroidDownloadPrompt = lazyExtra(async () => {
  if (!shouldOfferAndroidDownload()) return () => null;
  const prompt = import("@/site/android/AndroidDownloadPrompt");
  return (await withTexts("site", prompt)).AndroidDownloadPrompt;
});

type PageOfPath = Pick<PageRoute, "path" | "Page">;

const firstSegment = (path: string) => path.split("/", 2)[1]?.toLowerCase();

/** The router ranks all routes that it is given, at each draw: it gets those that may match. */
const nearby = (routes: readonly PageOfPath[], pathname: string) =>
  routes
    .filter(({ path }) => firstSegment(path) === firstSegment(pathname))
    .map(({ path, Page }) => <Route key={path} path={path} element={<Page />} />);

/** Any single segment that names no page may be a share link. */
function ShortCodePage() {
  const { shortCode } = useParams();
  return isShortCodePath(shortCode) ? <challengeLanding.Page /> : <NotFoundPage />;
}

const redirect = (path: string, target: string) => (
  <Route path={path} element={<Navigate to={target} replace />} />
);

interface RouteTableProps {
  pathname: string;
  isAuthenticated: boolean;
}

function RouteTable({ pathname, isAuthenticated }: RouteTableProps) {
  const pages = (routes: readonly PageOfPath[]) => nearby(routes, pathname);
  return (
    <Routes>
      {pages(FULL_PAGE_ROUTES)}
      <Route path="/:shortCode" element={<ShortCodePage />} />
      {redirect("/welcome", "/features")}
      {!isAuthenticated && <Route path="/" element={<guestHome.Page />} />}

      <Route element={<appLayout.Page />}>
        {isAuthenticated && <Route path="/" element={<dashboard.Page />} />}
        {pages(LEARNER_ROUTES)}
        {redirect("/vocabularies", "/library")}

        <Route element={<adminRoute.Page />}>
          {redirect("/admin", "/admin/vocabularies")}
          {pages(ADMIN_ROUTES)}
        </Route>
      </Route>

      <Route path="*" element={<NotFoundPage />} />
    </Routes>
  );
}

const FullPage = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary className="mx-auto max-w-md p-6">
    <Suspense fallback={<PageSpinner />}>{children}</Suspense>
  </ErrorBoundary>
);

/** A page that was opened starts at its top; one that was gone back to, where it was left. */
function useTopOfNewPage(pathname: string): void {
  const navigationType = useNavigationType();
  const isNew = navigationType !== NavigationType.Pop;
  const shown = useRef("");
  useLayoutEffect(() => {
    // A filter, too, changes the address, and its page stays where it is being read.
    const isAnother = shown.current !== pathname;
    shown.current = pathname;
    if (isAnother && isNew && !window.location.hash) window.scrollTo(0, 0);
  }, [pathname, isNew]);
}

/** A moment when nobody is at work on the page, unless something is still being saved. */
function useWholeNewPage(pathname: string): void {
  const client = useQueryClient();
  useLayoutEffect(() => {
    if (client.isMutating() === 0) loadChangedPageAnew();
  }, [pathname, client]);
}

/** Decides, before any page renders, whether the visitor may see the path. */
export function AppRoutes() {
  const { isAuthenticated, isLoadingAuth, authError } = useAuth();
  const { pathname, search } = useLocation();
  useTopOfNewPage(pathname);
  useWholeNewPage(pathname);

  if (isLoadingAuth) return <PageSpinner />;
  if (authError?.type === "user_not_registered") {
    return (
      <Suspense fallback={<PageSpinner />}>
        <UnauthorizedPage />
      </Suspense>
    );
  }
  if (shouldRedirectNativeGuest(isNativeShell(), isAuthenticated, pathname)) {
    return <Navigate to="/login" replace />;
  }
  if (!isAuthenticated && !isPublicPath(pathname, isShortCodePath)) {
    // People and search engines write addresses with a slash at the end.
    const bare = pathname.replace(/\/+$/, "");
    if (isPublicPath(bare, isShortCodePath)) return <Navigate to={bare + search} replace />;
    return <Navigate to={`/login?redirect=${encodeURIComponent(pathname + search)}`} replace />;
  }
  return (
    <>
      <SeoHeadSync />
      <DemoSessionBar />
      <SessionEndNotice />
      <Suspense>
        <AndroidDownloadPrompt />
      </Suspense>
      <FullPage>
        <RouteTable pathname={pathname} isAuthenticated={isAuthenticated} />
      </FullPage>
    </>
  );
}
