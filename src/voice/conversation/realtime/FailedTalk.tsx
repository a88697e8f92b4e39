import { useI18n } from "@/i18n/I18nProvider";
import { useMembershipOffer } from "@/session/membershipOffer";
import { Button } from "@/ui/Button";
import { ignoreDoublePress } from "@/ui/ignorePresses";
import { StatusCard } from "@/ui/StatusCard";
import { getRealtimeErrorKey, needsMembership } from "./realtimeErrors";
import type { TalkView } from "./talkView";

export function FailedTalk({ state, session, texts, onExit }: TalkView & { onExit: () => void }) {
  const { t } = useI18n();
  const { offerMembership } = useMembershipOffer();
  const code = state.error?.code;
  const reason = t(getRealtimeErrorKey(code));
  const canUpgrade = needsMembership(code);
  return (
    <StatusCard
      tone="warning"
      actions={
        <>
          {canUpgrade && (
            <Button onClick={() => offerMembership(reason)}>{t("voice.tutor.upgrade")}</Button>
          )}
          <Button
            variant={canUpgrade ? "outline" : "default"}
            onClick={(event) => {
              // The next call's button comes to the same place.
              ignoreDoublePress(event.nativeEvent);
              session.startOver();
            }}
          >
            {t(`${texts}.retry`)}
          </Button>
          <Button variant="ghost" onClick={onExit}>
            {t(`${texts}.exit`)}
          </Button>
        </>
      }
    >
      <p role="alert">{reason}</p>
    </StatusCard>
  );
}
