/*
 * Supplies the editable cells of the capability matrix. Each cell turns what was chosen or typed
 * into the input of a write, made of the identifying codes and the one value that changes. Fixed
 * choices go through a select, free text and numbers through the inline editor. Status, flags and
 * note belong to the capability itself and share one write; a tier's value has another, and its
 * cell picks the editor by value type first and known labels second.
 */
import { memo } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { InlineEditCell } from "@/admin/kit/InlineEditCell";
import type { CellSave } from "@/admin/kit/useCellSave";
import { CAPABILITY_VALUE_LABELS, type CapabilityDefinition } from "@/session/capabilities";
import { useAction } from "@/session/useAction";
import { cn } from "@/ui/cn";
import { Select, type SelectOption } from "@/ui/Select";
import { capabilityWrite, tierCapabilityWrite } from "../api/capabilities";
import type { RewardRule } from "../api/points";

/**
 * The select deals in strings only; the inherited input function is where a choice such as "yes"
 * becomes the value that is sent.
 */
interface ChoiceCellProps<Input> extends CellSave<string, Input> {
  label: string;
  value: string;
  options: readonly SelectOption[];
  /** The width, such as "w-24". */
  className?: string;
}

/** Saved as soon as it is chosen. */
function ChoiceCell<Input>(props: ChoiceCellProps<Input>) {
  const { label, value, options, className = "w-24", write, input } = props;
  // The choice isn't copied into local state: the select is given the value prop, and it is
  // disabled during the save so a second choice can't start meanwhile.
  const save = useAction(write, { failed: messageFirst("保存失败") });
  return (
    <Select
      size="sm"
      className={className}
      aria-label={label}
      placeholder="—"
      options={options}
      value={value}
      disabled={save.busy}
      onValueChange={(next) => save.run(input(next))}
    />
  );
}

const YES_OR_NO = [
  { value: "yes", label: "是" },
  { value: "no", label: "否" },
];
/**
 * Gives "yes" for true, "no" for false and "" for anything else, which matches neither option. An
 * unset flag is therefore not passed off as a no.
 */
const yesOrNo = (value: unknown) => (typeof value === "boolean" ? (value ? "yes" : "no") : "");

export const CAPABILITY_STATUSES = ["active", "planned", "deprecated"].map((value) => ({
  value,
  label: value,
}));

export const CapabilityStatusCell = ({ code, status }: CapabilityDefinition) => (
  <ChoiceCell
    label={`状态：${code}`}
    value={status ?? ""}
    options={CAPABILITY_STATUSES}
    write={capabilityWrite}
    input={(next) => ({ code, status: next })}
  />
);

interface FlagCellProps {
  capability: CapabilityDefinition;
  field: "is_enforced" | "is_publicly_listed";
  label: string;
}

/**
 * The code is split off and the remaining fields stay together, so the flag can be read by its
 * name. Choosing "yes" for is_enforced sends the code with is_enforced: true and leaves the other
 * flag out.
 */
export const CapabilityFlagCell = ({
  capability: { code, ...fields },
  field,
  label,
}: FlagCellProps) => (
  <ChoiceCell
    label={`${label}：${code}`}
    value={yesOrNo(fields[field])}
    options={YES_OR_NO}
    className="w-16"
    write={capabilityWrite}
    input={(next) => ({ code, [field]: next === "yes" })}
  />
);

/**
 * An emptied note is sent as "", even if the editor hands over null.
 */
export const CapabilityNoteCell = ({ code, dev_note }: CapabilityDefinition) => (
  <InlineEditCell
    label={`备注：${code}`}
    keepsTyped
    asTyped
    placeholder=""
    className="w-40"
    value={dev_note}
    write={capabilityWrite}
    input={(note) => ({ code, dev_note: String(note ?? "") })}
  />
);

const VOICE_POINT_GRANT_RULE_CODE = "voice_point_grant_rule_code";

interface RuleSummaryProps {
  code: string;
  rules: readonly RewardRule[];
}

/** What the saved rule gives. */
function RewardRuleSummary({ code, rules }: RuleSummaryProps) {
  // An active rule with amount 50 and an override of 30 reads "50点 / 30天"; without an override the
  // second half becomes "随类型". An override of 0 still prints as "0天", because the test is for null
  // or undefined alone.
  const rule = rules.find(({ rule_code }) => rule_code === code);
  const validity = rule?.validity_days_override;
  // Only an explicit false counts as switched off. A rule that is off or not found is drawn in the
  // warning colour.
  const isOff = rule?.is_active === false;
  const text = rule
    ? `${rule.amount ?? 0}点 / ${validity == null ? "随类型" : `${validity}天`}${isOff ? "（规则已停用）" : ""}`
    : `规则未找到：${code}`;
  return (
    <p
      className={cn("mt-1 text-xs", rule && !isOff ? "text-muted-foreground" : "text-destructive")}
    >
      {text}
    </p>
  );
}

interface ValueCellProps {
  tierCode: string;
  capability: CapabilityDefinition;
  value: unknown;
  /** Undefined until they are known: only then may a code be called unknown. */
  rules: readonly RewardRule[] | undefined;
}

/** One of some hundred: drawn again only when its own value has changed. */
export const CapabilityValueCell = memo(function CapabilityValueCell(props: ValueCellProps) {
  // The memo compares props by identity, so the capability and rules objects have to stay the same
  // between renders for it to help. When the rules arrive, each value cell is drawn once more.
  const { tierCode, capability, value, rules } = props;
  const { code, value_type } = capability;
  const label = `${capability.name || code}：${tierCode}`;
  const input = (value_json: unknown) => ({
    tier_code: tierCode,
    capability_code: code,
    value_json,
  });
  // The own-property test keeps a code such as "constructor" from finding something on the
  // prototype. Without labels the result is falsy and the inline editor is used.
  const labels = Object.hasOwn(CAPABILITY_VALUE_LABELS, code) && CAPABILITY_VALUE_LABELS[code];

  // Tested before the labels, so a boolean capability is saved as true or false even if labels
  // exist for its code.
  if (value_type === "boolean") {
    return (
      <ChoiceCell
        label={label}
        value={yesOrNo(value)}
        options={YES_OR_NO}
        write={tierCapabilityWrite}
        input={(next) => input(next === "yes")}
      />
    );
  }
  if (labels) {
    return (
      <ChoiceCell
        label={label}
        value={typeof value === "string" ? value : ""}
        options={Object.entries(labels).map(([option, text]) => ({ value: option, label: text }))}
        write={tierCapabilityWrite}
        input={input}
      />
    );
  }
  // Values that are neither number nor string reach the editor as null. The numeric prop is added
  // for number types alone; other types are edited as text. The rule summary needs loaded rules,
  // the one matching capability code and a non-empty string.
  return (
    <>
      <InlineEditCell
        label={label}
        keepsTyped
        className="w-24"
        placeholder="不限"
        value={typeof value === "number" || typeof value === "string" ? value : null}
        write={tierCapabilityWrite}
        input={input}
        {...(value_type === "number" && { numeric: "请输入数字，或留空表示不限" })}
      />
      {rules && code === VOICE_POINT_GRANT_RULE_CODE && typeof value === "string" && value && (
        <RewardRuleSummary code={value} rules={rules} />
      )}
    </>
  );
});
