/*
 * Lists the reseller levels it is given and lets some cells be changed in place. The name, the
 * issue mode and the two flags each save on their own through levelWrite, which gets the
 * level_code plus the one changed field. Which level has its prices open is held by the parent and
 * comes back in as the priced prop. The section's own state is just whether the dialog for a new
 * level is shown.
 */
import { Plus } from "lucide-react";
import { useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { InlineEditCell } from "@/admin/kit/InlineEditCell";
import { TogglePill } from "@/admin/kit/TogglePill";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { levelWrite, type ResellerLevel } from "../api/resellers";
import { CreateResellerLevelDialog } from "./CreateResellerLevelDialog";
import { ACTIVATION_CODE_ISSUE_MODES, onOff } from "./issueModes";

/**
 * The select in a row is narrow, so it takes the short label and leaves the long one aside.
 */
const MODES = ACTIVATION_CODE_ISSUE_MODES.map(({ value, short }) => ({ value, label: short }));

/**
 * A whole row is spread in as props. The select's value is the row's own, with no local copy, so a
 * new mode appears when new levels are passed in. It is disabled while a write runs, which keeps a
 * second choice from overlapping the first.
 */
function IssueModeSelect({ level_code, code_visibility }: ResellerLevel) {
  const save = useAction(levelWrite, { failed: errorFirst("保存失败") });
  return (
    <Select
      size="sm"
      className="w-24"
      aria-label={`发放模式：${level_code}`}
      disabled={save.busy}
      options={MODES}
      value={code_visibility}
      onValueChange={(mode) => save.run({ level_code, code_visibility: mode })}
    />
  );
}

/**
 * Builds a column with a toggle for one boolean field. The input is written out for both fields
 * because TypeScript widens a computed key of a union type to an index signature, and the field
 * names would no longer be checked.
 */
const flagColumn = (
  title: string,
  field: "can_email_delivery" | "is_active",
): Column<ResellerLevel> => ({
  title,
  // A flag that is null or undefined shows as off, as does false.
  cell: (level) => (
    <TogglePill
      label={`${title}：${level.level_code}`}
      value={level[field] === true}
      yes={onOff(true)}
      no={onOff(false)}
      failed={errorFirst("保存失败")}
      write={levelWrite}
      input={(on) =>
        field === "is_active"
          ? { level_code: level.level_code, is_active: on }
          : { level_code: level.level_code, can_email_delivery: on }
      }
    />
  ),
});

const levelColumns = (
  priced: string | undefined,
  onPrice: (levelCode: string) => void,
): Column<ResellerLevel>[] => [
  { title: "code", className: "font-mono text-xs", cell: ({ level_code }) => level_code },
  {
    title: "名称",
    // String() would turn null into the text "null", so keep the required mark unless an empty
    // name is handled here.
    cell: ({ level_code, level_name }) => (
      <InlineEditCell
        label={`名称：${level_code}`}
        className="w-36"
        required
        value={level_name}
        failed={errorFirst("保存失败")}
        write={levelWrite}
        input={(name) => ({ level_code, level_name: String(name) })}
      />
    ),
  },
  { title: "排序", align: "right", cell: ({ sort_order }) => sort_order },
  { title: "发放模式", cell: (level) => <IssueModeSelect {...level} /> },
  flagColumn("允许邮件发送", "can_email_delivery"),
  flagColumn("可指派给新代理", "is_active"),
  {
    title: "商品定价",
    // A click reports the level even when it is the one being edited; what happens then is up to
    // the parent.
    cell: ({ level_code }) => (
      <Button variant="outline" size="sm" onClick={() => onPrice(level_code)}>
        {level_code === priced ? "正在编辑" : "配置商品"}
      </Button>
    ),
  },
];

/**
 * The priced prop holds a level_code too, which is why it can be passed to the table as the
 * selected key.
 */
const rowKey = ({ level_code }: ResellerLevel) => level_code;

interface ResellerLevelsSectionProps {
  levels: readonly ResellerLevel[];
  /** The level whose prices are being edited. */
  priced: string | undefined;
  onPrice: (levelCode: string) => void;
}

export function ResellerLevelsSection({ levels, priced, onPrice }: ResellerLevelsSectionProps) {
  const [isCreating, setCreating] = useState(false);
  // The columns keep their identity as long as both inputs do. A parent that passes a new onPrice
  // function at each render would have them rebuilt each time.
  const columns = useMemo(() => levelColumns(priced, onPrice), [priced, onPrice]);
  return (
    <section className="space-y-3">
      <SectionHead
        title="代理级别"
        actions={
          <Button variant="outline" size="sm" onClick={() => setCreating(true)}>
            <Plus aria-hidden />
            新建级别
          </Button>
        }
      />
      <DataTable
        columns={columns}
        rows={levels}
        rowKey={rowKey}
        selected={priced}
        empty="暂无代理级别"
      />
      {isCreating && <CreateResellerLevelDialog onClose={() => setCreating(false)} />}
    </section>
  );
}
