/*
 * Shows what went wrong in a talk and offers to leave or to try again. The error code picks the
 * message and, when the points are out, adds a link to /upgrade that stands out more than the
 * retry button. Where a retry leads is up to the session: to listening again on the same run, or
 * back to idle.
 */
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import type { TutorSession } from "./createTutorSession";
import { getTutorErrorKey, isOutOfPoints } from "./tutorErrors";
import type { TutorState } from "./tutorState";

interface ErrorPanelProps {
  state: TutorState;
  session: TutorSession;
  onExit: () => void;
}

export function ErrorPanel({ state, session, onExit }: ErrorPanelProps) {
  const { t } = useI18n();
  const code = state.error?.code;
  const needsPoints = isOutOfPoints(code);
  return (
    <div className="space-y-3">
      <Alert variant="destructive">{t(getTutorErrorKey(code))}</Alert>
      <div className="flex flex-wrap gap-3">
        <Button variant="ghost" onClick={singly(onExit)}>
          {t("voice.tutor.exit")}
        </Button>
        <Button
          variant={needsPoints ? "outline" : "default"}
          className="flex-1"
          onClick={() => void session.retry()}
        >
          {t("voice.tutor.retry")}
        </Button>
        {needsPoints && (
          <Button asChild className="flex-1 whitespace-nowrap">
            <Link to="/upgrade">{t("voice.insufficient.upgrade")}</Link>
          </Button>
        )}
      </div>
    </div>
  );
}
