/*
 * Manages the stem templates of the version on the desk: list, add, copy, edit, delete and
 * preview, with the option display forms below. The stems live in the desk's content, and each
 * operation passes a new array to `change`. The only local state is the selected index, from which
 * the selected stem is derived on each render. Handlers find that stem by object identity, so
 * existing stems must be replaced and never mutated.
 */
import { useState } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Markdown } from "@/ui/Markdown";
import type { StemTemplate } from "../api/questionTypes";
import { defaultStemText } from "../model/defaultTemplates";
import { OptionDisplayForms } from "./OptionDisplayForms";
import { StemEditor } from "./StemEditor";
import { renderStemTemplate, STEM_PREVIEW_SAMPLE } from "./templateVariables";
import type { TemplateDesk } from "./useTemplateDesk";
import { findStemErrors } from "./versionRules";

interface StemListProps {
  stems: readonly StemTemplate[];
  /**
   * Must be the very object from `stems`, as the highlight compares by identity.
   */
  selected: StemTemplate | undefined;
  /**
   * Passes the place in the list and not the id, so stems that share an id can still be told
   * apart; the item keys include the index for the same reason.
   */
  onSelect: (index: number) => void;
}

function StemList({ stems, selected, onSelect }: StemListProps) {
  return (
    <ul aria-label="题干模板列表" className="space-y-1.5">
      {stems.map((stem, index) => (
        <li key={`${stem.id} ${index}`}>
          <button
            type="button"
            aria-current={stem === selected || undefined}
            onClick={() => onSelect(index)}
            className={cn(
              "w-full rounded-lg border border-border px-3 py-2 text-left text-sm hover:bg-accent",
              stem === selected && "border-primary bg-primary/5",
            )}
          >
            <span className="block truncate text-xs text-muted-foreground">
              <span className="font-mono">{stem.id}</span> {stem.status || "draft"}｜权重{" "}
              {stem.weight ?? 1}
            </span>
            <span className="line-clamp-2 break-words whitespace-pre-line">{stem.text}</span>
          </button>
        </li>
      ))}
    </ul>
  );
}

/** Give it the version's id as `key`: another version begins with its first stem. */
export function StemTemplatePanel({ desk }: { desk: TemplateDesk }) {
  const { type, content, change } = desk;
  const stems = content.stem_templates;
  const [index, setIndex] = useState(0);
  // An index past the end falls back to the first stem. With an empty list this is undefined, and
  // the editor and preview are left out.
  const selected = stems[index] ?? stems[0];
  const handler = type?.handler_key;
  // Counted over the whole list, so errors in stems that are not selected show up too.
  const errorCount = findStemErrors(stems, handler).length;

  // Serves both new and copied stems. A copy passes the whole selected stem, so `fields` is spread
  // first and the fresh id and times replace the old ones; text, weight and status carry over.
  const add = (fields: Pick<StemTemplate, "text" | "weight" | "status">) => {
    const now = new Date();
    const time = now.toISOString();
    const id = `stem_${now.getTime()}`;
    change({ stem_templates: [...stems, { ...fields, id, created_at: time, updated_at: time }] });
    // `stems` is still the list from before the addition, so its length is the new stem's index:
    // with 3 stems the new one lands at 3.
    setIndex(stems.length);
  };
  // An active stem has to be given another status first, so a stem in use cannot vanish in one
  // press.
  const remove = () => {
    if (selected?.status === "active") {
      void say("error", "active 题干请先停用再删除");
      return;
    }
    // Filters by identity, so another stem with the same id stays.
    change({ stem_templates: stems.filter((stem) => stem !== selected) });
    setIndex(0);
  };
  // Puts a new object in the same place. Index and id do not change, so the selection holds and
  // the editor keeps its `key`, without remounting at each keystroke. `updated_at` comes last and
  // overrides one in `fields`.
  const edit = (fields: Partial<StemTemplate>) => {
    const changes = { ...fields, updated_at: new Date().toISOString() };
    change({
      stem_templates: stems.map((stem) => (stem === selected ? { ...stem, ...changes } : stem)),
    });
  };

  return (
    <SettingsCard
      title="前台题干模板"
      description="题干模板与选项展示形态随 Prompt 版本保存、发布和快照。"
    >
      <div className="flex flex-wrap items-center gap-2">
        <h3 className="mr-auto font-medium">题干模板列表</h3>
        <Button
          variant="outline"
          size="sm"
          once
          onClick={() =>
            add({ text: defaultStemText(type?.stable_key ?? ""), weight: 1, status: "draft" })
          }
        >
          新增题干
        </Button>
        <Button
          variant="outline"
          size="sm"
          once
          disabled={!selected}
          onClick={() => selected && add(selected)}
        >
          复制题干
        </Button>
      </div>
      <StemList stems={stems} selected={selected} onSelect={setIndex} />
      {selected && (
        <>
          <StemEditor
            key={`${selected.id} ${stems.indexOf(selected)}`}
            stem={selected}
            handler={handler}
            onChange={edit}
            onRemove={remove}
          />
          <section aria-label="题干预览" className="space-y-2">
            <h3 className="font-medium">题干预览</h3>
            <Markdown className="rounded-lg bg-muted/60 px-4 py-3">
              {renderStemTemplate(selected.text, STEM_PREVIEW_SAMPLE)}
            </Markdown>
          </section>
        </>
      )}
      {errorCount > 0 && (
        <p className="text-sm text-destructive">发布前需修复 {errorCount} 个题干变量错误。</p>
      )}
      <OptionDisplayForms
        forms={content.option_display_templates}
        onForms={(option_display_templates) => change({ option_display_templates })}
      />
    </SettingsCard>
  );
}
