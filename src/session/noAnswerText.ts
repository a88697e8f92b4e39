import { isUnanswered } from "@/api/serviceError";
import { getCurrentLocale, type Locale } from "@/i18n/locale";

const TEXTS: Record<Locale, string> = {
  en: "No answer has come. It may have been done all the same: have a look before you try again.",
  "zh-CN": "没有收到回复，但操作可能已经完成。请先确认，再决定是否重试。",
  "zh-TW": "沒有收到回覆，但操作可能已經完成。請先確認，再決定是否重試。",
};

/** For a write whose outcome nobody knows. The console is Chinese in every language. */
export const noAnswerText = () =>
  TEXTS[window.location.pathname.startsWith("/admin") ? "zh-CN" : getCurrentLocale()];

/** What a failed write is called: refused, unless no answer has come and it may have been done. */
export const refusedOrUnanswered = (error: Error, refusal: string) =>
  isUnanswered(error) ? noAnswerText() : refusal;
