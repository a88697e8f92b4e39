import { useQuery } from "@tanstack/react-query";
import { ArrowRight, CloudOff, Link2Off, SearchX } from "lucide-react";
import { useEffect, useRef } from "react";
import { Link, matchPath, useParams, useSearchParams } from "react-router";
import { askAhead } from "@/api/queryClient";
import { errorStatus } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import {
  challengeSetQuery,
  recordChallengeView,
  sharedChallengeQuery,
} from "@/study/api/challenges";
import { saveReferralAttribution } from "@/study/api/referralAttribution";
import { parseShortCodePath } from "@/study/api/shortCode";
import { Button } from "@/ui/Button";
import { PageSpinner } from "@/ui/Spinner";
import { ChallengeDare } from "./ChallengeDare";
import { ChallengeFrame } from "./ChallengeFrame";
import { challengePath, featuresPath, loginPath, playPath, registerPath } from "./challengePaths";
import { ChallengeStatusCard, LONG_LABEL } from "./ChallengeStatusCard";

const summaryQuery = (setToken: string, shareCode: string | null, inviteCode: string) =>
  shareCode ? sharedChallengeQuery(shareCode) : challengeSetQuery(setToken, inviteCode);

/** What a challenge link opens. */
export default function ChallengeLandingPage() {
  const { t } = useI18n();
  const { setToken: routeToken = "", shortCode } = useParams();
  const [searchParams] = useSearchParams();
  const shareCode = parseShortCodePath(shortCode);
  const routeRef = searchParams.get("ref") ?? "";
  const { data: summary, error } = useQuery(summaryQuery(routeToken, shareCode, routeRef));
  const setToken = routeToken || summary?.set?.set_token || "";
  const inviteCode = shareCode ? (summary?.ref ?? "") : routeRef;

  const isViewRecorded = useRef(false);
  useEffect(() => {
    if (!setToken || isViewRecorded.current) return;
    isViewRecorded.current = true;
    recordChallengeView(setToken, inviteCode).catch(() => undefined);
  }, [setToken, inviteCode]);

  useEffect(() => {
    if (setToken) saveReferralAttribution(inviteCode, setToken);
  }, [setToken, inviteCode]);

  const here = challengePath(setToken, inviteCode);

  let body = <PageSpinner />;
  if (summary?.revoked) {
    body = <ChallengeStatusCard icon={<Link2Off />} text={t("challengeLanding.revoked")} />;
  } else if (summary) {
    body = (
      <ChallengeDare summary={summary}>
        <Button asChild size="lg" className="text-lg">
          <Link to={playPath(setToken, inviteCode)}>
            {t("challengeLanding.challengeButton")}
            <ArrowRight aria-hidden />
          </Link>
        </Button>
        <Button asChild variant="outline" className={LONG_LABEL}>
          <Link to={registerPath(here, inviteCode)}>{t("challengeLanding.registerButton")}</Link>
        </Button>
        <div className="mt-1 flex flex-wrap justify-center gap-x-6 gap-y-3">
          <Button asChild variant="link" size="sm" className="underline">
            <Link to={loginPath(here)}>{t("challengeLanding.haveAccount")}</Link>
          </Button>
          <Button asChild variant="link" size="sm">
            <Link to={featuresPath(inviteCode)}>
              {t("challengeLanding.learnMore")}
              <ArrowRight aria-hidden />
            </Link>
          </Button>
        </div>
      </ChallengeDare>
    );
  } else if (errorStatus(error) === 404) {
    body = <ChallengeStatusCard icon={<SearchX />} text={t("challengeLanding.notFound")} />;
  } else if (error) {
    body = <ChallengeStatusCard icon={<CloudOff />} text={t("challengeLanding.errorGeneric")} />;
  }

  return <ChallengeFrame title={t("challengeLanding.title")}>{body}</ChallengeFrame>;
}

/** The session may still be being checked; a first visitor need not wait for it. */
ChallengeLandingPage.askFirst = () => {
  const { pathname, search } = window.location;
  const { setToken = "" } = matchPath("/c/:setToken", pathname)?.params ?? {};
  const inviteCode = new URLSearchParams(search).get("ref") ?? "";
  return askAhead(
    summaryQuery(decodeURIComponent(setToken), parseShortCodePath(pathname.slice(1)), inviteCode),
  );
};
