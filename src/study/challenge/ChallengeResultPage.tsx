import { SearchX } from "lucide-react";
import { useSearchParams } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { ChallengeFrame } from "./ChallengeFrame";
import { ChallengeStatusCard } from "./ChallengeStatusCard";
import { ChallengeClaimGate } from "./claim/ChallengeClaimGate";
import { ChallengeResultView } from "./result/ChallengeResultView";

/** Where the link of a result e-mail leads. */
export default function ChallengeResultPage() {
  const { t } = useI18n();
  const { isAuthenticated } = useAuth();
  const [searchParams] = useSearchParams();
  const token = searchParams.get("token") ?? "";

  let body = <ChallengeStatusCard icon={<SearchX />} text={t("challengeResult.missingToken")} />;
  if (token) {
    body = isAuthenticated ? (
      <ChallengeResultView key={token} token={token} />
    ) : (
      <ChallengeClaimGate key={token} token={token} />
    );
  }
  return <ChallengeFrame title={t("challengeResult.title")}>{body}</ChallengeFrame>;
}
