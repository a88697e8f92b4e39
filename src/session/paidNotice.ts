import { useEffect, useSyncExternalStore } from "react";
import { sessionRefusals } from "@/api/sessionOwner";
import type { Locale } from "@/i18n/locale";
import { createStore } from "@/platform/store";

/** Whether something was paid when the session had run out. */
export const hasPaid = createStore(false);

/** In place of the usual text, which asks people to try again: they would pay twice. */
export const PAID_TEXTS: Record<Locale, string> = {
  en: "Your session has expired, but your payment counts. Sign in to see it.",
  "zh-CN": "登录已过期，但付款已经提交。请登录查看。",
  "zh-TW": "登入已過期，但付款已經送出。請登入查看。",
};

/** For what shows a payment. The notice keeps its text until the next sign-in. */
export function usePaidNotice(isPaid: boolean): void {
  const refusals = useSyncExternalStore(sessionRefusals.subscribe, sessionRefusals.get);
  const isLost = isPaid && refusals > 0;
  useEffect(() => {
    if (isLost) hasPaid.set(true);
  }, [isLost]);
}
