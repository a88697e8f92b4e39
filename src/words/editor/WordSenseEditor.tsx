import { Plus } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Select } from "@/ui/Select";
import { getPosLabel, normalizePosKey } from "../api/pos";
import { isStoredSenseId } from "../api/provisionalSenses";
import { SENSE_EDITOR_POS_OPTIONS, withRowKeys, type SenseRow } from "../api/senseRows";
import type { WordSenseUsage } from "../api/wordSenseService";
import { PosHeading } from "../senses/PosHeading";
import { SenseRowEditor } from "./SenseRowEditor";

interface WordSenseEditorProps {
  rows: readonly SenseRow[];
  /** Null when it is not known: then no stored sense can be deleted. */
  usage: WordSenseUsage | null;
  onChange: (rows: SenseRow[]) => void;
  onMerge: (from: SenseRow, into: SenseRow) => void;
  disabled: boolean;
}

const blankRow = (pos: string): SenseRow[] =>
  withRowKeys([
    {
      pos,
      meaning_cn: "",
      meaning_en: "",
      frequency_rank: 3,
      estimated_frequency_percent: null,
    },
  ]);

/** Edits a word's senses by part of speech. Saves nothing. */
export function WordSenseEditor(props: WordSenseEditorProps) {
  const { rows, usage, onChange, onMerge, disabled } = props;
  const { t, locale } = useI18n();

  const posKeys = [...new Set(rows.map(({ pos }) => normalizePosKey(pos)))];
  const storedRows = rows.filter(({ id }) => isStoredSenseId(id));
  const total = rows.reduce((sum, row) => sum + (Number(row.estimated_frequency_percent) || 0), 0);
  const isOff = rows.length > 0 && Math.abs(total - 100) > 1;

  return (
    <div className="space-y-6">
      {posKeys.map((pos) => (
        <section key={pos} className="space-y-2">
          <div className="flex items-center justify-between gap-3">
            <PosHeading pos={pos} />
            <Button
              variant="ghost"
              size="sm"
              disabled={disabled}
              onClick={() => onChange([...rows, ...blankRow(pos)])}
            >
              <Plus aria-hidden />
              {t("senseEditor.addSense")}
            </Button>
          </div>
          <ul className="space-y-3">
            {rows
              .filter((row) => normalizePosKey(row.pos) === pos)
              .map((row) => (
                <li key={row._key}>
                  <SenseRowEditor
                    row={row}
                    usage={usage}
                    mergeTargets={storedRows.filter(({ _key }) => _key !== row._key)}
                    onChange={(changes) =>
                      onChange(
                        rows.map((other) =>
                          other._key === row._key ? { ...other, ...changes } : other,
                        ),
                      )
                    }
                    onDelete={() => onChange(rows.filter(({ _key }) => _key !== row._key))}
                    onMerge={(into) => onMerge(row, into)}
                    disabled={disabled}
                  />
                </li>
              ))}
          </ul>
        </section>
      ))}
      <div className="flex flex-wrap items-center justify-between gap-3">
        <Select
          size="sm"
          value=""
          aria-label={t("senseEditor.addPos")}
          disabled={disabled}
          onValueChange={(pos) => pos && onChange([...rows, ...blankRow(pos)])}
          options={[
            { value: "", label: t("senseEditor.addPos") },
            ...SENSE_EDITOR_POS_OPTIONS.filter(
              (option) => !posKeys.includes(normalizePosKey(option)),
            ).map((option) => ({
              value: option,
              label: `${option} · ${getPosLabel(option, locale).label}`,
            })),
          ]}
          className="w-auto"
        />
        <p className={cn("text-sm tabular-nums", isOff ? "text-warning" : "text-muted-foreground")}>
          {t("senseEditor.percentTotal", { total: Math.round(total) })}
        </p>
      </div>
    </div>
  );
}
