import { X } from "lucide-react";
import { useEffect, useState, useSyncExternalStore } from "react";
import { Link, useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { createStore } from "@/platform/store";
import { Button } from "@/ui/Button";
import { isDownloadPromptSuppressedPath, snoozeAndroidDownload } from "./downloadOffer";

const PROMPT_DELAY_MS = 1800;

/** Outside of React: a sign-in check takes every page away and draws it anew. */
const dismissed = createStore(false);

/** Offers the app to those who browse the site on an Android phone. */
export function AndroidDownloadPrompt() {
  const { pathname } = useLocation();
  const isDismissed = useSyncExternalStore(dismissed.subscribe, dismissed.get);
  const mayShow = !isDismissed && !isDownloadPromptSuppressedPath(pathname);
  const [isDue, setDue] = useState(false);
  if (isDue && !mayShow) setDue(false);

  useEffect(() => {
    if (!mayShow) return undefined;
    const timer = setTimeout(() => setDue(true), PROMPT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [pathname, mayShow]);

  return isDue && mayShow ? <PromptPanel /> : null;
}

function dismiss(): void {
  snoozeAndroidDownload();
  dismissed.set(true);
}

function PromptPanel() {
  const { t } = useI18n();
  // It comes by itself, perhaps under a finger that is on its way to the page's own buttons.
  const [hasArrived, setArrived] = useState(false);
  return (
    <aside
      data-app-download-prompt
      aria-label={t("androidDownload.promptTitle")}
      inert={!hasArrived}
      onAnimationEnd={() => setArrived(true)}
      className="fixed inset-x-0 bottom-[calc(var(--foot)-var(--app-offer))] z-40 h-(--app-offer) animate-sheet-in px-3 pb-3 md:left-auto md:w-96 md:pr-6"
    >
      <style>{":root { --app-offer: 7.75rem; }"}</style>
      <div className="flex h-full flex-col justify-between rounded-2xl border border-border bg-popover p-3 text-popover-foreground shadow-lg">
        <div className="flex gap-3">
          <img
            src="/android/quillmere-android-icon.png"
            alt="QuillMere"
            width={44}
            height={44}
            className="size-11 rounded-xl"
          />
          <div className="min-w-0 flex-1">
            <p className="truncate font-semibold">{t("androidDownload.promptTitle")}</p>
            <p className="truncate text-sm text-muted-foreground">
              {t("androidDownload.promptDescription")}
            </p>
          </div>
          <Button
            variant="ghost"
            size="icon"
            aria-label={t("common.close")}
            onClick={dismiss}
            className="-mt-1.5 -mr-1.5 text-muted-foreground"
          >
            <X aria-hidden />
          </Button>
        </div>
        <div className="flex gap-2">
          <Button variant="ghost" size="sm" onClick={dismiss} className="flex-1">
            {t("androidDownload.notNow")}
          </Button>
          <Button asChild size="sm" className="flex-1">
            <Link to="/download/android">{t("androidDownload.downloadNow")}</Link>
          </Button>
        </div>
      </div>
    </aside>
  );
}
