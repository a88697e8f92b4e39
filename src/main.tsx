import "@/platform/olderBrowsers";
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { App } from "@/app/App";
import { beginFirstPage } from "@/app/beginFirstPage";
import { injectAndroidAnalytics } from "@/app/host/injectAndroidAnalytics";
import { getCurrentLocale } from "@/i18n/locale";
import { loadFirstMessages } from "@/i18n/translate";
import { guardHistory } from "@/ui/useLeaveGuard";
import "./styles.css";

function render(): void {
  const root = document.getElementById("root");
  if (!root) throw new Error("The host page has no root element");
  createRoot(root).render(
    <StrictMode>
      <App />
    </StrictMode>,
  );
}

injectAndroidAnalytics();
guardHistory();
void Promise.all([beginFirstPage(), loadFirstMessages(getCurrentLocale())]).then(render);
