import { CircleCheck, CircleCheckBig } from "lucide-react";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import { cn } from "@/ui/cn";
import { masteryWrite } from "../api/mastery";
import type { UserWordProgress } from "../api/records";
import { IconButton } from "../kit/IconButton";
import { MasteryRing } from "./MasteryRing";

export interface MasteryButtonProps {
  wordId: string;
  wordRef?: string | null | undefined;
  vocabularyId?: string | null | undefined;
  progress?: UserWordProgress | null | undefined;
}

const TEXTS = {
  master: { hint: "标记为已掌握", done: "已标记为掌握", failed: "标记掌握失败，请重试" },
  unmaster: {
    hint: "点击取消掌握",
    done: "已取消掌握，恢复为新词",
    failed: "取消掌握失败，请重试",
  },
};

/** Marks a new word as mastered or takes that back; for a word in study, shows how far it is. */
export function MasteryButton({ progress, ...word }: MasteryButtonProps) {
  const email = useAuth().user?.email ?? "";
  const change = useAction(masteryWrite(email, word), {
    done: (_reply, kind) => TEXTS[kind].done,
    failed: (_error, kind) => TEXTS[kind].failed,
    log: "[mastery-button] action failed",
  });
  const status = progress?.status || "new";
  if (!change.busy && (status === "learning" || status === "reviewing")) {
    return <MasteryRing progress={progress} status={status} />;
  }
  const isMastered = status === "mastered";
  const kind = isMastered ? "unmaster" : "master";

  return (
    <IconButton
      label={TEXTS[kind].hint}
      once
      busy={change.busy}
      onClick={(event) => {
        event.stopPropagation();
        change.run(kind);
      }}
      className={cn(
        "disabled:pointer-events-auto",
        isMastered
          ? "bg-success/12 text-success hover:bg-destructive/10 hover:text-destructive"
          : "text-muted-foreground",
      )}
    >
      {isMastered ? <CircleCheckBig aria-hidden /> : <CircleCheck aria-hidden />}
    </IconButton>
  );
}
