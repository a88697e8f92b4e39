/*
 * Draws the alert for a learner whose points have run out, with two ways on: dismissing, which is
 * left to the caller, and the upgrade page, reached through the router.
 */
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { AskPanel } from "../chat/AskPanel";

interface InsufficientPointsProps {
  /**
   * Null means that the balance is not known and picks a text without a number. The test is for
   * null alone, so a balance of "0" is still shown as a number.
   */
  balance: string | null;
  onDismiss: () => void;
}

/** In place of the microphone, until there are points again or the learner has thought better of it. */
export function InsufficientPoints({ balance, onDismiss }: InsufficientPointsProps) {
  const { t } = useI18n();
  const navigate = useNavigate();
  return (
    <AskPanel
      role="alert"
      title={t("voice.insufficient.title")}
      text={
        balance === null
          ? t("voice.insufficient.bodyUnknown")
          : t("voice.insufficient.body", { count: balance })
      }
    >
      <div className="grid grid-cols-[2fr_3fr] gap-3">
        <Button variant="outline" size="lg" className="px-3" onClick={onDismiss}>
          {t("voice.insufficient.dismiss")}
        </Button>
        <Button size="lg" className="px-3" onClick={() => void navigate("/upgrade")}>
          {t("voice.insufficient.upgrade")}
        </Button>
      </div>
    </AskPanel>
  );
}
