/*
 * Asks before the role play is left while recordings are still unfinished. It decides nothing
 * itself: isBlocked changes just the text, and both answers go to the caller.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import type { singly } from "@/ui/doublePress";
import { AskPanel } from "../../practice/chat/AskPanel";

interface ExitPromptProps {
  /** The recordings wait for points. */
  isBlocked: boolean;
  onStay: () => void;
  /**
   * Typed as what singly returns, so the caller does the wrapping and the button here takes the
   * handler as it is.
   */
  onLeave: ReturnType<typeof singly>;
}

export function ExitPrompt({ isBlocked, onStay, onLeave }: ExitPromptProps) {
  const { t } = useI18n();
  return (
    <AskPanel
      role="alertdialog"
      title={t("scene.immersive.exitPromptTitle")}
      text={t(
        isBlocked ? "scene.immersive.exitPromptBlocked" : "scene.immersive.exitPromptPending",
      )}
    >
      {/* A second press on the way out finds the way back. */}
      <div className="flex flex-col gap-2">
        <Button variant="outline" size="lg" className="text-destructive" onClick={onLeave}>
          {t("scene.immersive.exitPromptLeave")}
        </Button>
        <Button size="lg" onClick={onStay}>
          {t("scene.immersive.exitPromptStay")}
        </Button>
      </div>
    </AskPanel>
  );
}
