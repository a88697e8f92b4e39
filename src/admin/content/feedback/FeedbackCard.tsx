/*
 * Draws one report as a card and lets an admin mark it resolved or ignored. A report with a
 * `target_type` is headed by its target and a type badge; one without is about a word and gets
 * links to that word's page instead. Both status buttons go through one action.
 */
import { Check, EyeOff, Pencil } from "lucide-react";
import { Link } from "react-router";
import { messageFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { moduleKeyFromZhLabel } from "@/words/api/feedback";
import { DATE_LOCALES, formatRelativeTime } from "@/words/discussion/formatRelativeTime";
import { feedbackStatusWrite, type FeedbackRecord } from "../api/feedback";

/**
 * The variants are colour names of `Badge`; `as const` keeps them as literals instead of widening
 * them to string.
 */
const FEEDBACK_STATUS_BADGES = {
  pending: { label: "待处理", variant: "warning" },
  resolved: { label: "已解决", variant: "success" },
  ignored: { label: "已忽略", variant: "muted" },
} as const;

/**
 * A type without an entry here is shown by its raw name, so a new one still gets a badge.
 */
const FEEDBACK_TARGET_TYPE_LABELS: Readonly<Record<string, string>> = {
  custom_passage: "自定义练习篇章",
};

function Subject({ report }: { report: FeedbackRecord }) {
  const { target_type, target_label, target_ref, word_text } = report;
  // No target type means the report is about a word. `FeedbackCard` tests the same field before it
  // shows `WordLinks`, so the two conditions must change together.
  if (!target_type) return <h2 className="text-lg font-semibold italic">{word_text}</h2>;
  // An own-property check, because a plain lookup of a name such as "constructor" would find an
  // inherited function and not a label.
  const label = Object.hasOwn(FEEDBACK_TARGET_TYPE_LABELS, target_type)
    ? FEEDBACK_TARGET_TYPE_LABELS[target_type]
    : target_type;
  return (
    <>
      <h2 className="text-lg font-semibold">{target_label || target_ref}</h2>
      <Badge>{label}</Badge>
    </>
  );
}

/**
 * Both links open the same page; only the first carries the editor to open, as router state, so
 * the address itself stays the same.
 */
function WordLinks({ wordId, module }: { wordId: string; module: string | null | undefined }) {
  const path = `/words/${encodeURIComponent(wordId)}`;
  // The report holds the block's Chinese label, while the word page is told a module key.
  const editModule = moduleKeyFromZhLabel(module);
  return (
    <>
      <Button asChild variant="outline" size="sm">
        {/* A block without an editor leads to the page alone. */}
        <Link to={path} state={editModule && { editModule }}>
          <Pencil aria-hidden />
          去编辑
        </Link>
      </Button>
      <Button asChild variant="ghost" size="sm">
        <Link to={path}>查看单词</Link>
      </Button>
    </>
  );
}

export function FeedbackCard({ report }: { report: FeedbackRecord }) {
  const { id, status, module, description, user_email, created_date } = report;
  // A status outside the table gives null and so no badge, rather than a failure on reading
  // `variant`.
  const badge = Object.hasOwn(FEEDBACK_STATUS_BADGES, status)
    ? FEEDBACK_STATUS_BADGES[status as keyof typeof FEEDBACK_STATUS_BADGES]
    : null;
  // Shared by both buttons, so while one status is being written `change.busy` also holds back the
  // other one.
  const change = useAction(feedbackStatusWrite, {
    done: "状态已更新",
    failed: messageFirst("更新失败"),
  });
  const filed = formatRelativeTime(created_date, DATE_LOCALES["zh-CN"]);

  return (
    <Card>
      <CardContent className="space-y-3">
        <header className="flex flex-wrap items-center gap-2 wrap-anywhere">
          <Subject report={report} />
          {module && <Badge variant="outline">{module}</Badge>}
          {badge && <Badge variant={badge.variant}>{badge.label}</Badge>}
        </header>
        <p className="break-words whitespace-pre-wrap">{description}</p>
        <p className="text-sm text-muted-foreground">
          {[user_email, filed].filter(Boolean).join(" · ")}
        </p>
        <footer className="flex flex-wrap items-center gap-2">
          {!report.target_type && <WordLinks wordId={report.word_id ?? ""} module={module} />}
          <span className="ml-auto flex gap-2">
            {status !== "resolved" && (
              <Button
                variant="outline"
                size="sm"
                once
                busy={change.busy}
                onClick={() => change.run({ id, status: "resolved" })}
              >
                <Check aria-hidden />
                标记已解决
              </Button>
            )}
            {status !== "ignored" && (
              <Button
                variant="ghost"
                size="sm"
                once
                disabled={change.busy}
                onClick={() => change.run({ id, status: "ignored" })}
              >
                <EyeOff aria-hidden />
                忽略
              </Button>
            )}
          </span>
        </footer>
      </CardContent>
    </Card>
  );
}
