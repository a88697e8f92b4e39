import { ArchiveRestore, Trash2 } from "lucide-react";
import { messageFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { ConfirmedButton } from "@/ui/ConfirmedButton";
import type { AdminDiscussionRecord } from "@/words/api/discussions";
import { discussionDeletionWrite, discussionRestorationWrite } from "../api/adminDiscussions";

export function DiscussionAction({ entry }: { entry: AdminDiscussionRecord }) {
  const deletion = useAction(discussionDeletionWrite, {
    done: "已删除",
    failed: messageFirst("删除失败，请重试。"),
  });
  const restoration = useAction(discussionRestorationWrite, {
    done: "已恢复",
    failed: messageFirst("恢复失败，请重试。"),
  });
  // Deleted with its topic while it is being asked about, an entry must not turn the question round.
  if (entry.status === "active") {
    return (
      <ConfirmedButton
        key="delete"
        label="删除"
        icon={<Trash2 aria-hidden />}
        title="删除这条内容？"
        description="删除后该内容将从讨论区隐藏，并可在此页面恢复。"
        destructive
        busy={deletion.busy}
        onConfirm={() => deletion.run(entry.id)}
      />
    );
  }
  return (
    <ConfirmedButton
      key="restore"
      label="恢复"
      icon={<ArchiveRestore aria-hidden />}
      title="恢复这条内容？"
      description={
        entry.type === "root"
          ? "恢复后该主题重新可见；仅随主题一并删除的回复会一起恢复，单独删除的回复需要另行恢复。"
          : "恢复后该回复重新可见（所属主题必须已经是正常状态）。"
      }
      busy={restoration.busy}
      onConfirm={() => restoration.run(entry.id)}
    />
  );
}
