/*
 * Lets the user pick a question type and one of its prompt versions, and rename the version. It
 * holds no state: both selects hand the picked id to the desk, and whatever the desk then holds is
 * drawn. Renaming goes through `change`, the same way the other editors alter the content.
 */
import { TextField } from "@/admin/kit/TextField";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import type { QuestionType } from "../api/questionTypes";
import { QuestionTypeInfo } from "./QuestionTypeInfo";
import type { TemplateDesk } from "./useTemplateDesk";
import { promptVersionLabel } from "./versionRules";

interface QuestionTypeVersionPanelProps {
  /**
   * Offered by `name_cn`, or by `stable_key` where there is no name.
   */
  types: readonly QuestionType[];
  desk: TemplateDesk;
}

export function QuestionTypeVersionPanel({ types, desk }: QuestionTypeVersionPanelProps) {
  // `version` only tells which entry is selected, while the number and name shown come from
  // `content`, so a name being typed appears at once. An entry's label needs the type, so its bare
  // id stands in while there is none. The version number is read-only, hence the empty `onText`.
  const { type, versions, version, content, change } = desk;
  return (
    <Card>
      <CardContent className="space-y-4">
        <Field label="选择题型">
          <Select
            options={types.map(({ id, name_cn, stable_key }) => ({
              value: id,
              label: name_cn || stable_key,
            }))}
            value={type?.id ?? ""}
            onValueChange={desk.openType}
          />
        </Field>
        <QuestionTypeInfo type={type} />
        <section
          aria-label="当前 Prompt 版本管理"
          className="space-y-3 border-t border-border pt-4"
        >
          <h2 className="font-medium">当前 Prompt 版本管理</h2>
          <div className="grid gap-3 sm:grid-cols-[minmax(0,1fr)_7rem] lg:grid-cols-[minmax(0,1fr)_7rem_minmax(0,1fr)] xl:grid-cols-[minmax(0,1fr)_7rem]">
            <Field label="当前版本">
              <Select
                placeholder="—"
                options={versions.map((entry) => ({
                  value: entry.id,
                  label: type ? promptVersionLabel(entry, type) : entry.id,
                }))}
                value={version?.id ?? ""}
                onValueChange={desk.openVersion}
              />
            </Field>
            <TextField label="版本号" readOnly value={content.version_no} onText={() => {}} />
            <TextField
              label="版本名称"
              className="sm:col-span-2 lg:col-span-1 xl:col-span-2"
              placeholder="中文选英文 - 基础版 v1.1.0"
              value={content.version_name}
              onText={(version_name) => change({ version_name })}
            />
          </div>
        </section>
      </CardContent>
    </Card>
  );
}
