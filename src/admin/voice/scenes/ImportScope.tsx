/*
 * Offers the choice of how much of a pack an import replaces: the whole pack, or only the
 * situations that occur in the draft. The caller holds the choice.
 */
import { useId } from "react";
import { RadioGroup } from "@/ui/RadioGroup";
import { SectionHead } from "@/ui/SectionHead";
import type { SceneImportScope } from "../api/scenePacks";

/**
 * The values are the ones sent with the dry run and the commit. "as const" keeps them as literals,
 * which lets the radio group hand them to onScope as a SceneImportScope and not as any string.
 */
const SCENE_IMPORT_SCOPES = [
  {
    value: "whole_pack",
    label: "整包替换",
    description: "文件即完整权威：文件中未出现的微场景将被删除，排序完全按文件顺序",
  },
  {
    value: "situations",
    label: "微场景分片替换",
    description: "只改动文件中出现的微场景；其他微场景保持原样与原排序",
  },
] as const;

interface ImportScopeProps {
  scope: SceneImportScope;
  onScope: (scope: SceneImportScope) => void;
  disabled: boolean;
}

export function ImportScope({ scope, onScope, disabled }: ImportScopeProps) {
  const titleId = useId();
  return (
    <section className="space-y-3">
      <SectionHead title="2. 导入范围" titleId={titleId} />
      <RadioGroup
        variant="card"
        aria-labelledby={titleId}
        options={SCENE_IMPORT_SCOPES}
        value={scope}
        onValueChange={onScope}
        disabled={disabled}
      />
    </section>
  );
}
