/*
 * Shows the registered model capabilities in a table and edits one of them in a card below it. Two
 * constant lists, the flags and the statuses, produce the table columns as well as the editor's
 * controls. Pressing a row's button stores its id; the row found by that id mounts the editor,
 * which works on a draft and sends it through capabilityWrite. The editor goes away when it is
 * closed or when its row leaves the list.
 */
import { useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { capabilityWrite, type ModelCapability } from "../api/modelCapabilities";

/**
 * An entry added here becomes a table column and a checkbox at once. The "as const" keeps each
 * field as a literal name, so the compiler can check row[field] against ModelCapability.
 */
const CAPABILITY_FLAGS = [
  { field: "supports_structured_output", label: "结构化输出" },
  { field: "supports_delivery_instructions", label: "交付指令" },
  { field: "supports_exact_text_mode", label: "精确文本" },
  { field: "supports_image", label: "图片输入" },
  { field: "returns_usage", label: "返回 usage" },
] as const;

/**
 * Each entry gives one column and one select. The Chinese option labels appear in the select
 * alone; the table prints the stored value, for example active and not 启用.
 */
const STATUSES = [
  {
    field: "lifecycle_status",
    label: "生命周期",
    options: [
      { value: "unverified_candidate", label: "候选未验证" },
      { value: "active", label: "启用" },
      { value: "inactive", label: "停用" },
      { value: "deprecated", label: "废弃" },
    ],
  },
  {
    field: "official_evidence_status",
    label: "官方证据",
    options: [
      { value: "not_reviewed", label: "未审阅" },
      { value: "verified", label: "已核验" },
      { value: "not_found", label: "未找到" },
    ],
  },
  {
    field: "runtime_probe_status",
    label: "运行 Probe",
    options: [
      { value: "not_run", label: "未运行" },
      { value: "passed", label: "通过" },
      { value: "failed", label: "失败" },
    ],
  },
] as const;

/**
 * The fixed columns stand around the generated ones: provider and endpoint first, then the
 * statuses and flags in the order of their lists, then the button.
 */
const capabilityColumns = (
  onEdit: (capability: ModelCapability) => void,
): Column<ModelCapability>[] => [
  {
    title: "Provider / 模型",
    cell: ({ provider, model }) => (
      <>
        {provider}
        <span className="block font-mono text-xs text-muted-foreground">{model}</span>
      </>
    ),
  },
  { title: "Endpoint", cell: ({ endpoint_type }) => endpoint_type },
  ...STATUSES.map(({ field, label }): Column<ModelCapability> => ({
    title: label,
    cell: (row) => row[field],
  })),
  ...CAPABILITY_FLAGS.map(({ field, label }): Column<ModelCapability> => ({
    title: label,
    // Only a stored true reads 是. False, null and a missing flag all read 否, and the editor's
    // checkbox applies the same test, so table and form agree.
    cell: (row) => (row[field] === true ? "是" : "否"),
  })),
  {
    title: "操作",
    stays: "right-0",
    cell: (row) => (
      <Button variant="outline" size="sm" onClick={() => onEdit(row)}>
        编辑
      </Button>
    ),
  },
];

const rowKey = ({ id }: ModelCapability) => id;

/** It opens below a table that may be longer than the window. */
const reveal = (editor: HTMLElement | null) => editor?.scrollIntoView({ block: "nearest" });

/**
 * The caller keys this by the capability's id. Pressing another row therefore mounts a new editor
 * whose draft begins with that row, and what was typed for the former one is dropped. Without the
 * key, React would keep the same editor and its state.
 */
function CapabilityEditor({ row, onClose }: { row: ModelCapability; onClose: () => void }) {
  const draft = useDraft(row);
  // Saving sends this whole object, untouched fields included, and not just the changes. A status
  // that is not set becomes an empty string for the select alone, so opening and saving does not
  // write one.
  const form = draft.value;
  const saving = useAction(capabilityWrite, {
    done: "能力记录已保存",
    failed: errorFirst("保存失败"),
    onReread: onClose,
  });
  // React calls reveal with the card when it mounts and with null when it goes, hence the optional
  // parameter use there. The function must stay outside the component: an inline one would be new
  // on each render, and React would call it again and scroll while someone types. "nearest" leaves
  // the window still if the card is already in full view.
  return (
    <Card ref={reveal} className="scroll-my-20">
      <CardContent className="space-y-4">
        <SectionHead
          title={`编辑 ${row.provider} / ${row.model}`}
          actions={
            <Button variant="ghost" size="sm" onClick={onClose}>
              关闭
            </Button>
          }
        />
        {/* What is typed while it saves would be lost when the editor closes. */}
        <fieldset disabled={saving.busy} className="min-w-0 space-y-4">
          <div className="grid gap-4 md:grid-cols-3">
            {STATUSES.map(({ field, label, options }) => (
              <Field key={field} label={label}>
                <Select
                  placeholder="未设置"
                  options={options}
                  value={form[field] ?? ""}
                  onValueChange={(value) => draft.change({ [field]: value })}
                />
              </Field>
            ))}
          </div>
          <TextField
            label="官方来源"
            value={form.official_source_reference ?? ""}
            onText={(text) => draft.change({ official_source_reference: text })}
          />
          <div className="flex flex-wrap gap-x-6 gap-y-2">
            {CAPABILITY_FLAGS.map(({ field, label }) => (
              <Checkbox
                key={field}
                label={label}
                checked={form[field] === true}
                onCheckedChange={(isOn) => draft.change({ [field]: isOn })}
              />
            ))}
          </div>
        </fieldset>
        <Button busy={saving.busy} onClick={() => saving.run(form)}>
          保存能力记录
        </Button>
      </CardContent>
    </Card>
  );
}

export function CapabilityRegistry({ capabilities }: { capabilities: readonly ModelCapability[] }) {
  // The id is stored and not the row, so that after a fresh load the editor and the marked row
  // refer to the entry in the new list.
  const [editedId, setEditedId] = useState<string | null>(null);
  // Undefined when nothing is being edited or the id is no longer listed; either way the editor is
  // not drawn.
  const edited = capabilities.find(({ id }) => id === editedId);
  // The empty dependency list is sound because React keeps setEditedId the same for the life of
  // the component. The columns are thus built once.
  const columns = useMemo(() => capabilityColumns(({ id }) => setEditedId(id)), []);
  return (
    <section className="space-y-3">
      <SectionHead
        title="模型能力注册表"
        description="能力按 Provider + 精确模型 + endpoint 隔离。任何能力为“是”时，官方证据必须已核验且运行 probe 必须通过。"
      />
      <div className="[&_table]:min-w-245">
        <DataTable columns={columns} rows={capabilities} rowKey={rowKey} selected={edited?.id} />
      </div>
      {edited && (
        <CapabilityEditor key={edited.id} row={edited} onClose={() => setEditedId(null)} />
      )}
    </section>
  );
}
