import { useQuery } from "@tanstack/react-query";
import { Gift } from "lucide-react";
import { useState, type ComponentProps } from "react";
import { Link, useNavigate, useSearchParams } from "react-router";
import { errorBody, isWithheld } from "@/api/serviceError";
import { write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { composedKey, type MessageKey } from "@/i18n/translate";
import { useAuth } from "@/session/AuthProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Spinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
import { giftClaimWrite, giftQuery, type GiftView } from "../api/storeService";
import { giftNotice } from "./giftNotice";

const CLAIM_PROBLEM_KEYS = new Map<string | undefined, MessageKey>([
  ["email_not_verified", "claimGift.errorUnverified"],
  ["wrong_account", "claimGift.errorWrongAccount"],
  ["token_expired", "claimGift.errorExpired"],
  ["gift_closed", "claimGift.errorClosed"],
  ["gift_no_longer_available", "claimGift.errorClosed"],
]);

/** Signs out and comes back to the same gift after signing in. */
function OtherAccountButton({ token, variant }: { token: string; variant?: "outline" }) {
  const { t } = useI18n();
  const { logout } = useAuth();
  const navigate = useNavigate();
  const leave = useAction(
    write(async () => {
      await logout(false);
      const target = `/claim-gift?token=${encodeURIComponent(token)}`;
      await navigate(`/login?redirect=${encodeURIComponent(target)}`, { replace: true });
    }),
  );
  return (
    <Button variant={variant} busy={leave.busy} onClick={() => leave.run()}>
      {t("claimGift.goLogin")}
    </Button>
  );
}

function GiftCard({
  token,
  view,
  onClaimed,
}: {
  token: string;
  view: GiftView;
  onClaimed: () => void;
}) {
  const { t } = useI18n();
  const { gift, asset } = view;
  const isTarget = gift?.is_target === true;
  const claim = useAction(giftClaimWrite, {
    failed: (error) => {
      const key = CLAIM_PROBLEM_KEYS.get(errorBody(error).error);
      return key ? t(key) : readableMessage(error, t("claimGift.errorGeneric"));
    },
    onDone: onClaimed,
  });
  const benefit = asset?.benefit_type || "membership_month";
  return (
    <ClaimCard
      actions={
        <>
          <Button busy={claim.busy} disabled={!isTarget} onClick={() => claim.run(token)}>
            {t("claimGift.claimButton")}
          </Button>
          {!isTarget && <OtherAccountButton token={token} variant="outline" />}
          <p className="text-sm text-muted-foreground">{t("claimGift.verifyNote")}</p>
        </>
      }
    >
      <div className="mt-4 rounded-xl bg-secondary px-4 py-4 text-secondary-foreground">
        <p className="font-medium">
          {t("claimGift.giftLine", {
            name: gift?.gifter_display_name ?? "",
            benefit: t(composedKey("entitlement.benefitType.", benefit)),
          })}
        </p>
        {gift?.message && (
          <blockquote className="mt-2 whitespace-pre-line">{gift.message}</blockquote>
        )}
      </div>
      {gift?.target_email_masked && (
        <p className="mt-3 text-sm">{t("claimGift.sentTo", { email: gift.target_email_masked })}</p>
      )}
      {!isTarget && (
        <Alert variant="destructive" className="mt-4 text-left text-foreground">
          {t("claimGift.errorWrongAccount")}
        </Alert>
      )}
    </ClaimCard>
  );
}

function ClaimCard(
  props: Pick<ComponentProps<typeof StatusCard>, "tone" | "actions" | "onRetry" | "children">,
) {
  const { t } = useI18n();
  return <StatusCard alone icon={<Gift />} title={t("claimGift.title")} {...props} />;
}

export default function ClaimGiftPage() {
  const { t } = useI18n();
  const { user, isDemoSession } = useAuth();
  const [address] = useSearchParams();
  const token = address.get("token") ?? "";
  const [isClaimed, setClaimed] = useState(false);
  const { data, error, isFetching, refetch } = useQuery({
    ...giftQuery(token),
    enabled: token !== "" && Boolean(user?.email) && !isDemoSession,
  });

  if (isDemoSession) {
    return (
      <ClaimCard actions={<OtherAccountButton token={token} />}>
        {t("claimGift.demoBlocked")}
      </ClaimCard>
    );
  }
  // Before any notice: read again, a gift that was just claimed is one that nobody can claim.
  if (isClaimed) {
    return (
      <StatusCard
        alone
        tone="success"
        title={t("claimGift.title")}
        actions={
          <Button asChild>
            <Link to="/my-cards">{t("claimGift.goMyCards")}</Link>
          </Button>
        }
      >
        <output>{t("claimGift.success")}</output>
      </StatusCard>
    );
  }
  if (!data && isFetching) {
    return (
      <ClaimCard>
        <Spinner className="mx-auto size-6" />
      </ClaimCard>
    );
  }
  const notice = giftNotice({ token, data, error }, t);
  if (notice) {
    return (
      <ClaimCard
        tone="destructive"
        onRetry={error && !isWithheld(error) ? () => void refetch() : undefined}
        actions={
          <Button asChild variant="outline">
            <Link to="/">{t("claimGift.backHome")}</Link>
          </Button>
        }
      >
        <p role="alert">{notice}</p>
      </ClaimCard>
    );
  }
  return data ? (
    <GiftCard token={token} view={data} onClaimed={() => setClaimed(true)} />
  ) : (
    <ClaimCard />
  );
}
