/*
 * Loads the quota settings for AI answers in discussions and edits them in one form. The form is
 * only rendered with loaded settings, and its draft keeps every number as the text in its input.
 * Saving turns the texts back into numbers and sends all tiers and both limits together, after the
 * submit handler has checked for unreadable input.
 */
import { useQuery } from "@tanstack/react-query";
import { errorFirst } from "@/admin/kit/errorText";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { unlessBadInput } from "@/admin/kit/unlessBadInput";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { useDraft } from "@/ui/useDraft";
import {
  discussionQuotaQuery,
  discussionQuotaWrite,
  type DiscussionAiQuotaSettings,
} from "../api/tasks";

/** How many answers of the assistant a learner gets in discussions. */
export function DiscussionAiQuotaPanel() {
  return (
    <Loaded
      query={useQuery({ ...discussionQuotaQuery(), ...SAVED_WHOLE })}
      failed={(error) => `额度设置加载失败：${errorFirst("未知错误")(error)}`}
    >
      {(settings) => <QuotaForm settings={settings} />}
    </Loaded>
  );
}

function QuotaForm({ settings }: { settings: DiscussionAiQuotaSettings }) {
  const tiers = settings.tiers ?? [];
  // One flat record for all fields. The "tier:" prefix keeps a tier code from clashing with the
  // two fixed names: a tier "vip" with a limit of 5 becomes "tier:vip": "5". A missing daily limit
  // starts as "0", while a missing balance cap starts as an empty field, which means no limit.
  const draft = useDraft<Record<string, string>>({
    carry_days: String(settings.carry_days ?? ""),
    max_balance: String(settings.max_balance ?? ""),
    ...Object.fromEntries(
      tiers.map(({ tier_code, daily_limit }) => [`tier:${tier_code}`, String(daily_limit ?? 0)]),
    ),
  });
  // Both fieldsets are disabled while this runs, so the draft marked as saved at the end is the
  // one that was sent.
  const saving = useAction(discussionQuotaWrite, {
    done: "额度设置已保存",
    failed: errorFirst("额度设置保存失败"),
    // The backend may have stored other numbers, which show from now on.
    onDone: () => draft.markSaved(draft.value),
  });
  const numberOf = (field: string) => Number(draft.value[field]);
  const save = () => {
    // The tiers come from the loaded settings and only their limits from the draft, so every tier
    // is sent, changed or not. A blank cap has to be caught before the conversion, because
    // Number("") is 0: "" is sent as null, "30" as 30.
    saving.run({
      tiers: tiers.map(({ tier_code }) => ({
        tier_code,
        daily_limit: numberOf(`tier:${tier_code}`),
      })),
      carry_days: numberOf("carry_days"),
      max_balance: draft.value["max_balance"]?.trim() ? numberOf("max_balance") : null,
    });
  };
  // A plain function called during render, not a component: defined in here, a component would be
  // a new type on each render and its input would lose focus while typing. The key is for the
  // tiers, which are rendered from an array.
  const number = (field: string, label: string, min: number, hint = "", placeholder = "") => (
    <Field key={field} label={label} hint={hint}>
      <Input
        type="number"
        min={min}
        step={1}
        placeholder={placeholder}
        value={draft.value[field]}
        onChange={({ target }) => draft.change({ [field]: target.value })}
      />
    </Field>
  );
  return (
    <Card>
      <CardContent>
        {/* The ranges only guide: the backend judges them. */}
        <form noValidate onSubmit={unlessBadInput(save)} className="space-y-4">
          <SectionHead
            title="额度设置"
            description="每日 AI 回复次数按会员等级发放，未用完可结转，超期作废；消费时优先使用已结转的存量。"
          />
          <p className="text-sm font-medium">每日次数（按会员等级）</p>
          {tiers.length === 0 && (
            <p className="text-sm text-muted-foreground">当前环境未配置会员等级。</p>
          )}
          <fieldset disabled={saving.busy} className="grid min-w-0 gap-4 sm:grid-cols-3">
            {tiers.map(({ tier_code, tier_name }) =>
              number(`tier:${tier_code}`, tier_name || tier_code, 0),
            )}
          </fieldset>
          <fieldset disabled={saving.busy} className="grid min-w-0 gap-4 sm:grid-cols-2">
            {number("carry_days", "保存天数", 1, "未用完的额度可结转的天数")}
            {number("max_balance", "余额上限", 1, "最多可累计的额度，留空表示不限", "留空 = 不限")}
          </fieldset>
          <Button type="submit" busy={saving.busy}>
            保存额度设置
          </Button>
        </form>
      </CardContent>
    </Card>
  );
}
