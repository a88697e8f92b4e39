/*
 * Draws the settings of the test bench: where its data come from, how many rows it takes, what is
 * added to the prompt, and which stem and option form the preview uses. It keeps no state of its
 * own. The choice comes in from the parent, and every control sends a whole new choice back
 * through onChoice.
 */
import { TextField } from "@/admin/kit/TextField";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import type { BenchBatch, PromptVersionContent } from "../api/questionTypes";
import { FIRST_ACTIVE, RANDOM_ACTIVE } from "./benchRules";
import { optionDisplayLabel } from "./optionDisplayLabel";

export interface BenchChoice {
  source: "batch" | "manual";
  /** Empty while none is chosen. */
  batchId: string;
  /**
   * The text as typed, not yet a number: it can be empty, and the input's min of 1 does not keep a
   * smaller number from being typed.
   */
  count: string;
  addedPrompt: string;
  /**
   * Holds FIRST_ACTIVE, RANDOM_ACTIVE or the id of one stem template; optionMode does the same for
   * the option forms.
   */
  stemMode: string;
  optionMode: string;
}

export const FIRST_CHOICE: BenchChoice = {
  source: "batch",
  batchId: "",
  count: "5",
  addedPrompt: "",
  stemMode: FIRST_ACTIVE,
  optionMode: FIRST_ACTIVE,
};

/**
 * "as const" keeps the values as the literals "batch" and "manual", which the source field
 * requires; as plain strings they would not fit it.
 */
const SOURCES = [
  { value: "batch", label: "本批次数据" },
  { value: "manual", label: "手动输入" },
] as const;

interface BenchControlsProps {
  choice: BenchChoice;
  onChoice: (choice: BenchChoice) => void;
  batches: readonly BenchBatch[];
  content: PromptVersionContent;
}

export function BenchControls({ choice, onChoice, batches, content }: BenchControlsProps) {
  // The changes are laid over the choice of this render. Two calls in one event would both start
  // from that same choice, and the second would undo the first, so fields that change together
  // belong in one call.
  const change = (changes: Partial<BenchChoice>) => onChoice({ ...choice, ...changes });
  // The templates and forms offered by id are not sorted out by status, so a disabled one can be
  // picked here too.
  return (
    <div className="grid grid-cols-[repeat(auto-fit,minmax(10rem,1fr))] gap-3">
      <Field label="数据来源">
        <Select
          options={SOURCES}
          value={choice.source}
          onValueChange={(source) => change({ source })}
        />
      </Field>
      <Field label="批次">
        <Select
          options={[
            { value: "", label: "选择批次" },
            ...batches.map(({ batch_id, batch_name }) => ({
              value: batch_id,
              label: `${batch_id}｜${batch_name ?? ""}`,
            })),
          ]}
          value={choice.batchId}
          onValueChange={(batchId) => change({ batchId })}
        />
      </Field>
      <TextField
        label="行数"
        type="number"
        min={1}
        value={choice.count}
        onText={(count) => change({ count })}
      />
      <TextField
        label="补充要求"
        placeholder="batch_added_prompt"
        value={choice.addedPrompt}
        onText={(addedPrompt) => change({ addedPrompt })}
      />
      <Field label="题干预览方式">
        <Select
          options={[
            { value: FIRST_ACTIVE, label: "题干：首个 active" },
            { value: RANDOM_ACTIVE, label: "题干：随机 active" },
            ...content.stem_templates.map(({ id }) => ({ value: id, label: `题干：${id}` })),
          ]}
          value={choice.stemMode}
          onValueChange={(stemMode) => change({ stemMode })}
        />
      </Field>
      <Field label="选项预览方式">
        <Select
          options={[
            { value: FIRST_ACTIVE, label: "选项：首个 active" },
            { value: RANDOM_ACTIVE, label: "选项：随机 active" },
            ...content.option_display_templates.map((form) => ({
              value: form.id,
              label: `选项：${optionDisplayLabel(form)}`,
            })),
          ]}
          value={choice.optionMode}
          onValueChange={(optionMode) => change({ optionMode })}
        />
      </Field>
    </div>
  );
}
