/*
 * Offers two cards, each for editing one question put to the model after a conversation. Both are
 * the same `ProbeEditor` with a different settings field, write and set of texts. The editor shows
 * the stored text once the settings load, keeps typing apart from it, and after a save starts
 * again from what the server returned.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import type { Write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Textarea } from "@/ui/Textarea";
import {
  impressionProbeWrite,
  observationProbeWrite,
  practiceSettingsQuery,
  type VoicePracticeSettings,
} from "../api/practiceSettings";
import { loadText } from "./TurnCards";

/**
 * `field` selects the stored text, its `_max_length` companion and the value read from the reply,
 * so `write` has to be the one that saves that same field.
 */
interface ProbeEditorProps {
  texts: "admin.rtvAudioImpressionProbe" | "admin.rtvInteractionObservationProbe";
  field: "audio_impression_probe" | "interaction_observation_probe";
  write: Write<string, VoicePracticeSettings>;
  saved: string;
  cleared: string;
}

/** A question that the model is asked when a conversation has ended. An empty one is not asked. */
function ProbeEditor({ texts, field, write, saved, cleared }: ProbeEditorProps) {
  const { t } = useI18n();
  const { data, error } = useQuery(practiceSettingsQuery());
  /** Null: nothing has been typed since the last save. */
  const [typed, setTyped] = useState<string | null>(null);
  // Null until the settings have loaded. It is then set during render, which React allows for a
  // component's own state; the null check lets that happen once and prevents an endless re-render.
  const [first, setFirst] = useState<string | null>(null);
  // Follows the query, so the status line can reflect a newer value than the one in the text box.
  const stored = data?.[field] ?? "";
  // Taken once: what another administrator saves meanwhile does not replace the text under the cursor.
  if (data && first === null) setFirst(stored);
  // `??` and not `||`: after someone empties the box, `typed` is "" and must win, or the old text
  // would jump back and could never be cleared.
  const text = typed ?? first ?? "";
  const max = data?.[`${field}_max_length`];
  // Saving an empty text is how a question is switched off, so the message depends on whether the
  // reply still holds one.
  const saving = useAction(write, {
    done: (settings) => (settings[field] ? saved : cleared),
    failed: errorFirst("保存失败"),
    // Both are set together: with `typed` back at null the box shows `first`, which now is the
    // text as the server stored it. The box is disabled while saving, so no typing is discarded.
    onDone: (settings) => {
      setTyped(null);
      setFirst(settings[field] ?? "");
    },
  });
  const state = stored ? t(`${texts}.statusConfigured`) : t(`${texts}.statusUnconfigured`);
  // Box and button wait for the settings; otherwise an early save would send an empty text and
  // clear the stored question.
  return (
    <SettingsCard title={t(`${texts}.title`)} description={t(`${texts}.description`)}>
      <p className="text-sm font-medium">{data ? state : loadText(error)}</p>
      <Textarea
        rows={4}
        aria-label={t(`${texts}.title`)}
        placeholder={t(`${texts}.placeholder`)}
        maxLength={max ?? undefined}
        disabled={!data || saving.busy}
        value={text}
        onChange={({ target }) => setTyped(target.value)}
      />
      <div className="flex items-center justify-between gap-3 text-xs text-muted-foreground">
        {t(`${texts}.charCount`, { count: text.length, max: max ?? "" })}
        <Button once busy={saving.busy} disabled={!data} onClick={() => saving.run(text)}>
          {t("common.save")}
        </Button>
      </div>
      <p className="text-xs text-muted-foreground">{t(`${texts}.helpText`)}</p>
    </SettingsCard>
  );
}

export const AudioImpressionProbe = () => (
  <ProbeEditor
    texts="admin.rtvAudioImpressionProbe"
    field="audio_impression_probe"
    write={impressionProbeWrite}
    saved="收尾提问语已保存"
    cleared="已清空——会话结束将不再收集发音点评"
  />
);

export const InteractionObservationProbe = () => (
  <ProbeEditor
    texts="admin.rtvInteractionObservationProbe"
    field="interaction_observation_probe"
    write={observationProbeWrite}
    saved="互动观察提问语已保存"
    cleared="已清空——会话结束将不再收集互动观察"
  />
);
