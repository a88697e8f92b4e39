/*
 * Shows the start of a talk: its subtitle, the microphone button and, for a translation, the
 * choice of languages. The choices are written to the session at once and read back from `state`,
 * so nothing is kept here that the start would have to hand over. Pressing the button moves the
 * session out of "idle", and the page then shows something else in this place.
 */
import { ArrowUpDown } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { MicButton } from "../shared/MicButton";
import type { TalkView } from "./talkView";
import { translationLanguageOptions } from "./translationLanguages";

/** What the talk is about, and the button that begins it. */
export function TalkStart({ state, session, texts }: TalkView) {
  const { t } = useI18n();
  return (
    <div className="flex flex-1 flex-col items-center justify-center gap-6 text-center">
      <p className="max-w-sm text-lg text-balance">{t(`${texts}.subtitle`)}</p>
      {texts === "voice.translation" && <DirectionChoice state={state} session={session} />}
      <MicButton
        // A blocked microphone fails at once, and "Retry" comes to the same place.
        onClick={singly(() => void session.start())}
      >
        {t(`${texts}.start`)}
      </MicButton>
      <div className="max-w-sm space-y-2 text-sm text-balance text-muted-foreground">
        <p>{t(`${texts}.startHint`)}</p>
        {state.webSearch && <p>{t("voice.realtime.webSearch.costNotice")}</p>}
      </div>
    </div>
  );
}

/**
 * Both selects and the swap button work on one pair. Each select sends a whole pair with its own
 * half replaced: de → en with a new target fr becomes de → fr. Before a talk the swap needs no
 * answer from the relay and shows at once.
 */
function DirectionChoice({ state, session }: Pick<TalkView, "state" | "session">) {
  const { t, locale } = useI18n();
  const { direction, roleDirection } = state;
  // The role's languages are passed beside the chosen ones, so they are still handed to the list
  // after the user has picked others. With de → en chosen and a role for pl → en, the codes are
  // de, en, pl, en.
  const options = translationLanguageOptions(locale, [
    ...Object.values(direction),
    ...Object.values(roleDirection),
  ]);
  return (
    <div className="w-full max-w-sm text-left">
      <Field label={t("voice.translation.sourceLanguage")}>
        <Select
          options={options}
          value={direction.source}
          onValueChange={(source) => session.chooseDirection({ ...direction, source })}
        />
      </Field>
      <Button
        variant="ghost"
        className="mx-auto my-1 flex"
        onClick={singly(() => session.swapDirection())}
      >
        <ArrowUpDown aria-hidden />
        {t("voice.translation.swapLanguages")}
      </Button>
      <Field
        label={t("voice.translation.targetLanguage")}
        hint={t("voice.translation.languageHint")}
      >
        <Select
          options={options}
          value={direction.target}
          onValueChange={(target) => session.chooseDirection({ ...direction, target })}
        />
      </Field>
    </div>
  );
}
