import { PersistQueryClientProvider } from "@tanstack/react-query-persist-client";
import { lazy, Suspense } from "react";
import { BrowserRouter } from "react-router";
import { queryClient } from "@/api/queryClient";
import { QUERY_PERSIST_OPTIONS } from "@/api/queryPersist";
import { I18nProvider } from "@/i18n/I18nProvider";
import { withRetries } from "@/platform/retry";
import { LearningActivityProvider } from "@/session/activity/LearningActivityProvider";
import { AuthProvider } from "@/session/AuthProvider";
import { ThemeProvider } from "@/theme/ThemeProvider";
import { AppRoutes } from "./AppRoutes";
import { AppUpdateChecker } from "./AppUpdateChecker";
import { MarketingTrackingBootstrap } from "./marketing/MarketingTrackingBootstrap";

// Outside of every page: nothing but patience may stand between a lost file and a blank screen.
const Toaster = lazy(async () => {
  const module = await withRetries(() => import("@/ui/Toaster"), { retries: Infinity });
  return { default: module.Toaster };
});

export function App() {
  return (
    <ThemeProvider>
      <I18nProvider>
        <AppUpdateChecker />
        <MarketingTrackingBootstrap />
        <AuthProvider>
          <LearningActivityProvider>
            <PersistQueryClientProvider client={queryClient} persistOptions={QUERY_PERSIST_OPTIONS}>
              <BrowserRouter useTransitions={false}>
                <AppRoutes />
              </BrowserRouter>
              <Suspense>
                <Toaster />
              </Suspense>
            </PersistQueryClientProvider>
          </LearningActivityProvider>
        </AuthProvider>
      </I18nProvider>
    </ThemeProvider>
  );
}
