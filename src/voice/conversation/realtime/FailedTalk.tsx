import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { StatusCard } from "@/ui/StatusCard";
import { getRealtimeErrorKey } from "./realtimeErrors";
import type { TalkView } from "./talkView";

export function FailedTalk({ state, session, texts, onExit }: TalkView & { onExit: () => void }) {
  const { t } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const code = state.error?.code;
  const reason = t(getRealtimeErrorKey(code));
  const needsMembership = code === "REALTIME_NOT_ENTITLED";
  const needsPoints = code === "INSUFFICIENT_VOICE_POINTS";
  return (
    <StatusCard
      tone="warning"
      actions={
        <>
          {needsMembership && (
            <Button onClick={() => offerMembership(reason)}>{t("voice.tutor.upgrade")}</Button>
          )}
          {/* Members run out of points, too: the offer would tell them to become one. */}
          {needsPoints && (
            <Button asChild>
              <Link to="/upgrade">{t("voice.insufficient.upgrade")}</Link>
            </Button>
          )}
          <Button
            variant={needsMembership || needsPoints ? "outline" : "default"}
            // The next call's button comes to the same place.
            onClick={singly(() => session.startOver())}
          >
            {t(`${texts}.retry`)}
          </Button>
          <Button variant="ghost" onClick={singly(onExit)}>
            {t(`${texts}.exit`)}
          </Button>
        </>
      }
    >
      <p role="alert">{reason}</p>
    </StatusCard>
  );
}
