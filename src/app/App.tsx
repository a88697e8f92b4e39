import { PersistQueryClientProvider } from "@tanstack/react-query-persist-client";
import { Suspense } from "react";
import { BrowserRouter } from "react-router";
import { queryClient } from "@/api/queryClient";
import { QUERY_PERSIST_OPTIONS } from "@/api/queryPersist";
import { I18nProvider } from "@/i18n/I18nProvider";
import { LearningActivityProvider } from "@/session/activity/LearningActivityProvider";
import { AuthProvider } from "@/session/AuthProvider";
import { MembershipOfferHost } from "@/session/MembershipOfferHost";
import { ThemeProvider } from "@/theme/ThemeProvider";
import { lazyExtra } from "@/ui/lazyPart";
import { AppRoutes } from "./AppRoutes";
import { AppUpdateChecker } from "./AppUpdateChecker";
import { MarketingTrackingBootstrap } from "./marketing/MarketingTrackingBootstrap";

const Toaster = lazyExtra(async () => (await import("@/ui/Toaster")).Toaster);

export function App() {
  return (
    <ThemeProvider>
      <I18nProvider>
        <AppUpdateChecker />
        <AuthProvider>
          <LearningActivityProvider>
            <PersistQueryClientProvider client={queryClient} persistOptions={QUERY_PERSIST_OPTIONS}>
              <BrowserRouter useTransitions={false}>
                <MarketingTrackingBootstrap />
                <AppRoutes />
                <MembershipOfferHost />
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
