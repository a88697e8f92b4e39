import { Trash2 } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Textarea } from "@/ui/Textarea";
import type { AttributeDefinition, LearnerProfileAttribute } from "../api/learnerProfiles";
import { withStored } from "../withStored";
import { formatProfileTimestamp } from "./formatProfileTimestamp";

const LEARNER_PROFILE_ATTRIBUTE_LABEL_KEYS = new Map<string, MessageKey>([
  ["speaking_level", "adminLearnerProfiles.attribute.speakingLevel"],
  ["vocabulary_level", "adminLearnerProfiles.attribute.vocabularyLevel"],
  ["learning_goal", "adminLearnerProfiles.attribute.learningGoal"],
  ["interests", "adminLearnerProfiles.attribute.interests"],
  ["address_preference", "adminLearnerProfiles.attribute.addressPreference"],
  ["scenario_preference", "adminLearnerProfiles.attribute.scenarioPreference"],
]);

const CONFIDENCES = ["low", "medium", "high"];
/** One that nobody knows yet shows as its key. */
const confidenceKey = (value: string) => `adminLearnerProfiles.confidence.${value}` as MessageKey;

function LearnerProfileSourceBadge({ source }: Pick<LearnerProfileAttribute, "source">) {
  const { t } = useI18n();
  if (source === "user") {
    return <Badge variant="success">{t("adminLearnerProfiles.source.user")}</Badge>;
  }
  if (source === "ai_inferred") {
    return <Badge variant="info">{t("adminLearnerProfiles.source.aiInferred")}</Badge>;
  }
  return <Badge variant="outline">{t("adminLearnerProfiles.source.notSet")}</Badge>;
}

interface AttributeEntry {
  value: string;
  confidence: string;
}

/** What is typed holds for the entry that it was typed over: a new one shows as it is stored. */
function useEntry(stored: LearnerProfileAttribute | null | undefined) {
  const [typed, setTyped] = useState<{ over: typeof stored; entry: AttributeEntry } | null>(null);
  const entry =
    typed && typed.over === stored
      ? typed.entry
      : { value: stored?.value ?? "", confidence: stored?.confidence || "medium" };
  const change = (changes: Partial<AttributeEntry>) =>
    setTyped({ over: stored, entry: { ...entry, ...changes } });
  return [entry, change] as const;
}

interface LearnerProfileAttributeCardProps {
  definition: AttributeDefinition;
  stored: LearnerProfileAttribute | null | undefined;
  isSaving: boolean;
  onSave: (entry: AttributeEntry) => void;
  isDeleting: boolean;
  onDelete: () => void;
}

export function LearnerProfileAttributeCard(props: LearnerProfileAttributeCardProps) {
  const { definition, stored, isSaving, onSave, isDeleting, onDelete } = props;
  const { t, locale } = useI18n();
  const [draft, change] = useEntry(stored);
  const { key, value_type, allowed_values, max_length, description } = definition;
  const labelKey = LEARNER_PROFILE_ATTRIBUTE_LABEL_KEYS.get(key);
  const facts = [
    ["value", stored?.value || "—"],
    ["confidence", stored?.confidence ? t(confidenceKey(stored.confidence)) : "—"],
    ["updatedAt", formatProfileTimestamp(stored?.updated_at, locale)],
  ] as const;

  return (
    <Card>
      <CardContent className="space-y-4">
        <SectionHead
          title={labelKey ? t(labelKey) : key}
          description={description}
          actions={<LearnerProfileSourceBadge source={stored?.source} />}
        />
        <dl className="grid grid-cols-3 gap-3 text-sm">
          {facts.map(([name, text]) => (
            <div key={name} className="min-w-0">
              <dt className="text-xs text-muted-foreground">{t(`adminLearnerProfiles.${name}`)}</dt>
              <dd className="wrap-anywhere">{text}</dd>
            </div>
          ))}
        </dl>
        <Field
          label={t("adminLearnerProfiles.editValue")}
          hint={value_type !== "enum" && max_length && `${draft.value.length}/${max_length}`}
        >
          {value_type === "enum" ? (
            <Select
              options={withStored(
                [
                  { value: "", label: t("adminLearnerProfiles.selectValue") },
                  ...(allowed_values ?? []).map((value) => ({ value, label: value })),
                ],
                draft.value,
              )}
              value={draft.value}
              onValueChange={(value) => change({ value })}
            />
          ) : (
            <Textarea
              rows={2}
              maxLength={max_length || undefined}
              placeholder={t("adminLearnerProfiles.valuePlaceholder")}
              value={draft.value}
              onChange={({ target }) => change({ value: target.value })}
            />
          )}
        </Field>
        <Field label={t("adminLearnerProfiles.confidence")}>
          <Select
            options={withStored(
              CONFIDENCES.map((value) => ({ value, label: t(confidenceKey(value)) })),
              draft.confidence,
            )}
            value={draft.confidence}
            onValueChange={(confidence) => change({ confidence })}
          />
        </Field>
        <div className="flex gap-2.5">
          <Button busy={isSaving} disabled={!draft.value.trim()} onClick={() => onSave(draft)}>
            {t("common.save")}
          </Button>
          {stored && (
            <Button variant="outline" busy={isDeleting} onClick={onDelete}>
              <Trash2 aria-hidden />
              {t("common.delete")}
            </Button>
          )}
        </div>
      </CardContent>
    </Card>
  );
}
