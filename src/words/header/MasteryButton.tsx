import { CircleCheck, CircleCheckBig } from "lucide-react";
import { useRef, useState, type MouseEvent } from "react";
import { toast } from "sonner";
import { useAuth } from "@/session/AuthProvider";
import { markWordMasteredFromCard, unmarkWordMastered } from "@/study/api/learnQueue";
import { cn } from "@/ui/cn";
import type { UserWordProgress } from "../api/records";
import { IconButton } from "../kit/IconButton";
import { MasteryRing } from "./MasteryRing";

export interface MasteryButtonProps {
  wordId: string;
  wordRef?: string | null | undefined;
  vocabularyId?: string | null | undefined;
  progress?: UserWordProgress | null | undefined;
  /** A promise keeps the button busy until the new progress is here. */
  onUpdate?: () => unknown;
}

const ACTIONS = {
  master: {
    send: markWordMasteredFromCard,
    name: "markWordMasteredFromCard",
    hint: "标记为已掌握",
    done: "已标记为掌握",
    failed: "标记掌握失败，请重试",
  },
  unmaster: {
    send: unmarkWordMastered,
    name: "unmarkWordMastered",
    hint: "点击取消掌握",
    done: "已取消掌握，恢复为新词",
    failed: "取消掌握失败，请重试",
  },
} as const;

/** Marks a new word as mastered or takes that back; for a word in study, shows how far it is. */
export function MasteryButton(props: MasteryButtonProps) {
  const { wordId, wordRef, vocabularyId, progress, onUpdate } = props;
  const { user } = useAuth();
  const [isBusy, setIsBusy] = useState(false);
  // A second press can come before the first one has rendered.
  const running = useRef(false);

  const status = progress?.status || "new";
  if (!isBusy && (status === "learning" || status === "reviewing")) {
    return <MasteryRing progress={progress} status={status} />;
  }
  const isMastered = status === "mastered";
  const kind = isMastered ? "unmaster" : "master";
  const action = ACTIONS[kind];

  const press = async (event: MouseEvent) => {
    event.stopPropagation();
    if (running.current) return;
    running.current = true;
    setIsBusy(true);
    try {
      const reply = await action.send({
        userEmail: user?.email ?? "",
        vocabularyId: vocabularyId ?? undefined,
        wordRef: wordRef ?? undefined,
        wordId,
        clientActionId: `${kind}_${wordId}_${Date.now()}`,
      });
      if (!reply.ok) throw new Error(reply.error || `${action.name} failed`);
      toast.success(action.done);
      await onUpdate?.();
    } catch (error) {
      console.error("[mastery-button] action failed", error);
      toast.error(action.failed);
    } finally {
      running.current = false;
      setIsBusy(false);
    }
  };

  return (
    <IconButton
      label={action.hint}
      busy={isBusy}
      onClick={(event) => void press(event)}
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
