/*
 * Collects a rating of one take: a score for each criterion, a few flags and a note. Scores are
 * kept as typed text and become numbers on submitting, when the whole form is sent with the take's
 * id. It serves first ratings and later changes alike: with a rated take it begins from the
 * earlier scores, note and preference, without one from the defaults.
 */
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { Input } from "@/ui/Input";
import { takeRating, type SpeechLabGeneration } from "../api/speechLab";
import { typedNumber } from "./route";

/** With their highest scores, which add up to 100. */
export const SPEECH_LAB_RATING_CRITERIA = [
  { key: "naturalness", label: "自然度", short: "自然", maximum: 30 },
  { key: "contextual_tone", label: "情境语气", short: "语气", maximum: 20 },
  { key: "role_fit", label: "角色匹配", short: "角色", maximum: 15 },
  { key: "clarity", label: "清晰度", short: "清晰", maximum: 15 },
  { key: "learner_repeatability", label: "可模仿性", short: "可模仿", maximum: 10 },
  { key: "artifact_free", label: "无伪影", short: "无伪影", maximum: 10 },
] as const;

/**
 * Each key has to be a field of the form's state as well, since the checkboxes read and write the
 * state by it.
 */
const FLAGS = [
  { key: "preferred", label: "更喜欢这个版本" },
  { key: "emotion_control_evident", label: "情感控制明显" },
  { key: "over_acted", label: "表演过度" },
  { key: "pace_appropriate", label: "语速合适" },
] as const;

/**
 * Shared by the forms as their starting value, so it must not be altered; each edit spreads the
 * state into a new object instead.
 */
const SPEECH_LAB_RATING_DEFAULTS = {
  scores: {} as Record<string, string>,
  notes: "",
  preferred: false,
  // Null: not answered.
  emotion_control_evident: null as boolean | null,
  over_acted: null as boolean | null,
  pace_appropriate: null as boolean | null,
};

/** The administrator's own rating, to be changed. */
const ownRating = (take: SpeechLabGeneration): typeof SPEECH_LAB_RATING_DEFAULTS => ({
  ...SPEECH_LAB_RATING_DEFAULTS,
  scores: Object.fromEntries(
    SPEECH_LAB_RATING_CRITERIA.map(({ key }) => [key, String(take[`my_${key}`] ?? "")]),
  ),
  notes: take.my_notes ?? "",
  preferred: take.my_preferred === true,
});

interface SpeechLabRatingFormProps {
  /**
   * Sent along with the rating to say which take it is for; the rated take below only fills in the
   * fields.
   */
  generationId: string;
  /** One that has been rated before. */
  rated?: SpeechLabGeneration | undefined;
  onRated: () => void;
}

export function SpeechLabRatingForm({ generationId, rated, onRated }: SpeechLabRatingFormProps) {
  // The initializer runs on mounting only. A newer rated take that is passed in later does not
  // overwrite what is being typed, and to show another take the form has to be mounted anew, for
  // instance through a key.
  const [form, setForm] = useState(() => (rated ? ownRating(rated) : SPEECH_LAB_RATING_DEFAULTS));
  const rating = useAction(takeRating, {
    done: "评分已提交",
    failed: errorFirst("评分失败"),
    // Opened again, it begins with the ratings in sight.
    onReread: onRated,
  });
  const rate = (event: FormEvent) => {
    // Keeps the browser from submitting the form itself, which would load the page again.
    event.preventDefault();
    // Goes by the criteria and not by what was typed, so a field that was never touched is
    // converted from empty text like one that was cleared.
    const scores = SPEECH_LAB_RATING_CRITERIA.map(
      ({ key }) => [key, typedNumber(form.scores[key] ?? "")] as const,
    );
    // The spread has to come first, so that the converted scores replace the texts of the same
    // name. A flag that began as null goes out as null if untouched, but as false once it was
    // ticked and unticked, which keeps “not answered” apart from “no”.
    rating.run({ ...form, generation_id: generationId, scores: Object.fromEntries(scores) });
  };
  return (
    <form onSubmit={rate} className="space-y-4">
      <div className="grid grid-cols-2 items-end gap-3 md:grid-cols-3 lg:grid-cols-6">
        {SPEECH_LAB_RATING_CRITERIA.map(({ key, label, maximum }) => (
          <TextField
            key={key}
            label={`${label} 0-${maximum}`}
            inputMode="decimal"
            value={form.scores[key] ?? ""}
            onText={(text) => setForm({ ...form, scores: { ...form.scores, [key]: text } })}
          />
        ))}
      </div>
      <div className="flex flex-wrap gap-x-6 gap-y-2">
        {FLAGS.map(({ key, label }) => (
          <Checkbox
            key={key}
            label={label}
            checked={form[key] === true}
            onCheckedChange={(isOn) => setForm({ ...form, [key]: isOn })}
          />
        ))}
      </div>
      <div className="flex gap-2.5">
        <Input
          aria-label="备注"
          placeholder="备注"
          autoComplete="off"
          value={form.notes}
          onChange={({ target }) => setForm({ ...form, notes: target.value })}
        />
        <Button type="submit" busy={rating.busy}>
          提交评分
        </Button>
      </div>
    </form>
  );
}
