import { useEffect, useSyncExternalStore } from "react";
import { sessionRefusals } from "@/api/sessionOwner";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "./AuthProvider";
import { hasPaid, PAID_TEXTS } from "./paidNotice";

const ID = "session-end";

/** Says it for every page: what they show and what was typed stay until the person goes. */
export function SessionEndNotice() {
  const { t, locale } = useI18n();
  const { isAuthenticated, navigateToLogin } = useAuth();
  const refusals = useSyncExternalStore(sessionRefusals.subscribe, sessionRefusals.get);
  const isPaid = useSyncExternalStore(hasPaid.subscribe, hasPaid.get);
  const endText = isPaid ? PAID_TEXTS[locale] : t("library.addToWordbook.sessionExpired");
  const text = isAuthenticated && refusals > 0 && endText;
  const label = t("auth.login.submit");

  useEffect(() => {
    if (!text) return undefined;
    const toasts = import("sonner");
    // Put away, it comes back with the next refusal.
    void toasts.then(({ toast }) =>
      toast.error(text, {
        id: ID,
        duration: Infinity,
        // With its button it needs more room on a phone than others.
        style: { width: "18rem" },
        action: { label, onClick: navigateToLogin },
      }),
    );
    return undefined;
  }, [text, label, refusals, navigateToLogin]);

  const isOver = !text;
  useEffect(() => {
    if (isOver) return hasPaid.set(false);
    return () => void import("sonner").then(({ toast }) => toast.dismiss(ID));
  }, [isOver]);

  return null;
}
