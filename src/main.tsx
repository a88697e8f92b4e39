import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { App } from "@/app/App";
import { injectAndroidAnalytics } from "@/app/host/injectAndroidAnalytics";
import { beginFirstPage } from "@/app/beginFirstPage";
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
void beginFirstPage().then(render);
