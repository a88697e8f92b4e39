import { useQuery } from "@tanstack/react-query";
import { ArrowLeft } from "lucide-react";
import { Link, useLocation } from "react-router";
import { isWithheld } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "@/ui/doublePress";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { voiceSessionQuery, type VoiceSessionSummary } from "../api/sessionHistory";
import { SessionReportCard } from "../report/SessionReportCard";
import { formatSessionDateTime } from "./formatSessionDateTime";
import { VariantBadge } from "./SessionHistoryItem";
import { sessionVariantOf } from "./sessionVariants";

function PastSession({ session }: { session: VoiceSessionSummary }) {
  const { t, locale } = useI18n();
  const known = sessionVariantOf(session);
  if (!known) return <EmptyState title={t("voice.history.notFound")} />;
  const { titleKey: _, ...source } = known;
  return (
    <>
      <header className="space-y-1">
        <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
          <h1 className="font-title text-2xl font-semibold wrap-anywhere">
            {session.persona_display_name || t("voice.history.personaUnknown")}
          </h1>
          <VariantBadge session={session} />
        </div>
        <p className="text-sm text-muted-foreground tabular-nums">
          {formatSessionDateTime(session.created_at, locale)}
        </p>
      </header>
      <SessionReportCard runToken={session.run_token} {...source} />
    </>
  );
}

export function SessionHistoryDetail({ runToken }: { runToken: string }) {
  const { t } = useI18n();
  /** Where in the list the talk was found. */
  const listPage: unknown = useLocation().state;
  const query = useQuery(voiceSessionQuery(runToken));
  const notFound = <EmptyState title={t("voice.history.notFound")} />;
  return (
    <Page>
      <Button asChild variant="link" className="self-start">
        <Link
          to={{ pathname: "/voice/history", search: typeof listPage === "string" ? listPage : "" }}
          // The list's own way back comes to the same place.
          onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
        >
          <ArrowLeft aria-hidden />
          {t("voice.history.back")}
        </Link>
      </Button>
      <Loaded
        query={query}
        waiting={<PageSpinner label={t("voice.history.loading")} />}
        failed={(error) => (isWithheld(error) ? notFound : t("voice.history.loadFailed"))}
        empty={notFound}
      >
        {(session) => <PastSession session={session} />}
      </Loaded>
    </Page>
  );
}
