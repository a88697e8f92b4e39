/*
 * Draws the two screens on which a role play stands still: one after a pause, one when points are
 * missing. Both use the same frame with the progress note, and Halt for the centred message. They
 * differ in their way on: a pause ends with a press, while a block ends through a new check of the
 * balance.
 */
import { CirclePause, Coins } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { GetPointsButton } from "./GetPointsButton";
import type { PauseReason } from "./immersiveState";
import { ProgressNote } from "./ProgressNote";
import { RolePlayFrame, type RolePlayView } from "./RolePlayFrame";
import { sceneErrorText } from "./sceneErrors";

/**
 * A full Record, so a new pause reason does not compile until it has a text.
 */
const PAUSE_TEXTS: Record<PauseReason, MessageKey> = {
  hidden: "scene.immersive.pausedHidden",
  interrupted: "scene.immersive.pausedInterrupted",
  manual: "scene.immersive.pausedManual",
};

/**
 * The resume method is handed over without its object, so it must not depend on "this".
 */
export function PausedPanel({ frame, state, play }: RolePlayView) {
  const { t } = useI18n();
  // An error says more than the reason and takes its place in the text. Without either, the pause
  // reads as "hidden".
  const { error, pauseReason } = state;
  return (
    <RolePlayFrame
      {...frame}
      fills="window"
      aside={<ProgressNote state={state} />}
      actions={
        // The next screen has "Pause" in the same place.
        <Button size="lg" onClick={singly(play.resume)}>
          {t("scene.immersive.resume")}
        </Button>
      }
    >
      <Halt
        icon={<CirclePause />}
        title={t("scene.immersive.pausedTitle")}
        hint={t("scene.immersive.pausedHint")}
      >
        {t(error ? sceneErrorText(error) : PAUSE_TEXTS[pauseReason ?? "hidden"])}
      </Halt>
    </RolePlayFrame>
  );
}

export function BlockedPanel({ frame, state, play }: RolePlayView) {
  const { t } = useI18n();
  // While the check runs, the button is busy and says so. The click does not wait for the result;
  // the panel follows this flag in the state.
  const { isRechecking } = state;
  return (
    <RolePlayFrame
      {...frame}
      fills="window"
      aside={<ProgressNote state={state} />}
      actions={
        <>
          <GetPointsButton />
          <Button size="lg" busy={isRechecking} onClick={() => void play.recheckBalance()}>
            {t(
              isRechecking ? "scene.immersive.recheckingBalance" : "scene.immersive.recheckBalance",
            )}
          </Button>
        </>
      }
    >
      <Halt
        icon={<Coins />}
        title={t("scene.immersive.blockedTitle")}
        hint={t("scene.immersive.blockedHint")}
      >
        {t("scene.immersive.blockedBody")}
      </Halt>
    </RolePlayFrame>
  );
}

interface HaltProps {
  /**
   * Comes without a size, which the wrapper sets for any svg inside. It is hidden from screen
   * readers, so the title has to say the same in words.
   */
  icon: ReactNode;
  title: string;
  hint: string;
  /**
   * The main sentence, between title and hint. It lands in a span within an output element, so it
   * should be text or inline content.
   */
  children: ReactNode;
}

// Centred by margins: with less room than it needs, it can be scrolled to its beginning.
const Halt = ({ icon, title, hint, children }: HaltProps) => (
  <output className="flex min-h-0 flex-1 flex-col items-center gap-3 overflow-y-auto text-center *:first:mt-auto *:last:mb-auto">
    <span
      aria-hidden
      className="text-muted-foreground [&_svg]:size-14 [&_svg]:stroke-1 [@media(max-height:40rem)]:[&_svg]:size-8"
    >
      {icon}
    </span>
    <span className="font-title text-3xl font-semibold">{title}</span>
    <span className="max-w-96 text-lg text-balance">{children}</span>
    <span className="max-w-96 text-sm text-balance text-muted-foreground">{hint}</span>
  </output>
);
