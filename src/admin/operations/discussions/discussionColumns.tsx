import { Link } from "react-router";
import type { Column } from "@/admin/kit/DataTable";
import { formatMinute } from "@/i18n/dates";
import { Badge } from "@/ui/Badge";
import type { AdminDiscussionRecord } from "@/words/api/discussions";
import { DiscussionAction } from "./DiscussionAction";

const DISCUSSION_DELETION_TYPES = new Map([
  ["self", "作者删除"],
  ["admin", "管理员删除"],
  ["parent", "随主题删除"],
]);

function CutText({ text, limit = 60 }: { text: string; limit?: number }) {
  return <span title={text}>{text.length > limit ? `${text.slice(0, limit)}…` : text}</span>;
}

export const DISCUSSION_COLUMNS: readonly Column<AdminDiscussionRecord>[] = [
  {
    title: "时间",
    cell: ({ created_at }) => formatMinute(created_at),
    className: "whitespace-nowrap",
  },
  {
    title: "类型",
    cell: ({ type }) => <Badge variant="muted">{type === "root" ? "主题" : "回复"}</Badge>,
  },
  {
    title: "单词",
    cell: ({ word, word_id }) => (
      <Link to={`/words/${encodeURIComponent(word_id)}`} className="text-primary hover:underline">
        {word || word_id}
      </Link>
    ),
  },
  {
    title: "内容",
    cell: ({ type, content, parent_content }) => (
      <>
        <CutText text={content ?? ""} />
        {type === "reply" && parent_content && (
          <p className="text-xs text-muted-foreground">
            回复自：
            <CutText text={parent_content} limit={30} />
          </p>
        )}
      </>
    ),
    className: "min-w-56",
  },
  { title: "作者姓名", cell: ({ author_name }) => author_name },
  {
    title: "作者邮箱",
    cell: ({ author_email }) => <p className="max-w-50 wrap-break-word">{author_email}</p>,
  },
  {
    title: "状态",
    cell: ({ status }) =>
      status === "active" ? <Badge variant="outline">正常</Badge> : <Badge>已删除</Badge>,
  },
  {
    title: "删除信息",
    cell: ({ status, deletion_type, deleted_by, deleted_at }) =>
      status === "deleted" ? (
        <div className="text-xs whitespace-nowrap">
          <p>{DISCUSSION_DELETION_TYPES.get(deletion_type ?? "") ?? "—"}</p>
          <p className="max-w-32 whitespace-normal wrap-break-word">{deleted_by || "—"}</p>
          <p>{formatMinute(deleted_at)}</p>
        </div>
      ) : (
        "—"
      ),
  },
  { title: "操作", stays: "right-0", cell: (entry) => <DiscussionAction entry={entry} /> },
];
