import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { StatusCard } from "@/ui/StatusCard";
import { getRealtimeErrorKey } from "./realtimeErrors";
import type { TalkView } from "./talkView";

/** Members come to this, too: the usual offer would tell them to become one. */
const UPGRADES = new Map<string | undefined, MessageKey>([
  ["REALTIME_NOT_ENTITLED", "voice.tutor.upgrade"],
  ["INSUFFICIENT_VOICE_POINTS", "voice.insufficient.upgrade"],
]);

export function FailedTalk({ state, session, texts, onExit }: TalkView & { onExit: () => void }) {
  const { t } = useI18n();
  const code = state.error?.code;
  const upgrade = UPGRADES.get(code);
  return (
    <StatusCard
      tone="warning"
      actions={
        <>
          {upgrade && (
            <Button asChild>
              <Link to="/upgrade">{t(upgrade)}</Link>
            </Button>
          )}
          <Button
            variant={upgrade ? "outline" : "default"}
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
      <p role="alert">{t(getRealtimeErrorKey(code))}</p>
    </StatusCard>
  );
}
