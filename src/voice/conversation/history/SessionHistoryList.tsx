import { useQuery } from "@tanstack/react-query";
import { MessagesSquare } from "lucide-react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Pager } from "@/ui/Pager";
import { Skeleton } from "@/ui/Skeleton";
import { useListAddress } from "@/ui/useListAddress";
import { VOICE_HISTORY_PAGE_SIZE, voiceSessionsQuery } from "../api/sessionHistory";
import { SessionHistoryItem } from "./SessionHistoryItem";

const WaitingSessions = ({ label }: { label: string }) => (
  <div className="animate-late-in space-y-2">
    <output className="sr-only">{label}</output>
    {[1, 2, 3, 4, 5].map((place) => (
      <Skeleton key={place} className="h-20 rounded-2xl" />
    ))}
  </div>
);

function NoSessions() {
  const { t } = useI18n();
  return (
    <EmptyState
      icon={<MessagesSquare aria-hidden />}
      title={t("voice.history.empty.title")}
      description={t("voice.history.empty.body")}
      action={
        <Button asChild>
          <Link to="/voice">{t("voice.history.empty.cta")}</Link>
        </Button>
      }
    />
  );
}

/** All talks with AI roles, the newest first. */
export function SessionHistoryList() {
  const { t } = useI18n();
  const { page, setPage } = useListAddress({});
  const query = useQuery(voiceSessionsQuery(page * VOICE_HISTORY_PAGE_SIZE));
  const hasMore = query.data?.hasMore === true;
  return (
    <Page
      title={t("voice.history.title")}
      description={t("voice.history.subtitle")}
      backTo="/voice"
    >
      <div className="space-y-6">
        <Loaded
          query={query}
          waiting={<WaitingSessions label={t("voice.history.loading")} />}
          failed={t("voice.history.loadFailed")}
        >
          {({ sessions }) =>
            page === 0 && sessions.length === 0 ? (
              <NoSessions />
            ) : (
              <ul className="space-y-2">
                {sessions.map((session) => (
                  <SessionHistoryItem key={session.run_token} session={session} />
                ))}
              </ul>
            )
          }
        </Loaded>
        {/* Also below a failure: there is a way back from a page that does not load. */}
        {(page > 0 || hasMore) && (
          <Pager
            previousLabel={t("voice.history.prevPage")}
            nextLabel={t("voice.history.nextPage")}
            canPrevious={page > 0 && !query.isFetching}
            canNext={hasMore && !query.isFetching}
            onPrevious={() => setPage(page - 1)}
            onNext={() => setPage(page + 1)}
          />
        )}
      </div>
    </Page>
  );
}
