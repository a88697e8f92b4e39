/*
 * Fetches the report of one conversation and shows it as a stack of cards. SessionReportCard does
 * the waiting: it holds the query back while the conversation closes or a rating is saved, then
 * settles on nothing, an error notice, a spinner or the report. Report gets data that is settled
 * and only lays it out, leaving out the audio impression when there is none to show. The fetch and
 * submit functions are props with tutor defaults, so another kind of conversation can bring its
 * own.
 */
import { useIsMutating, useQuery, useQueryClient } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Card, CardContent } from "@/ui/Card";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { SectionHead } from "@/ui/SectionHead";
import { Spinner } from "@/ui/Spinner";
import type {
  FetchSessionReport,
  ReportVariant,
  SessionReport,
  SubmitSessionFeedback,
} from "../api/sessionReport";
import { fetchTutorSessionReport, submitTutorSessionFeedback } from "../api/tutor";
import { EvaluationSection } from "./EvaluationSection";
import { FrequencyBar } from "./FrequencyBar";
import { PersonaRating } from "./PersonaRating";
import { ReportStatTile, ReportTiles } from "./ReportStatTile";
import { buildReportTiles } from "./reportTiles";
import { feedbackKey, sessionReportQuery } from "./sessionReportQuery";

interface SessionReportCardProps {
  runToken: string;
  variant?: ReportVariant;
  fetchReport?: FetchSessionReport;
  submitFeedback?: SubmitSessionFeedback;
  /** The conversation is still being closed. A report that is in sight stays there. */
  isClosing?: boolean;
}

/** How a conversation went, and what the learner thinks of whom he talked to. */
export function SessionReportCard({
  runToken,
  variant = "vtt",
  fetchReport = fetchTutorSessionReport,
  submitFeedback = submitTutorSessionFeedback,
  isClosing = false,
}: SessionReportCardProps) {
  const { t } = useI18n();
  const client = useQueryClient();
  // Kept as one object because the retry below must reset exactly the key that is queried here.
  const query = sessionReportQuery(runToken, variant, fetchReport);
  // Ratings that are read during their save would be put back by the next one.
  const isStored = useIsMutating({ mutationKey: feedbackKey(runToken) }) === 0;
  // Turning this off stops fetching but leaves cached data in place. Turning it on again asks for
  // nothing new by itself, as the query's data never goes stale with time.
  const enabled = runToken !== "" && !isClosing && isStored;
  const { data, error } = useQuery({ ...query, enabled });

  // A null report means the service has none for a live talk, so the card disappears. Undefined
  // data means it has not come yet and falls through to the spinner.
  if (!runToken || data?.report === null) return null;
  // Checked before the data, since a failed refetch keeps the provisional report of the fetch
  // before. The count of fetches lives in the cached data, so a reset also takes the delays back
  // to the first, 1000 ms.
  if (error) {
    // The wait for a final report begins anew.
    const retry = () => void client.resetQueries({ queryKey: query.queryKey, exact: true });
    return <LoadErrorNotice onRetry={retry}>{t("voice.tutor.report.loadFailed")}</LoadErrorNotice>;
  }
  // A set nextInMs marks counts that are still provisional, and they stay behind the spinner.
  // After the fifth fetch no delay is left, so even a provisional report is shown.
  if (!data || data.nextInMs !== undefined) {
    return (
      <output className="flex min-h-24 items-center justify-center gap-2.5 text-muted-foreground">
        <Spinner className="size-5 text-primary" />
        {t("voice.tutor.report.loading")}
      </output>
    );
  }
  // The key remounts everything below for another conversation, so that no state, such as a
  // half-made rating, is carried over.
  return (
    <Report
      key={runToken}
      report={data.report}
      variant={variant}
      runToken={runToken}
      submitFeedback={submitFeedback}
    />
  );
}

/**
 * Required, because the defaults are already filled in by the card; the two props left out matter
 * only to the loading.
 */
type ReportProps = Required<Omit<SessionReportCardProps, "fetchReport" | "isClosing">> & {
  report: SessionReport;
};

function Report({ report, variant, runToken, submitFeedback }: ReportProps) {
  const { t } = useI18n();
  const { stats } = report;
  const { status, text } = stats?.audio_impression ?? {};
  // Two statuses show the text, "partial" with a badge and "harvested" without. Any other status,
  // or an empty text, leaves the whole section out.
  const isPartial = status === "partial";

  return (
    <div data-current className="space-y-3">
      <Section>
        <SectionHead title={t("voice.tutor.report.title")} />
        <ReportTiles>
          {buildReportTiles(variant, t, stats).map(({ key, ...tile }) => (
            <ReportStatTile key={key} {...tile} />
          ))}
        </ReportTiles>
        <FrequencyBar buckets={stats?.learner?.frequency_buckets} />
      </Section>
      <Section>
        <EvaluationSection report={report} />
      </Section>
      {(isPartial || status === "harvested") && text && (
        <Section>
          <SectionHead
            title={t("voice.tutor.report.audioImpressionTitle")}
            actions={isPartial && <Badge>{t("voice.tutor.report.audioImpressionPartial")}</Badge>}
          />
          <blockquote className="border-l-2 border-input pl-3 wrap-anywhere whitespace-pre-line">
            {text}
          </blockquote>
        </Section>
      )}
      <Section>
        <PersonaRating runToken={runToken} report={report} submitFeedback={submitFeedback} />
      </Section>
    </div>
  );
}

/**
 * A constant may stand below its use here: Report reads it when it renders, which is after the
 * module has been evaluated.
 */
const Section = ({ children }: { children: React.ReactNode }) => (
  <Card>
    <CardContent className="space-y-4">{children}</CardContent>
  </Card>
);
