/*
 * Shows one parsed row in a dialog and lets the admin correct its part of speech, both meanings
 * and its frequency level. Edits gather in a draft started from the row, and the row itself is not
 * written to. Submitting hands the draft to onSave; code and word are shown read-only and are no
 * part of it.
 */
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";
import { useDraft } from "@/ui/useDraft";
import { WORD_SENSE_POS_KEYS } from "../api/answerFormat";
import type { ParsedSenseRow, RowFields } from "./parsedRows";

const POS_OPTIONS = WORD_SENSE_POS_KEYS.map((pos) => ({ value: pos, label: pos }));

/**
 * onSave gets just the draft fields, so the caller has to know which row is open. Saving does not
 * call onClose here; closing afterwards is up to the caller.
 */
interface ParsedRowEditorDialogProps {
  row: ParsedSenseRow;
  onSave: (fields: RowFields) => void;
  onClose: () => void;
}

export function ParsedRowEditorDialog({ row, onSave, onClose }: ParsedRowEditorDialogProps) {
  const {
    value: fields,
    change,
    isDirty,
  } = useDraft<RowFields>({
    // What is no part of speech cannot be shown as chosen.
    pos: POS_OPTIONS.some(({ value }) => value === row.pos) ? row.pos : "",
    meaning_cn: row.meaning_cn,
    meaning_en: row.meaning_en,
    frequency_level: row.frequency_level,
  });
  // Unsaved edits turn off dismissible, while the cancel button still calls onClose directly. The
  // frequency level stays text: inputMode only suggests a keyboard, so letters or an empty value
  // reach onSave as typed.
  return (
    <Dialog
      open
      onOpenChange={onClose}
      dismissible={!isDirty}
      title="编辑解析行"
      onSubmit={() => onSave(fields)}
      footer={
        <>
          <Button variant="outline" onClick={onClose}>
            取消
          </Button>
          <Button type="submit">保存并重新校验</Button>
        </>
      }
    >
      <div className="grid gap-4 sm:grid-cols-2">
        <Field label="编号">
          <Input readOnly value={row.code} />
        </Field>
        <Field label="单词">
          <Input readOnly value={row.word || "--"} />
        </Field>
        <Field label="词性">
          <Select
            placeholder="请选择词性"
            options={POS_OPTIONS}
            value={fields.pos}
            onValueChange={(pos) => change({ pos })}
          />
        </Field>
        <Field label="中文义项">
          <Input
            value={fields.meaning_cn}
            onChange={({ target }) => change({ meaning_cn: target.value })}
          />
        </Field>
        <Field label="英文提示" className="sm:col-span-2">
          <Input
            value={fields.meaning_en}
            onChange={({ target }) => change({ meaning_en: target.value })}
          />
        </Field>
        <Field label="频率等级">
          <Input
            inputMode="numeric"
            value={fields.frequency_level}
            onChange={({ target }) => change({ frequency_level: target.value })}
          />
        </Field>
      </div>
    </Dialog>
  );
}
