/*
 * Shows the samples as a table in which a press on a row chooses it, while buttons of its own
 * edit, copy or delete it. The choice belongs to the parent; the record being edited is kept here
 * and opens the editor above the table. Deleting touches both: it takes back the choice and closes
 * the editor where they were on that sample.
 */
import { Plus, Trash2 } from "lucide-react";
import { useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { WorkedOffRows } from "@/admin/kit/WorkedOffRows";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import {
  sampleCopy,
  sampleDeletion,
  sampleSeeding,
  SPEECH_LAB_SAMPLE_DEFAULTS,
  type SpeechLabSample,
} from "../api/speechLab";
import { SpeechLabSampleEditor } from "./SpeechLabSampleEditor";

interface SampleActionsProps {
  sample: SpeechLabSample;
  onEdit: (sample: SpeechLabSample) => void;
  onDeleted: (id: string) => void;
}

/**
 * Made once for each row, so a copy or deletion under way turns only the button of its own row
 * busy.
 */
function SampleActions({ sample, onEdit, onDeleted }: SampleActionsProps) {
  const copy = useAction(sampleCopy, { failed: errorFirst("复制失败") });
  const deletion = useAction(sampleDeletion, {
    failed: errorFirst("删除失败"),
    // Not reached when the deletion fails, so the choice and the editor then stay as they are.
    onDone: () => onDeleted(sample.id),
  });
  return (
    // Above the button that reaches over the whole row.
    <span className="relative flex gap-2">
      <Button variant="outline" size="sm" onClick={() => onEdit(sample)}>
        编辑
      </Button>
      <Button variant="outline" size="sm" once busy={copy.busy} onClick={() => copy.run(sample.id)}>
        复制
      </Button>
      <Button
        variant="outline"
        size="sm"
        aria-label="删除"
        className="text-destructive"
        once
        busy={deletion.busy}
        onClick={() => deletion.run(sample.id)}
      >
        <Trash2 aria-hidden />
      </Button>
    </span>
  );
}

/**
 * Kept outside the component, so that the table is given the same function at each render.
 */
const rowKey = ({ id }: SpeechLabSample) => id;

interface SamplesProps {
  samples: readonly SpeechLabSample[];
  /**
   * Undefined when nothing is chosen, and also when the chosen id is not among the loaded rows.
   */
  selectedId: string | undefined;
  onSelect: (id: string | null) => void;
}

export function Samples({ samples, selectedId, onSelect }: SamplesProps) {
  // Null closes the editor. A record without an id is a new sample and gets the key “new”; a
  // change of key mounts the editor afresh, so nothing typed for one sample is carried over to
  // another. For a known id the editor is handed the row from the current list, and this copy only
  // if there is none.
  const [edited, setEdited] = useState<Partial<SpeechLabSample> | null>(null);
  const seeding = useAction(sampleSeeding, {
    done: ({ seeded }) => `内置测试集：新增 ${seeded ?? 0} 条`,
    failed: errorFirst("导入失败"),
  });
  // The cells close over the choice and onSelect, so both have to be dependencies. Opening or
  // closing the editor alone leaves the columns as they are.
  const columns = useMemo<Column<SpeechLabSample>[]>(
    () => [
      { title: "场景", cell: ({ scene_label }) => scene_label, className: "min-w-16" },
      { title: "角色", cell: ({ role_label }) => role_label, className: "min-w-16" },
      {
        title: "台词",
        // The button's ::after box is placed against its nearest positioned ancestor, so giving
        // the cell a position would shrink the area to that cell. Being a real button, it can also
        // be reached by keyboard, which a click handler on the row would not offer.
        cell: ({ id, text }) => (
          // Reaches over the whole row.
          <button
            type="button"
            title={text ?? ""}
            className="block text-left after:absolute after:inset-0"
            onClick={() => onSelect(id)}
          >
            <span className="block max-w-96 truncate">{text || "—"}</span>
          </button>
        ),
      },
      {
        title: "intent / emotion",
        className: "font-mono text-xs",
        cell: ({ delivery_intent, emotion }) => `${delivery_intent ?? "—"} / ${emotion ?? "—"}`,
      },
      { title: "生成数", align: "right", cell: ({ generation_count }) => generation_count },
      {
        title: "操作",
        // The updater form looks at the record that is open when the deletion ends, not when it
        // began. If sample 1 is being deleted and sample 2 is opened meanwhile, the editor for 2
        // stays.
        cell: (sample) => (
          <SampleActions
            sample={sample}
            onEdit={setEdited}
            onDeleted={(id) => {
              if (id === selectedId) onSelect(null);
              // Saving what is gone could pass for a success.
              setEdited((record) => (record?.id === id ? null : record));
            }}
          />
        ),
      },
    ],
    [onSelect, selectedId],
  );
  return (
    <section className="space-y-4">
      <SectionHead
        title="A · 测试样本"
        actions={
          <div className="flex flex-wrap justify-end gap-2">
            <Button size="sm" onClick={() => setEdited(SPEECH_LAB_SAMPLE_DEFAULTS)}>
              <Plus aria-hidden />
              新建
            </Button>
            <Button variant="outline" size="sm" busy={seeding.busy} onClick={() => seeding.run()}>
              导入内置测试集（餐馆 ×6）
            </Button>
          </div>
        }
      />
      {edited && (
        <SpeechLabSampleEditor
          key={edited.id ?? "new"}
          record={samples.find(({ id }) => id === edited.id) ?? edited}
          onClose={() => setEdited(null)}
        />
      )}
      {/* A frame of its own: growing in the page, it would push the route below out of reach. */}
      <WorkedOffRows items={samples}>
        <DataTable
          frame="max-h-[50dvh]"
          columns={columns}
          rows={samples}
          rowKey={rowKey}
          selected={selectedId}
        />
      </WorkedOffRows>
    </section>
  );
}
