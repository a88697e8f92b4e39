/*
 * Shows one learner attribute as it is stored and, below that, the controls to change it. The card
 * keeps no state: the typed value and confidence come in as entry, and every edit goes back up
 * through onEntry. The definition decides whether the value is picked from a list or typed as
 * text. Saving and deleting are left to the parent, which also reports whether either is under
 * way.
 */
import { Trash2 } from "lucide-react";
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

/**
 * A key that is not listed here is used as the card's title itself, so a new attribute appears
 * without a change to this map, though untranslated.
 */
const LEARNER_PROFILE_ATTRIBUTE_LABEL_KEYS = new Map<string, MessageKey>([
  ["speaking_level", "adminLearnerProfiles.attribute.speakingLevel"],
  ["vocabulary_level", "adminLearnerProfiles.attribute.vocabularyLevel"],
  ["learning_goal", "adminLearnerProfiles.attribute.learningGoal"],
  ["interests", "adminLearnerProfiles.attribute.interests"],
  ["address_preference", "adminLearnerProfiles.attribute.addressPreference"],
  ["scenario_preference", "adminLearnerProfiles.attribute.scenarioPreference"],
]);

/**
 * These values are stored and also form the end of a message key, so adding one calls for a
 * matching text under adminLearnerProfiles.confidence.
 */
const CONFIDENCES = ["low", "medium", "high"];
/** One that nobody knows yet shows as its key. */
const confidenceKey = (value: string) => `adminLearnerProfiles.confidence.${value}` as MessageKey;

/**
 * Any source other than the two named ones, including none at all, gets the "not set" badge. That
 * also covers an attribute with nothing stored, for which the card passes undefined.
 */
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

/**
 * The part of an attribute that can be edited. Both fields are always strings, so the controls
 * never switch between having a value and having none.
 */
export interface AttributeEntry {
  value: string;
  confidence: string;
}

interface LearnerProfileAttributeCardProps {
  definition: AttributeDefinition;
  /**
   * What the server holds, apart from the edits. It feeds the badge and the list of facts, and
   * without it there is no delete button.
   */
  stored: LearnerProfileAttribute | null | undefined;
  /**
   * The current draft, which may differ from stored until it is saved.
   */
  entry: AttributeEntry;
  /**
   * Receives the whole entry each time and not just the changed field, so the parent can replace
   * the old one.
   */
  onEntry: (entry: AttributeEntry) => void;
  /**
   * Shows the save button as busy; it does not lock the value or confidence controls.
   */
  isSaving: boolean;
  /**
   * Takes no arguments, because the parent already holds the entry. The button is disabled while
   * the value is empty or only spaces; that trim serves the check alone and does not alter the
   * text.
   */
  onSave: () => void;
  isDeleting: boolean;
  /**
   * Reachable only where something is stored, so text that was merely typed cannot be deleted this
   * way.
   */
  onDelete: () => void;
}

export function LearnerProfileAttributeCard(props: LearnerProfileAttributeCardProps) {
  const { definition, stored, entry, onEntry, isSaving, onSave, isDeleting, onDelete } = props;
  const { t, locale } = useI18n();
  // Fills up a partial edit from the current entry. With "B1" and "low" at hand, changing the
  // confidence to "high" passes on "B1" and "high", so the value is not lost.
  const change = (changes: Partial<AttributeEntry>) => onEntry({ ...entry, ...changes });
  // An "enum" type gives a Select with an empty choice first, followed by allowed_values; every
  // other type gives a Textarea. The counter belongs to the text form only: 12 characters with a
  // max_length of 200 show "12/200". A max_length of 0 or none sets no limit on typing.
  const { key, value_type, allowed_values, max_length, description } = definition;
  const labelKey = LEARNER_PROFILE_ATTRIBUTE_LABEL_KEYS.get(key);
  // Read from stored and not from entry, so the old values stay in view while new ones are typed.
  // Each name is also the last part of a message key, and the const assertion keeps the names
  // literal so that the built key can be type-checked. Missing values and confidences show a dash.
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
          hint={value_type !== "enum" && max_length && `${entry.value.length}/${max_length}`}
        >
          {value_type === "enum" ? (
            <Select
              options={withStored(
                [
                  { value: "", label: t("adminLearnerProfiles.selectValue") },
                  ...(allowed_values ?? []).map((value) => ({ value, label: value })),
                ],
                entry.value,
              )}
              value={entry.value}
              onValueChange={(value) => change({ value })}
            />
          ) : (
            <Textarea
              rows={2}
              maxLength={max_length || undefined}
              placeholder={t("adminLearnerProfiles.valuePlaceholder")}
              value={entry.value}
              onChange={({ target }) => change({ value: target.value })}
            />
          )}
        </Field>
        <Field label={t("adminLearnerProfiles.confidence")}>
          <Select
            options={withStored(
              CONFIDENCES.map((value) => ({ value, label: t(confidenceKey(value)) })),
              entry.confidence,
            )}
            value={entry.confidence}
            onValueChange={(confidence) => change({ confidence })}
          />
        </Field>
        <div className="flex gap-2.5">
          <Button once busy={isSaving} disabled={!entry.value.trim()} onClick={onSave}>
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
