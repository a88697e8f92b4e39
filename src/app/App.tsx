import { PersistQueryClientProvider } from "@tanstack/react-query-persist-client";
import { Suspense } from "react";
import { BrowserRouter } from "react-router";
import { queryClient } from "@/api/queryClient";
import { QUERY_PERSIST_OPTIONS } from "@/api/queryPersist";
import { I18nProvider } from "@/i18n/I18nProvider";
import { LearningActivityProvider } from "@/session/activity/LearningActivityProvider";
import { AuthProvider } from "@/session/AuthProvider";
import { ThemeProvider } from "@/theme/ThemeProvider";
import { lazyPart } from "@/ui/lazyPart";
import { AppRoutes } from "./AppRoutes";
import { AppUpdateChecker } from "./AppUpdateChecker";
import { MarketingTrackingBootstrap } from "./marketing/MarketingTrackingBootstrap";

const Toaster = lazyPart(async () => (await import("@/ui/Toaster")).Toaster);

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
