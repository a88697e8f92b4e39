/*
 * Lists the reward rules in an editable table and creates new ones from a panel that opens above
 * it. Table cells save one field at a time, identified by the rule code. The panel instead keeps a
 * draft of plain strings, which become numbers only when the create button is pressed. A
 * successful creation clears the draft and closes the panel; after a failure both stay, so the
 * input can be corrected.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { AddButton } from "@/admin/kit/AddButton";
import { CreatePanel } from "@/admin/kit/CreatePanel";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { InlineEditCell } from "@/admin/kit/InlineEditCell";
import { readFigure, readOptionalNumber } from "@/admin/kit/readNumber";
import { textFieldsOf } from "@/admin/kit/TextField";
import { TogglePill } from "@/admin/kit/TogglePill";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Field } from "@/ui/Field";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import {
  formatPoints,
  rewardRuleCreation,
  rewardRulesQuery,
  rewardRuleWrite,
  type RewardRule,
} from "../api/points";
import { PointTypeField } from "../PointTypeField";
import { REWARD_EVENT_TYPES, rewardEventLabel } from "./pointLabels";

type NumericField =
  | "amount"
  | "validity_days_override"
  | "daily_limit"
  | "total_limit"
  | "observation_days";

/**
 * Makes a column for one numeric field. The placeholder tells what an empty field means in that
 * column, such as "不限" for a limit or "随类型" for the validity.
 */
const number = (title: string, field: NumericField, placeholder = "—"): Column<RewardRule> => ({
  title,
  // The computed key sends just the edited field: changing the daily limit of rule "a" to 5 writes
  // rule_code "a" and daily_limit 5.
  cell: (row) => (
    <InlineEditCell
      label={`${title}：${row.rule_code}`}
      numeric="请输入数字，或留空"
      placeholder={placeholder}
      value={row[field]}
      write={rewardRuleWrite}
      input={(value) => ({ rule_code: row.rule_code, [field]: value })}
    />
  ),
});

const COLUMNS: readonly Column<RewardRule>[] = [
  { title: "规则编码", cell: ({ rule_code }) => rule_code, className: "font-mono text-xs" },
  {
    title: "事件",
    cell: ({ event_type }) => <Badge variant="outline">{rewardEventLabel(event_type)}</Badge>,
  },
  {
    title: "积分类型",
    cell: ({ point_type_code }) => point_type_code,
    className: "font-mono text-xs",
  },
  number("数量", "amount"),
  number("有效期覆盖(天)", "validity_days_override", "随类型"),
  number("单日上限", "daily_limit", "不限"),
  number("总次数上限", "total_limit", "不限"),
  number("观察期(天)", "observation_days", "即时"),
  {
    title: "状态",
    // Only an explicit true shows as enabled. The switch sends the flag and the rule code, and no
    // figures.
    cell: ({ rule_code, is_active }) => (
      <TogglePill
        label={`状态：${rule_code}`}
        value={is_active === true}
        yes="已启用"
        no="已停用"
        failed={messageFirst("切换失败")}
        write={rewardRuleWrite}
        input={(on) => ({ rule_code, is_active: on })}
      />
    ),
  },
  {
    title: "累计发放",
    align: "right",
    // Two different totals share the cell: how often the rule has granted, then how many points
    // that came to.
    cell: ({ grant_count, granted_total }) =>
      `${formatPoints(grant_count)} 次 / ${formatPoints(granted_total)} 分`,
    className: "whitespace-nowrap",
  },
];

/**
 * The rule code serves as row key and as the identity in every write of this table, so it has no
 * editor.
 */
const rowKey = ({ rule_code }: RewardRule) => rule_code;

/**
 * Figures start as "" because the fields hold text until submission. The validity override and the
 * total limit aren't part of the form; they are edited in the table once the rule exists.
 */
const EMPTY_FORM = {
  rule_code: "",
  event_type: "daily_task",
  point_type_code: "",
  amount: "",
  daily_limit: "",
  observation_days: "",
};

export default function AdminPointRulesPage() {
  const [isOpen, setOpen] = useState(false);
  const form = useDraft(EMPTY_FORM);
  const creation = useAction(rewardRuleCreation, {
    done: "奖励规则已创建",
    failed: messageFirst("创建失败"),
    // Runs on success only, which is what preserves the draft after a failed attempt.
    onDone: () => {
      form.reset();
      setOpen(false);
    },
  });
  const { value } = form;

  const create = () => {
    // The readers run while the argument is being built, before the write starts. If one throws,
    // nothing is sent and its message is shown; a failed request is reported by the action
    // instead.
    try {
      // The spread must come first, so that the trimmed code and the parsed figures replace the
      // raw strings. A code typed as " daily " goes out as "daily", while the event type and point
      // type are taken as chosen.
      creation.run({
        ...value,
        rule_code: value.rule_code.trim(),
        amount: readFigure(value.amount),
        daily_limit: readOptionalNumber(value.daily_limit),
        observation_days: readOptionalNumber(value.observation_days),
      });
    } catch (error) {
      void say("error", (error as Error).message);
    }
  };
  // Bound to the current draft, hence made anew on each render.
  const input = textFieldsOf(value, form.change);

  return (
    <Page
      width="full"
      title="奖励规则管理"
      description="业务模块只触发奖励事件；积分类型、数量、有效期与次数限制全部在这里配置，代码不硬编码数值。"
      actions={
        <AddButton isOpen={isOpen} onToggle={setOpen}>
          新建规则
        </AddButton>
      }
    >
      {isOpen && (
        <CreatePanel
          busy={creation.busy}
          disabled={!value.rule_code.trim() || !value.point_type_code || !value.amount.trim()}
          onCreate={create}
        >
          {input("rule_code", "规则编码（snake_case）", { isCode: true })}
          <Field label="事件类型">
            <Select
              options={REWARD_EVENT_TYPES}
              value={value.event_type}
              onValueChange={(event_type) => form.change({ event_type })}
            />
          </Field>
          <PointTypeField
            value={value.point_type_code}
            onValueChange={(point_type_code) => form.change({ point_type_code })}
          />
          {input("amount", "奖励数量")}
          {input("daily_limit", "单日次数上限（空=不限）")}
          {input("observation_days", "观察期天数")}
        </CreatePanel>
      )}
      <Loaded query={useQuery(rewardRulesQuery())} failed={messageFirst("加载失败")}>
        {(rules) => (
          <DataTable columns={COLUMNS} rows={rules} rowKey={rowKey} empty="还没有奖励规则" />
        )}
      </Loaded>
    </Page>
  );
}
