import { Breakable } from "@/admin/kit/Breakable";
import type { Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { PillButton } from "@/admin/kit/TogglePill";
import { asText } from "@/api/readLike";
import { formatDay } from "@/i18n/dates";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import type { ReinforcementQuestion } from "../api/bankQuestions";
import { questionStatusWrite } from "../model/bankQuestionWrites";

/**
 * Sent as they stand as the new status, and shown as the button labels too.
 */
const SET_STATUSES = ["active", "needs_review", "rejected"];

/**
 * A component of its own because useAction is a hook: each row gets its own action, which a plain
 * cell function could not hold.
 */
function StatusButtons({ id, quality_status }: ReinforcementQuestion) {
  const change = useAction(questionStatusWrite, {
    done: "状态已更新",
    failed: messageFirst("状态更新失败"),
    overlapping: true,
  });
  // The button that is on follows the row, not the click, so it moves only when the row comes back
  // with its new status. A status outside the three leaves all of them off.
  return SET_STATUSES.map((status) => (
    <PillButton
      key={status}
      className="px-2"
      on={status === quality_status}
      onClick={() => change.run({ id, status })}
    >
      {status}
    </PillButton>
  ));
}

interface RowActions {
  onView: (question: ReinforcementQuestion) => void;
  onEdit: (question: ReinforcementQuestion) => void;
}

export const questionColumns = ({
  onView,
  onEdit,
}: RowActions): readonly Column<ReinforcementQuestion>[] => [
  {
    title: "word_text",
    // The prompt shows as a tooltip; a null one becomes undefined, which leaves the attribute out.
    cell: (row) => <span title={row.prompt ?? undefined}>{row.word_text || "-"}</span>,
    className: "font-medium",
  },
  { title: "question_type", cell: (row) => <Breakable text={row.question_type} /> },
  { title: "exam_profile", cell: (row) => row.exam_profile },
  { title: "learner_level", cell: (row) => row.learner_level },
  { title: "difficulty", cell: (row) => asText(row.difficulty_level), align: "right" },
  { title: "source", cell: (row) => <Breakable text={row.source_type} /> },
  { title: "status", cell: (row) => <Breakable text={row.quality_status} /> },
  { title: "usage", cell: (row) => row.usage_count ?? 0, align: "right" },
  { title: "correct_rate", cell: (row) => `${row.correct_rate ?? 0}%`, align: "right" },
  {
    title: "updated",
    cell: (row) => (row.updated_date ? formatDay(row.updated_date, "zh-CN") : "-"),
    className: "whitespace-nowrap",
  },
  {
    title: "操作",
    stays: "right-0",
    // In one line where there is room, in two on a small laptop.
    cell: (row) => (
      <div className="flex min-w-40 flex-wrap items-center gap-x-1.5 gap-y-1">
        <Button variant="link" size="sm" onClick={() => onView(row)}>
          查看
        </Button>
        <Button variant="link" size="sm" onClick={() => onEdit(row)}>
          编辑
        </Button>
        <StatusButtons {...row} />
      </div>
    ),
    className: "py-1.5",
  },
];
