/*
 * Shows whose turn it is while a talk runs, with a level meter and a button to finish speaking.
 * momentOf turns the state into an icon, a colour and a message key, and TalkPanel draws them. The
 * meter is active and the button enabled only in the listening phase.
 */
import { AudioLines, Mic } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Spinner } from "@/ui/Spinner";
import { LevelMeter } from "../shared/LevelMeter";
import type { TutorSession } from "./createTutorSession";
import type { TutorState } from "./tutorState";

interface Moment {
  icon: ReactNode;
  color: string;
  text: MessageKey;
}

/**
 * Without a text, because listening has four of them: two hints, judging and plain listening.
 * momentOf has to add one.
 */
const LISTENING: Omit<Moment, "text"> = {
  icon: <Mic aria-hidden className="size-8" />,
  color: "bg-success text-success-foreground",
};
const THINKING: Moment = {
  icon: <Spinner className="size-8" />,
  color: "bg-muted text-muted-foreground",
  text: "voice.tutor.thinking",
};
const SPEAKING: Moment = {
  icon: <AudioLines aria-hidden className="size-8" />,
  color: "bg-primary text-primary-foreground",
  text: "voice.tutor.replying",
};

/**
 * The order of the checks is the order of importance. A hint that is still set while the tutor
 * thinks or speaks stays hidden, and a hint hides isJudging: listening with "long" and isJudging
 * true gives the text for a long recording.
 */
function momentOf({ phase, hint, isJudging }: TutorState): Moment {
  if (phase === "processing_turn") return THINKING;
  if (phase === "playing_reply") return SPEAKING;
  if (hint === "tooQuiet") return { ...LISTENING, text: "voice.tutor.captureTooQuiet" };
  if (hint === "long") return { ...LISTENING, text: "voice.tutor.recordingLong" };
  return { ...LISTENING, text: isJudging ? "voice.tutor.judging" : "voice.tutor.listening" };
}

/** Whose turn it is, to be seen from an arm's length: by its colour, its picture and its word. */
export function TalkPanel({ state, session }: { state: TutorState; session: TutorSession }) {
  const { t } = useI18n();
  const { icon, color, text } = momentOf(state);
  const isListening = state.phase === "listening";
  // The phase is checked here as in momentOf; otherwise a leftover hint would put the text for
  // thinking or replying in the small warning style.
  const isHint = isListening && state.hint !== null;
  return (
    <div className="space-y-3 rounded-2xl border border-border bg-card p-4 shadow-sm">
      <div className="flex h-16 items-center gap-4">
        <span
          className={cn(
            "grid size-16 shrink-0 place-items-center rounded-full transition-colors duration-200",
            color,
          )}
        >
          {icon}
        </span>
        <div className="min-w-0 flex-1 space-y-1">
          <output
            className={cn(
              "block font-semibold",
              isHint ? "line-clamp-2 text-base/5 text-warning" : "truncate text-2xl/8",
            )}
          >
            {t(text)}
          </output>
          <LevelMeter
            level={session.level}
            active={isListening}
            tone={isListening ? "bg-success" : "bg-input"}
            className="h-6 max-w-none"
          />
        </div>
      </div>
      <Button
        variant="outline"
        disabled={!isListening}
        className="w-full"
        onClick={session.finishSpeaking}
      >
        {t("voice.tutor.finishSpeaking")}
      </Button>
    </div>
  );
}
