import { asErrorLike, errorBody, errorStatus } from "@/api/serviceError";

const UPSELL_MESSAGE_CODES = [
  "membership_required",
  "daily_add_words_limit_reached",
  "create_custom_wordbook",
];

function getUpsellFallbackText(feature?: string, reason?: string): string {
  if (feature === "create_custom_wordbook") {
    return "注册用户可以使用默认的“我的单词本”；付费会员可以创建多个自定义单词本。";
  }
  if (feature === "daily_add_words_limit" || reason === "daily_add_words_limit_reached") {
    return "免费版单词本总容量不限，每天可以新增规定数量的单词；升级付费会员后每日新增不限。";
  }
  return "该功能为付费会员专属，升级即可解锁。";
}

/** True for a message that is a machine code or empty, and so not fit to show to a learner. */
export function isCodeLikeMessage(
  message: unknown,
  codes: { reason?: string | undefined; feature?: string | undefined; error?: string | undefined },
): boolean {
  if (typeof message !== "string") return true;
  const text = message.trim();
  return (
    !text ||
    UPSELL_MESSAGE_CODES.includes(text) ||
    [codes.reason, codes.feature, codes.error].includes(text) ||
    /^[a-z][a-z0-9_]*$/.test(text)
  );
}

/**
 * The text of the upsell dialog when an error means that a membership is required, else null.
 * `trustBareStatus`: a 403 without any marker can only mean a missing membership.
 */
export function getMembershipUpsellMessage(
  error: unknown,
  { trustBareStatus = false }: { trustBareStatus?: boolean } = {},
): string | null {
  const source = asErrorLike(error);
  const body = errorBody(error);
  const reason = body.reason ?? source.reason;
  const feature = body.feature ?? source.feature;
  const required =
    body.membership_required === true ||
    [body.error, source.reason, body.reason].includes("membership_required") ||
    (trustBareStatus && [errorStatus(error), body.status].includes(403));
  if (!required) return null;
  return isCodeLikeMessage(body.message, { reason, feature, error: body.error })
    ? getUpsellFallbackText(feature, reason)
    : String(body.message);
}
