import { Trash2 } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";
import { getSenseFrequencyRank } from "../api/frequency";
import { normalizePosKey } from "../api/pos";
import {
  SENSE_EDITOR_POS_OPTIONS,
  SENSE_FREQUENCY_LEVELS,
  type EditableSense,
  type SenseRow,
} from "../api/senseRows";
import type { WordSenseUsage } from "../api/wordSenseService";
import { mayBeInUse } from "./moduleDraft";
import { SenseUsageBadge } from "./SenseUsageBadge";

interface SenseRowEditorProps {
  row: SenseRow;
  usage: WordSenseUsage | null;
  /** The other stored senses. */
  mergeTargets: readonly SenseRow[];
  onChange: (changes: Partial<EditableSense>) => void;
  onDelete: () => void;
  onMerge: (into: SenseRow) => void;
  disabled: boolean;
}

/** The options spell some parts of speech in their own way and leave out others, such as "vt". */
function posOptions(posKey: string) {
  const own = SENSE_EDITOR_POS_OPTIONS.find((option) => normalizePosKey(option) === posKey);
  const options: string[] = own
    ? [...SENSE_EDITOR_POS_OPTIONS]
    : [posKey, ...SENSE_EDITOR_POS_OPTIONS];
  return { value: own ?? posKey, options: options.map((value) => ({ value, label: value })) };
}

export function SenseRowEditor(props: SenseRowEditorProps) {
  const { row, usage, mergeTargets, onChange, onDelete, onMerge, disabled } = props;
  const { t } = useI18n();
  const isBlocked = mayBeInUse(usage, row.id);
  const ownUsage = usage?.[row.id ?? ""];
  const deleteHint = t(isBlocked ? "senseEditor.deleteBlocked" : "senseEditor.deleteSense");

  return (
    <div className="flex flex-col gap-2 rounded-xl border border-border p-3">
      <div className="flex flex-wrap gap-2">
        <Select
          {...posOptions(normalizePosKey(row.pos))}
          onValueChange={(pos) => onChange({ pos })}
          aria-label="pos"
          disabled={disabled}
          className="w-24"
        />
        <Input
          value={row.meaning_cn ?? ""}
          onChange={(event) => onChange({ meaning_cn: event.target.value })}
          placeholder={t("senseEditor.meaningCnPlaceholder")}
          aria-label={t("senseEditor.meaningCnPlaceholder")}
          disabled={disabled}
          className="w-auto flex-1 basis-28"
        />
        {isBlocked && usage ? (
          <Select
            value=""
            onValueChange={(key) => {
              const into = mergeTargets.find(({ _key }) => _key === key);
              if (into) onMerge(into);
            }}
            options={[
              { value: "", label: t("senseEditor.mergeInto") },
              ...mergeTargets.map((target) => ({
                value: target._key,
                label: `${normalizePosKey(target.pos)} ${target.meaning_cn ?? ""}`,
              })),
            ]}
            aria-label={t("senseEditor.mergeInto")}
            title={t("senseEditor.mergeHint")}
            disabled={disabled || mergeTargets.length === 0}
            className="w-36"
          />
        ) : (
          // The tip stands around the button: a disabled one has none.
          <span title={deleteHint}>
            <Button
              variant="ghost"
              size="icon"
              aria-label={deleteHint}
              onClick={singly(onDelete)}
              disabled={disabled || isBlocked}
              className="text-muted-foreground hover:text-destructive"
            >
              <Trash2 aria-hidden />
            </Button>
          </span>
        )}
      </div>
      <div className="flex flex-wrap items-center gap-2">
        <Input
          value={row.meaning_en ?? ""}
          onChange={(event) => onChange({ meaning_en: event.target.value })}
          placeholder={t("senseEditor.meaningEnPlaceholder")}
          aria-label={t("senseEditor.meaningEnPlaceholder")}
          disabled={disabled}
          className="w-auto flex-1 basis-60"
        />
        <Select
          value={String(getSenseFrequencyRank(row))}
          onValueChange={(rank) => onChange({ frequency_rank: Number(rank) })}
          options={SENSE_FREQUENCY_LEVELS.map((level) => ({
            value: String(level),
            label: `${level} · ${t(`senseEditor.level${level}`)}`,
          }))}
          aria-label={t("senseEditor.levelHint")}
          title={t("senseEditor.levelHint")}
          disabled={disabled}
          className="w-36"
        />
        <span className="flex items-center gap-1.5 text-sm text-muted-foreground">
          <Input
            type="number"
            min={0}
            max={100}
            value={row.estimated_frequency_percent ?? ""}
            onChange={({ target }) =>
              onChange({
                estimated_frequency_percent: target.value === "" ? null : Number(target.value),
              })
            }
            aria-label="%"
            disabled={disabled}
            className="w-20"
          />
          %
        </span>
      </div>
      {(!row.id || ownUsage) && (
        <div className="flex flex-wrap gap-2 empty:hidden">
          {!row.id && <Badge variant="info">{t("senseEditor.newSense")}</Badge>}
          <SenseUsageBadge usage={ownUsage} />
        </div>
      )}
    </div>
  );
}
