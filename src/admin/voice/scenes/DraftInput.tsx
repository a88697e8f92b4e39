/*
 * Lets the draft be typed, pasted or loaded from a file, and says which pack it declares. It holds
 * no text itself: all three ways, and the button that clears, go through onText, so the page
 * parses the new text and forgets its report each time. Parsing happens outside, and this part
 * only shows the error and the key.
 */
import { Upload } from "lucide-react";
import { useId, useRef, type ChangeEvent } from "react";
import { say } from "@/platform/say";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { Textarea } from "@/ui/Textarea";
import type { ParsedDraft, ScenePackSummary } from "../api/scenePacks";
import { SCENE_DRAFT_TEMPLATE } from "./sceneDraft";

interface DraftInputProps {
  text: string;
  onText: (text: string) => void;
  /**
   * Belongs to the text above; the page derives it anew when the text changes.
   */
  parsed: ParsedDraft;
  /** Undefined until they are known: only then may a pack be missing. */
  packs: readonly ScenePackSummary[] | undefined;
  disabled: boolean;
}

export function DraftInput({ text, onText, parsed, packs, disabled }: DraftInputProps) {
  const titleId = useId();
  const file = useRef<HTMLInputElement>(null);
  // Reads a chosen file into the draft and replaces what was there. The handler is asynchronous,
  // so its own catch reports a failed read; the text then stays as it was.
  const read = async ({ target }: ChangeEvent<HTMLInputElement>) => {
    const [chosen] = target.files ?? [];
    // The chooser can deliver an empty list, and the draft is left alone then.
    if (!chosen) return;
    try {
      onText(await chosen.text());
      void say("success", `已读取 ${chosen.name}`);
    } catch (error) {
      void say("error", `读取文件失败：${(error as Error).message}`);
    }
    // The same file can be chosen again after it has been edited.
    target.value = "";
  };
  const { packKey } = parsed;
  // Undefined both when the pack does not exist and when the packs are not loaded yet. The text
  // below therefore tests packs as well before it says that there is no such pack.
  const pack = packs?.find((entry) => entry.packKey === packKey);

  // The file input is hidden and opened through the ref by the upload button. A parse error shows
  // only for a text that is not blank, so that an empty field does not greet the user with an
  // error. The line about the pack has three forms: found with its status and revision, absent
  // from a loaded list, or the key alone while the list is unknown.
  return (
    <section className="space-y-3">
      <SectionHead
        title="1. Draft v2 内容"
        titleId={titleId}
        actions={
          <div className="flex gap-2">
            <Button
              variant="outline"
              size="sm"
              disabled={disabled}
              onClick={() => file.current?.click()}
            >
              <Upload aria-hidden />
              上传 JSON
            </Button>
            <Button
              variant="ghost"
              size="sm"
              disabled={disabled || !text}
              onClick={() => onText("")}
            >
              清空
            </Button>
          </div>
        }
      />
      <input
        ref={file}
        type="file"
        hidden
        accept=".json,application/json"
        aria-labelledby={titleId}
        onChange={(event) => void read(event)}
      />
      <Textarea
        rows={12}
        spellCheck={false}
        aria-labelledby={titleId}
        className="font-mono text-xs"
        placeholder={SCENE_DRAFT_TEMPLATE}
        disabled={disabled}
        value={text}
        onChange={({ target }) => onText(target.value)}
      />
      {text.trim() && parsed.error && (
        <p role="alert" className="text-sm wrap-anywhere text-destructive">
          {parsed.error}
        </p>
      )}
      {packKey && (
        <p className="text-sm wrap-anywhere">
          文件声明的 pack_key：
          <strong className="font-mono">{packKey}</strong>
          {pack
            ? `　·　已存在（状态 ${pack.status ?? "—"}，draft_rev ${pack.draftRev ?? "—"}）`
            : packs && "　·　数据库中暂无此包"}
        </p>
      )}
    </section>
  );
}
