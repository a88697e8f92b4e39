import { ChevronRight, Star } from "lucide-react";
import { Link, useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import type { VoiceSessionSummary } from "../api/sessionHistory";
import { formatSessionDuration } from "../report/formatSessionDuration";
import { formatSessionDateTime } from "./formatSessionDateTime";
import { sessionVariantOf } from "./sessionVariants";

export function VariantBadge({ session }: { session: VoiceSessionSummary }) {
  const { t } = useI18n();
  const known = sessionVariantOf(session);
  const title = known ? t(known.titleKey) : session.kind;
  return title ? <Badge variant="muted">{title}</Badge> : null;
}

export function SessionHistoryItem({ session }: { session: VoiceSessionSummary }) {
  const { t, locale } = useI18n();
  const { search } = useLocation();
  const { provisional, duration_seconds, turn_count } = session;
  const length = provisional
    ? t("voice.history.provisional")
    : `${t("voice.history.durationLabel")} ${formatSessionDuration(duration_seconds)}`;
  return (
    <li>
      <Link
        to={`/voice/history/${encodeURIComponent(session.run_token)}`}
        state={search}
        className="flex items-center gap-3 rounded-2xl border border-border bg-card px-4 py-3 shadow-sm transition-colors hover:bg-accent"
      >
        <span className="min-w-0 flex-1 space-y-1">
          <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
            <span className="truncate font-semibold">
              {session.persona_display_name || t("voice.history.personaUnknown")}
            </span>
            <VariantBadge session={session} />
            {session.rated && (
              <span className="flex items-center gap-1 text-xs text-muted-foreground">
                <Star aria-hidden className="size-3.5 fill-warning text-warning" />
                {t("voice.history.rated")}
              </span>
            )}
          </span>
          <span className="flex flex-wrap justify-between gap-x-3 text-sm text-muted-foreground tabular-nums">
            <span>{formatSessionDateTime(session.created_at, locale)}</span>
            <span>
              {session.report_generated === true
                ? `${length} · ${t("voice.history.turns", { count: turn_count ?? 0 })}`
                : t("voice.history.notGenerated")}
            </span>
          </span>
        </span>
        <ChevronRight aria-hidden className="size-4.5 shrink-0 text-muted-foreground" />
      </Link>
    </li>
  );
}
