/*
 * Edits one stem template: its text, weight and status. Nothing is stored here; a change is sent
 * up as a partial stem and comes back through `stem`. The handler decides which variable buttons
 * are offered and which variables in the text are reported, both from the same list.
 */
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import type { StemTemplate } from "../api/questionTypes";
import { findUnsupportedStemVariables, stemVariablesOf } from "./templateVariables";
import { useVariableInsert } from "./useVariableInsert";
import { VariableButtons } from "./VariableButtons";
import { WeightField } from "./WeightField";

/**
 * The stored values serve as their own labels.
 */
const STATUSES = ["active", "disabled", "draft"].map((value) => ({ value, label: value }));

interface StemEditorProps {
  stem: StemTemplate;
  /**
   * A handler without a variable list gets no buttons, and any `{…}` in the text is then reported.
   */
  handler: string | null | undefined;
  /**
   * Carries only the fields that changed, so the receiver has to merge them into the stem.
   */
  onChange: (changes: Partial<StemTemplate>) => void;
  /**
   * A request only: `StemTemplatePanel` turns it down for an active stem.
   */
  onRemove: () => void;
}

export function StemEditor({ stem, handler, onChange, onRemove }: StemEditorProps) {
  // Inserted variables take the same path as typed text.
  const { area, insert } = useVariableInsert((text) => onChange({ text }));
  const variables = stemVariablesOf(handler);
  // For "{word} {context}" under `choice_fixed_stem` this gives ["{context}"]. The result is only
  // shown; the text is still passed up.
  const unsupported = findUnsupportedStemVariables(stem.text, handler);
  return (
    <section aria-label="编辑当前题干" className="space-y-3">
      <Field
        label={
          <>
            编辑当前题干
            <span className="ml-auto font-normal text-muted-foreground tabular-nums">
              字数：{stem.text.length}
            </span>
          </>
        }
      >
        <Textarea
          {...area}
          rows={3}
          value={stem.text}
          onChange={({ target }) => onChange({ text: target.value })}
        />
      </Field>
      {unsupported.length > 0 && (
        <p className="text-sm break-words text-destructive">
          当前 Handler 不支持：{unsupported.join("、")}
        </p>
      )}
      {variables.length > 0 && (
        <VariableButtons label="题干变量" variables={variables} onInsert={insert} />
      )}
      <div className="flex items-end gap-3">
        <WeightField
          label="权重"
          weight={stem.weight}
          onWeight={(weight) => onChange({ weight })}
        />
        <Field label="状态" className="w-32">
          <Select
            options={STATUSES}
            value={stem.status || "draft"}
            onValueChange={(status) => onChange({ status })}
          />
        </Field>
        <Button variant="ghost" className="ml-auto text-destructive" once onClick={onRemove}>
          删除草稿题干
        </Button>
      </div>
    </section>
  );
}
