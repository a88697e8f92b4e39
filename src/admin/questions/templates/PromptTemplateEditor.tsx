/*
 * Edits the prompt text, which the parent owns: typing and the variable buttons both report
 * through `onPrompt`. Unsupported variables are worked out anew on each render and listed as a
 * warning; they do not stop the editing.
 */
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { Textarea } from "@/ui/Textarea";
import { findUnsupportedPromptVariables, PROMPT_VARIABLES } from "./templateVariables";
import { useVariableInsert } from "./useVariableInsert";
import { VariableButtons } from "./VariableButtons";

interface PromptTemplateEditorProps {
  prompt: string;
  onPrompt: (prompt: string) => void;
}

export function PromptTemplateEditor({ prompt, onPrompt }: PromptTemplateEditorProps) {
  // `area` is spread on the textarea before `value` and `onChange`, so those two win over props of
  // the same name.
  const { area, insert } = useVariableInsert(onPrompt);
  // Spelling must match exactly: `{{ batch_id }}` with inner spaces is listed.
  const unsupported = findUnsupportedPromptVariables(prompt);
  return (
    <SettingsCard
      title="1. Prompt 模板编辑"
      description="只管理 AI 生成 Prompt，不混入前台题干模板。"
    >
      <VariableButtons label="Prompt 变量" variables={PROMPT_VARIABLES} onInsert={insert} />
      {unsupported.length > 0 && (
        <p className="text-sm break-words text-destructive">
          不支持的 Prompt 变量：{unsupported.join("、")}
        </p>
      )}
      <Textarea
        {...area}
        aria-label="Prompt 模板"
        rows={12}
        spellCheck={false}
        className="font-mono text-sm"
        value={prompt}
        onChange={({ target }) => onPrompt(target.value)}
      />
      <p className="text-right text-sm text-muted-foreground tabular-nums">字数：{prompt.length}</p>
    </SettingsCard>
  );
}
