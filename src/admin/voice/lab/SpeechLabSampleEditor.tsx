/*
 * Edits one speech sample in a card, either a new one or, when the record carries an id, a stored
 * one. The record is laid over the defaults to make a draft, and each control writes its own field
 * back into that draft. Submitting sends the whole draft through sampleWrite. While that runs the
 * fields are disabled, and the editor closes through the action's onReread callback.
 */
import type { FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import { useDraft } from "@/ui/useDraft";
import { useKeptFocus } from "@/ui/useKeptFocus";
import {
  SPEECH_LAB_SAMPLE_DEFAULTS,
  sampleWrite,
  type SampleFields,
  type SpeechLabSample,
} from "../api/speechLab";

/**
 * The stored key doubles as the visible label, so these lists show the same words that are sent.
 */
const asOptions = (keys: readonly string[]) => keys.map((value) => ({ value, label: value }));

/**
 * These strings go into the sample as they stand, so renaming one changes the data that is written
 * and not just the wording on screen.
 */
const DELIVERY_INTENTS = asOptions([
  "neutral_statement",
  "warm_greeting",
  "polite_inquiry",
  "friendly_explanation",
  "recommendation",
  "apology",
  "empathetic_response",
  "reassurance",
  "firm_boundary",
  "mild_urgency",
  "restrained_frustration",
]);
const EMOTIONS = asOptions([
  "neutral",
  "friendly",
  "cheerful",
  "empathetic",
  "apologetic",
  "serious",
  "concerned",
  "calm",
]);

/** The defaults, with what the stored record has of them. */
const fill = (record: Partial<SpeechLabSample>): SampleFields & { id?: string } => ({
  ...SPEECH_LAB_SAMPLE_DEFAULTS,
  ...Object.fromEntries(Object.entries(record).filter(([, value]) => value !== null)),
});

/**
 * A partial record is enough: an empty object opens the editor on the defaults alone.
 */
interface SpeechLabSampleEditorProps {
  /** With an id the one that is changed. */
  record: Partial<SpeechLabSample>;
  /**
   * Called from the cancel button, and handed to the save action as its onReread.
   */
  onClose: () => void;
}

export function SpeechLabSampleEditor({ record, onClose }: SpeechLabSampleEditorProps) {
  // Nulls are filtered out before the merge, because a null spread over the defaults would replace
  // them and reach controls that expect text. An empty string is kept, so a field that was cleared
  // on purpose does not get its default back.
  const { value: form, change } = useDraft(fill(record));
  // A failed save reports through errorFirst with the fallback text. The draft lives in this
  // component, so it is still there for another try as long as the editor stays open.
  const saving = useAction(sampleWrite, {
    done: "样本已保存",
    failed: errorFirst("保存失败"),
    onReread: onClose,
  });
  // The fieldset is disabled while saving, and a disabled control cannot hold the keyboard focus,
  // hence the hook that follows the busy flag.
  const keepFocus = useKeptFocus(saving.busy);
  // Without preventDefault the browser would submit the form itself and load the page anew.
  // keepFocus has to come before run, while the focused control is still enabled. The form goes
  // out whole, including the id if there is one.
  const save = (event: FormEvent) => {
    event.preventDefault();
    keepFocus();
    saving.run(form);
  };
  // Takes the field first and the text later, so that set("role_label") can be passed as a
  // handler. Calling that with "Host" changes just { role_label: "Host" }.
  const set = (field: keyof SampleFields) => (value: string) => change({ [field]: value });
  const input = (field: keyof SampleFields, label: string) => (
    <TextField label={label} value={form[field]} onText={set(field)} />
  );
  // Both option lists come from asOptions and so share one type, which is why typeof EMOTIONS also
  // fits the delivery intents. The label is the raw field name.
  const choice = (field: "delivery_intent" | "emotion", options: typeof EMOTIONS) => (
    <Field label={field}>
      <Select options={options} value={form[field]} onValueChange={set(field)} />
    </Field>
  );
  return (
    <Card>
      <CardContent>
        <form onSubmit={save} className="space-y-4">
          {/* What is typed while it saves would be lost when the editor closes. */}
          <fieldset disabled={saving.busy} className="min-w-0 space-y-4">
            <div className="grid gap-4 md:grid-cols-3">
              <TextField
                // oxlint-disable-next-line jsx-a11y/no-autofocus -- the row that was pressed may stand far below
                autoFocus
                label="场景"
                value={form.scene_label}
                onText={set("scene_label")}
              />
              {input("role_label", "角色名称")}
              {input("role_description", "角色说明")}
              {choice("delivery_intent", DELIVERY_INTENTS)}
              {choice("emotion", EMOTIONS)}
            </div>
            <Field label="正式测试台词">
              <Textarea
                rows={2}
                value={form.text}
                onChange={({ target }) => set("text")(target.value)}
              />
            </Field>
            <div className="grid gap-4 md:grid-cols-3">
              {input("previous_text", "previous_text")}
              {input("next_text", "next_text")}
              {input("director_note", "director_note")}
            </div>
          </fieldset>
          <div className="flex justify-end gap-2.5">
            <Button variant="outline" onClick={onClose}>
              取消
            </Button>
            <Button type="submit" busy={saving.busy}>
              保存
            </Button>
          </div>
        </form>
      </CardContent>
    </Card>
  );
}
