import { Plus, Trash2 } from "lucide-react";
import type { FormEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";
import { DIFFICULTY_LEVELS } from "../kit/DifficultyBadge";
import {
  ADD_WORD_PARTS_OF_SPEECH,
  withChangedMeaning,
  withNewMeaning,
  withoutMeaning,
  type AddWordForm,
  type AddWordMeaning,
} from "./addWordForm";

interface ManualWordFormProps {
  form: AddWordForm;
  onChange: (form: AddWordForm) => void;
  busy: boolean;
  onSubmit: () => void;
}

export function ManualWordForm({ form, onChange, busy, onSubmit }: ManualWordFormProps) {
  const { t } = useI18n();
  const canSubmit = form.word.trim() !== "" && !busy;
  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (canSubmit) onSubmit();
  };

  return (
    <form onSubmit={submit} className="space-y-5">
      <div className="grid grid-cols-2 gap-3">
        <Field label={t("dictionary.addWordDialog.wordLabel")}>
          <Input
            value={form.word}
            onChange={(event) => onChange({ ...form, word: event.target.value })}
            placeholder="e.g. example"
            autoCapitalize="none"
          />
        </Field>
        <Field label={t("dictionary.addWordDialog.phoneticLabel")}>
          <Input
            value={form.phonetic}
            onChange={(event) => onChange({ ...form, phonetic: event.target.value })}
            placeholder="/ɪɡˈzæmpəl/"
          />
        </Field>
      </div>
      <Field label={t("dictionary.addWordDialog.difficultyLabel")}>
        <Select
          value={form.difficulty}
          onValueChange={(value) =>
            onChange({ ...form, difficulty: value as AddWordForm["difficulty"] })
          }
          options={DIFFICULTY_LEVELS.map((value) => ({
            value,
            label: t(`dictionary.addWordDialog.${value}`),
          }))}
        />
      </Field>

      <div className="space-y-3">
        <div className="flex items-center justify-between">
          <h3 className="font-medium">{t("dictionary.addWordDialog.meaningsLabel")}</h3>
          <Button variant="outline" size="sm" onClick={() => onChange(withNewMeaning(form))}>
            <Plus aria-hidden />
            {t("dictionary.addWordDialog.addMeaning")}
          </Button>
        </div>
        {form.meanings.map((meaning, index) => (
          <MeaningFields
            // A meaning has no other identity than its place.
            key={index}
            title={t("dictionary.addWordDialog.meaningIndex", { index: index + 1 })}
            meaning={meaning}
            onChange={(changes) => onChange(withChangedMeaning(form, index, changes))}
            onRemove={
              form.meanings.length > 1 ? () => onChange(withoutMeaning(form, index)) : undefined
            }
          />
        ))}
      </div>

      <Button type="submit" size="lg" className="w-full" busy={busy} disabled={!canSubmit}>
        {busy ? t("dictionary.addWordDialog.submitAdding") : t("dictionary.addWord")}
      </Button>
    </form>
  );
}

interface MeaningFieldsProps {
  title: string;
  meaning: AddWordMeaning;
  onChange: (changes: Partial<AddWordMeaning>) => void;
  onRemove: (() => void) | undefined;
}

function MeaningFields({ title, meaning, onChange, onRemove }: MeaningFieldsProps) {
  const { t } = useI18n();
  const [example = { example_en: "", example_zh: "" }] = meaning.examples;
  const field = (
    label: string,
    value: string,
    changes: (text: string) => typeof meaning | object,
  ) => (
    <Field label={label}>
      <Input value={value} onChange={(event) => onChange(changes(event.target.value))} />
    </Field>
  );

  return (
    <fieldset
      aria-label={title}
      className="space-y-2.5 rounded-xl border border-border bg-muted/40 p-3.5"
    >
      <div className="flex min-h-9 items-center justify-between">
        <span className="text-sm font-medium">{title}</span>
        {onRemove && (
          <Button
            variant="ghost"
            size="sm"
            aria-label={`${t("common.delete")} ${title}`}
            onClick={singly(onRemove)}
          >
            <Trash2 aria-hidden />
          </Button>
        )}
      </div>
      <Select
        aria-label={title}
        value={meaning.part_of_speech}
        onValueChange={(value) =>
          onChange({ part_of_speech: value as AddWordMeaning["part_of_speech"] })
        }
        options={ADD_WORD_PARTS_OF_SPEECH.map((value) => ({
          value,
          label: t(`dictionary.pos.${value}`),
        }))}
      />
      {field("English definition", meaning.definition_en, (text) => ({ definition_en: text }))}
      {field("中文翻译", meaning.definition_zh, (text) => ({ definition_zh: text }))}
      {field("Example (EN)", example.example_en, (text) => ({
        examples: [{ ...example, example_en: text }],
      }))}
      {field("例句（中文）", example.example_zh, (text) => ({
        examples: [{ ...example, example_zh: text }],
      }))}
    </fieldset>
  );
}
