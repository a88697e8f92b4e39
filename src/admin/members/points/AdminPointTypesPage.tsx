/*
 * Lists the point types with inline editing and creates new ones from a panel above the table. Two
 * small factories build the editable and the switchable columns; their cells write one field
 * together with the type code. The creation panel collects strings in a draft and converts them
 * when submitted, then clears the draft and closes once the write has succeeded. Circulation
 * figures are shown but can't be edited.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { AddButton } from "@/admin/kit/AddButton";
import { CreatePanel } from "@/admin/kit/CreatePanel";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { InlineEditCell } from "@/admin/kit/InlineEditCell";
import { readNumber, readOptionalNumber } from "@/admin/kit/readNumber";
import { textFieldsOf } from "@/admin/kit/TextField";
import { TogglePill } from "@/admin/kit/TogglePill";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { useDraft } from "@/ui/useDraft";
import {
  formatPoints,
  pointTypeCreation,
  pointTypesQuery,
  pointTypeWrite,
  type PointType,
} from "../api/points";

type EditableField =
  | "type_name"
  | "description"
  | "default_validity_days"
  | "spend_priority"
  | "daily_earn_limit"
  | "max_balance";

/**
 * Makes an inline-edited column for one field. Text and number fields share it: a column is text
 * unless numeric is set.
 */
const edited = (
  title: string,
  field: EditableField,
  options: { numeric?: boolean; placeholder?: string; className?: string } = {},
): Column<PointType> => {
  const { numeric, placeholder, className = "w-24" } = options;
  return {
    title,
    // The two spreads leave a prop out altogether when its option isn't given, so the editor isn't
    // handed an explicit false or undefined. An edit of max_balance to 500 sends the type code and
    // max_balance 500, nothing else.
    cell: (row) => (
      <InlineEditCell
        label={`${title}：${row.type_code}`}
        value={row[field]}
        write={pointTypeWrite}
        input={(value) => ({ type_code: row.type_code, [field]: value })}
        {...(numeric && { numeric: "请输入数字，或留空" })}
        {...(placeholder && { placeholder })}
        className={className}
      />
    ),
  };
};

/**
 * Serves both flags of a type. The labels are optional: the spending column passes none, while the
 * active column names both states.
 */
const toggled = (
  title: string,
  field: "allow_spend" | "is_active",
  labels?: { yes: string; no: string },
): Column<PointType> => ({
  title,
  // Compared with true, so a missing flag is shown as off.
  cell: (row) => (
    <TogglePill
      label={`${title}：${row.type_code}`}
      value={row[field] === true}
      write={pointTypeWrite}
      input={(value) => ({ type_code: row.type_code, [field]: value })}
      {...labels}
    />
  ),
});

const COLUMNS: readonly Column<PointType>[] = [
  {
    title: "编码",
    // The badge needs an explicit false; a type whose flag is missing gets no badge.
    cell: ({ type_code, is_active }) => (
      <span className="flex items-center gap-2 font-mono text-xs">
        {type_code}
        {is_active === false && <Badge variant="outline">已停用</Badge>}
      </span>
    ),
  },
  edited("名称", "type_name", { className: "w-28" }),
  edited("说明", "description", { className: "w-44" }),
  edited("默认有效期(天)", "default_validity_days", { numeric: true, placeholder: "永久" }),
  edited("消费优先级", "spend_priority", { numeric: true }),
  edited("每日上限", "daily_earn_limit", { numeric: true, placeholder: "不限" }),
  edited("持有上限", "max_balance", { numeric: true, placeholder: "不限" }),
  toggled("可消费", "allow_spend"),
  toggled("启用", "is_active", { yes: "已启用", no: "已停用" }),
  {
    title: "当前流通",
    align: "right",
    // The pending amount stands apart from the circulating one and isn't added to it. With 100
    // circulating and 20 pending, the cell shows 100 followed by a note of +20; with none pending,
    // or no figure, the note is left out.
    cell: ({ circulating, pending_circulating }) => (
      <>
        {formatPoints(circulating)}
        {(pending_circulating ?? 0) > 0 && (
          <span className="text-xs text-muted-foreground">
            {`（+${formatPoints(pending_circulating)} 待确认）`}
          </span>
        )}
      </>
    ),
  },
];

/**
 * The code names the type in every write from the table, and is itself shown without an editor.
 */
const rowKey = ({ type_code }: PointType) => type_code;

/**
 * The priority starts at "0" so that it can be left alone. The daily and holding limits are
 * missing here and are set in the table after creation.
 */
const EMPTY_FORM = {
  type_code: "",
  type_name: "",
  description: "",
  default_validity_days: "",
  spend_priority: "0",
};

export default function AdminPointTypesPage() {
  const [isOpen, setOpen] = useState(false);
  const form = useDraft(EMPTY_FORM);
  const creation = useAction(pointTypeCreation, {
    done: "积分类型已创建",
    failed: messageFirst("创建失败"),
    // Called after success only, so a refused type can be corrected without typing it again.
    onDone: () => {
      form.reset();
      setOpen(false);
    },
  });
  const { value } = form;

  const create = () => {
    // A figure that can't be read throws while the argument is still being put together, so the
    // write never starts and the error's message is shown.
    try {
      // Fields are listed one by one because each needs its own conversion. A description of
      // blanks becomes null instead of an empty text. The priority falls back to 0 when the reader
      // gives null or undefined, while a typed 0 stays as it is.
      creation.run({
        type_code: value.type_code.trim(),
        type_name: value.type_name.trim(),
        description: value.description.trim() || null,
        default_validity_days: readOptionalNumber(value.default_validity_days),
        spend_priority: readNumber(value.spend_priority) ?? 0,
      });
    } catch (error) {
      void say("error", (error as Error).message);
    }
  };
  const input = textFieldsOf(value, form.change);

  return (
    <Page
      width="full"
      title="积分类型管理"
      description="有效期与上限只影响之后新发放的批次；已有流水的类型只能停用，不能删除。"
      actions={
        <AddButton isOpen={isOpen} onToggle={setOpen}>
          新建类型
        </AddButton>
      }
    >
      {isOpen && (
        <CreatePanel
          busy={creation.busy}
          disabled={!value.type_code.trim() || !value.type_name.trim()}
          onCreate={create}
        >
          {input("type_code", "编码（snake_case）", { isCode: true })}
          {input("type_name", "名称")}
          {input("description", "说明（可选）")}
          {input("default_validity_days", "默认有效期天数（空=永久）")}
          {input("spend_priority", "消费优先级")}
        </CreatePanel>
      )}
      <Loaded query={useQuery(pointTypesQuery())} failed={messageFirst("加载失败")}>
        {(types) => <DataTable columns={COLUMNS} rows={types} rowKey={rowKey} />}
      </Loaded>
    </Page>
  );
}
