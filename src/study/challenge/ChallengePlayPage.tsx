import { useEffect } from "react";
import { useParams, useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { saveReferralAttribution } from "@/study/api/referralAttribution";
import { ChallengeFrame } from "./ChallengeFrame";
import { AnonymousChallengePlay } from "./play/AnonymousChallengePlay";
import { SignedInChallengePlay } from "./play/SignedInChallengePlay";

export default function ChallengePlayPage() {
  const { t } = useI18n();
  const { isAuthenticated } = useAuth();
  const { setToken = "" } = useParams();
  const [searchParams] = useSearchParams();
  const inviteCode = searchParams.get("ref") ?? "";

  useEffect(() => saveReferralAttribution(inviteCode, setToken), [inviteCode, setToken]);

  const Play = isAuthenticated ? SignedInChallengePlay : AnonymousChallengePlay;
  return (
    <ChallengeFrame title={t("challengeLanding.title")}>
      <Play key={setToken} setToken={setToken} inviteCode={inviteCode} />
    </ChallengeFrame>
  );
}
