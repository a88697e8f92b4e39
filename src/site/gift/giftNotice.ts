import { errorBody } from "@/api/serviceError";
import type { Translate } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import type { GiftView } from "../api/storeService";

interface GiftLoad {
  token: string;
  data: GiftView | undefined;
  error: Error | null;
}

/** Why a gift cannot be claimed by anybody; null when it can, or is still on its way. */
export function giftNotice({ token, data, error }: GiftLoad, t: Translate): string | null {
  if (!token) return t("claimGift.missingToken");
  if (!data) {
    if (!error) return null;
    return errorBody(error).error === "gift_not_found"
      ? t("claimGift.errorInvalid")
      : readableMessage(error, t("claimGift.errorGeneric"));
  }
  const { gift, asset } = data;
  if (!gift) return t("claimGift.errorInvalid");
  if (gift.status !== "pending") return t("claimGift.errorClosed");
  if (gift.token_expired) return t("claimGift.errorExpired");
  if (asset && asset.status !== "gift_pending") return t("claimGift.errorClosed");
  return null;
}
