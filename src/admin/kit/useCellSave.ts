import { useState } from "react";
import type { Write } from "@/api/write";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { messageFirst } from "./errorText";

/** How one field of a row is saved. */
export interface CellSave<Value, Input> {
  write: Write<Input, object>;
  /** What `write` takes, for the new value of this field. */
  input: (value: Value) => Input;
  /** Said when it has been saved; usually the cell itself tells enough. */
  done?: string;
  /** What a failure reads like. */
  failed?: (error: Error) => string;
  /** What could not be saved stays in the cell, to be tried again. */
  keepsTyped?: boolean;
}

const asText = (value: unknown) => (value ?? "") as string | number;

interface CellText<Value, Input> extends CellSave<Value, Input> {
  value: string | number | null | undefined;
  /** Reads what was typed; throws an `Error` whose message tells what is wrong with it. */
  read: (typed: string) => Value;
}

/** The text of a cell that saves when it is left, and returns to the stored value when it cannot. */
export function useCellSave<Value, Input>(cell: CellText<Value, Input>) {
  const stored = String(asText(cell.value));
  const [text, setText] = useState(stored);
  const [shown, setShown] = useState(stored);
  // The rows have been read again: the cell must not go on to save a stale entry.
  if (stored !== shown) {
    setShown(stored);
    setText(stored);
  }
  const action = useAction(cell.write, {
    ...(cell.done !== undefined && { done: cell.done }),
    failed: cell.failed ?? messageFirst("保存失败"),
    onFailed: () => {
      if (!cell.keepsTyped) setText(stored);
      return false;
    },
  });

  const save = () => {
    if (text === stored) return;
    try {
      const value = cell.read(text);
      const next = String(asText(value));
      setText(next);
      if (next !== stored) action.run(cell.input(value));
    } catch (error) {
      setText(stored);
      void say("error", (error as Error).message);
    }
  };
  return { text, setText, undo: () => setText(stored), save, busy: action.busy };
}
