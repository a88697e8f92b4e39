/*
 * Renders the controlled form in which an admin drafts an email plan, and hands the finished
 * payload to its caller. It keeps no state of its own: each edit builds a new PlanEntry for
 * onChange, and the result comes back through the entry prop. On submit the draft goes through
 * buildEmailPlanPayload, which throws on the first thing wrong, so onCreate only receives a
 * payload that passed those checks. The plan type steers the rest: choosing one may move the
 * generator too, and the benefit fields are rendered only for a campaign.
 */
import { TextField, textFieldsOf } from "@/admin/kit/TextField";
import { LAST_DAY, unlessBadInput } from "@/admin/kit/unlessBadInput";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import {
  buildEmailPlanPayload,
  CAMPAIGN,
  EMAIL_PLAN_DEFAULTS,
  planTypeChange,
  slugifyPlanKey,
  type PlanDraft,
} from "./planDraft";

/**
 * The campaign option takes its value from CAMPAIGN, because the form and the payload builder both
 * compare plan_type with that constant.
 */
const PLAN_TYPES = [
  { value: "broadcast", label: "Broadcast" },
  { value: CAMPAIGN, label: "Activation Code Campaign" },
];
/**
 * Each value is its label in lower case: "Once" gives "once", which is also the default
 * schedule_type of a new draft.
 */
const SCHEDULES = ["Once", "Daily", "Weekly", "Monthly"].map((label) => ({
  value: label.toLowerCase(),
  label,
}));
/**
 * planTypeChange writes "static_template" and "activation_code_generator" by itself, so these two
 * values must be spelled as they are there, or the select would hold a value that has no option.
 */
const GENERATORS = [
  { value: "static_template", label: "static_template" },
  { value: "personalized_template", label: "personalized_template" },
  { value: "activation_code_generator", label: "activation_code_generator" },
  { value: "weekly_report_generator", label: "weekly_report_generator（预留）" },
  { value: "monthly_report_generator", label: "monthly_report_generator（预留）" },
];

/**
 * The draft and its flag travel as one value, so that whoever holds the entry replaces or resets
 * both together.
 */
export interface PlanEntry {
  draft: PlanDraft;
  /** A key that was typed by hand no longer follows the name. */
  isKeyTyped: boolean;
}
/**
 * With isKeyTyped false, the first name typed into an empty form also fills in the key.
 */
export const EMPTY_PLAN: PlanEntry = { draft: EMAIL_PLAN_DEFAULTS, isKeyTyped: false };

interface PlanFormProps {
  entry: PlanEntry;
  onChange: (entry: PlanEntry) => void;
  /** While another of the tab's actions runs. */
  disabled: boolean;
  isSaving: boolean;
  /**
   * Receives what buildEmailPlanPayload returned, not the raw draft.
   */
  onCreate: (fields: object) => void;
}

export function PlanForm({ entry, onChange, disabled, isSaving, onCreate }: PlanFormProps) {
  const { draft, isKeyTyped } = entry;
  // Merges into the draft of the current render. Two calls in one event would both start from that
  // same draft and the second would undo the first, so fields that change together must go into
  // one call.
  const change = (changes: Partial<PlanDraft>) =>
    onChange({ ...entry, draft: { ...draft, ...changes } });
  const create = () => {
    // The builder reports a bad draft by throwing, with a message meant for the user. The entry is
    // not touched, so everything typed stays in the form to be corrected.
    try {
      onCreate(buildEmailPlanPayload(draft));
    } catch (error) {
      void say("error", (error as Error).message);
    }
  };
  // Value and change handler for a plain textarea. "enabled" is left out because it is a boolean,
  // while these props carry strings.
  const text = (field: keyof Omit<PlanDraft, "enabled">) => ({
    value: draft[field],
    onChange: ({ target }: { target: { value: string } }) => change({ [field]: target.value }),
  });
  const input = textFieldsOf(draft, change);
  // Plan type is the one select whose choice may alter a second field. Picking the campaign while
  // the generator is "static_template" changes plan_type and generator_type in a single update;
  // the other two selects change just their own field.
  const choice = (
    field: "plan_type" | "schedule_type" | "generator_type",
    label: string,
    options: typeof GENERATORS,
  ) => (
    <Field label={label}>
      <Select
        options={options}
        value={draft[field]}
        onValueChange={(value) =>
          change(field === "plan_type" ? planTypeChange(value, draft) : { [field]: value })
        }
      />
    </Field>
  );

  // The key field calls onChange directly, since change cannot set isKeyTyped. Any edit there sets
  // the flag, even emptying the field, and from then on the name leaves the key alone. The benefit
  // fields disappear for a broadcast but keep their values in the draft, so switching back to the
  // campaign shows them again.
  return (
    <Card>
      <CardContent>
        <form noValidate onSubmit={unlessBadInput(create)} className="space-y-4">
          <SectionHead title="创建一次性或周期 Plan" />
          <div className="grid gap-4 md:grid-cols-2">
            {input("name", "Plan Name", {
              placeholder: "Product announcement",
              // Name and proposed key go out in one change: typing "Spring Sale" sets plan_key to
              // "spring_sale". Once the key was typed by hand, the spread adds nothing and only
              // the name changes.
              onText: (name) =>
                change({ name, ...(!isKeyTyped && { plan_key: slugifyPlanKey(name) }) }),
            })}
            <TextField
              label="Plan Key（系统标识）"
              hint="自动从 Plan Name 生成；只能用小写字母、数字和下划线，且必须以小写字母开头。"
              placeholder="new_member_gift_code"
              value={draft.plan_key}
              onText={(text) =>
                onChange({
                  draft: { ...draft, plan_key: text.toLowerCase() },
                  isKeyTyped: true,
                })
              }
            />
            {choice("plan_type", "Plan Type", PLAN_TYPES)}
            {input("template_key", "Template Key（已有模板）", {
              placeholder: "registration_membership_gift",
            })}
            {choice("schedule_type", "Schedule Type", SCHEDULES)}
            {input("scheduled_at", "Scheduled At", {
              type: "datetime-local",
              max: `${LAST_DAY}T23:59`,
            })}
            {input("timezone", "Timezone", { placeholder: "America/New_York" })}
            {choice("generator_type", "Content Source / Generator", GENERATORS)}
            {draft.plan_type === CAMPAIGN && (
              <>
                {input("activation_benefit_type", "Benefit Type", {
                  placeholder: "membership_month",
                })}
                {input("activation_claim_validity_days", "Claim Validity Days", {
                  type: "number",
                  min: 1,
                })}
                <Field label="Benefit Snapshot（JSON）" className="md:col-span-2">
                  <Textarea
                    rows={4}
                    spellCheck={false}
                    className="font-mono text-sm"
                    placeholder={EMAIL_PLAN_DEFAULTS.activation_benefit_snapshot}
                    {...text("activation_benefit_snapshot")}
                  />
                </Field>
              </>
            )}
          </div>
          <Checkbox
            label="创建后启用"
            checked={draft.enabled}
            onCheckedChange={(enabled) => change({ enabled })}
          />
          <Field label="Manual recipients（每行一个邮箱；后续可由 audience resolver 替换）">
            <Textarea
              rows={4}
              spellCheck={false}
              className="font-mono text-sm"
              placeholder={"learner@example.com\nteacher@example.com"}
              {...text("recipient_emails")}
            />
          </Field>
          <div className="flex flex-wrap items-center justify-between gap-3">
            <p className="min-w-0 flex-1 basis-60 text-xs text-muted-foreground">
              Activation Code Campaign
              只提交计划和收件人，独立激活码生成/绑定由后端现有业务服务负责。
            </p>
            <Button type="submit" busy={isSaving} disabled={disabled}>
              {isSaving ? "创建中…" : "创建 Plan"}
            </Button>
          </div>
        </form>
      </CardContent>
    </Card>
  );
}
