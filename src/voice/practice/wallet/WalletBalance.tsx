import { memo } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { formatExpiryDate } from "./formatExpiryDate";
import type { useVoiceWallet } from "./useVoiceWallet";

type WalletBalanceProps = Pick<ReturnType<typeof useVoiceWallet>, "balance" | "expiresAt">;

/**
 * Has its place also when there is nothing to show: a balance that comes later is then read out. Stands
 * above chats that change all the time, and to write a date takes longer than the rest.
 */
export const WalletBalance = memo(function WalletBalance({
  balance,
  expiresAt,
}: WalletBalanceProps) {
  const { t, locale } = useI18n();
  const date = formatExpiryDate(expiresAt, locale);
  return (
    <div aria-live="polite" className="text-right text-xs text-muted-foreground">
      {balance !== null && (
        <p className="whitespace-nowrap">
          <span className="text-sm font-semibold text-foreground tabular-nums">{balance}</span>{" "}
          {t("voice.wallet.label")}
        </p>
      )}
      {balance !== null && date && <p>{t("voice.wallet.expiresOn", { date })}</p>}
    </div>
  );
});
