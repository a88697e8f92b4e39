import { cn } from "@/ui/cn";
import { Input } from "@/ui/Input";
import { isComposing } from "@/ui/isComposing";
import { readNumber } from "./readNumber";
import { useCellSave, type CellSave } from "./useCellSave";

type CellValue = string | number | null;

interface InlineEditCellProps<Input> extends CellSave<CellValue, Input> {
  /** For assistive technology: the column and the row. */
  label: string;
  value: CellValue | undefined;
  /** Saves numbers, and tells this about a text that is none. */
  numeric?: string;
  /** An emptied cell returns to what is stored. */
  required?: boolean;
  /** Blanks around the text are part of it. */
  asTyped?: boolean;
  placeholder?: string;
  /** The width, such as "w-20". */
  className?: string;
}

/** One field of a row, saved when it is left. An emptied cell saves null. */
export function InlineEditCell<Input>(props: InlineEditCellProps<Input>) {
  const {
    label,
    numeric,
    required = false,
    asTyped = false,
    placeholder = "—",
    className,
    ...cell
  } = props;
  const read = (typed: string): CellValue => {
    if (asTyped) return typed;
    const text = typed.trim();
    if (!text) return required ? (cell.value ?? null) : null;
    if (numeric === undefined) return text;
    const number = readNumber(text);
    if (number === null) throw new Error(numeric);
    return number;
  };
  const edit = useCellSave({ ...cell, read });
  return <CellInput {...edit} {...{ label, placeholder, className }} />;
}

interface PositiveNumberCellProps<Input> extends CellSave<number, Input> {
  label: string;
  value: string | number | null | undefined;
}

/** A setting that has to be more than 0. */
export function PositiveNumberCell<Input>({ label, ...cell }: PositiveNumberCellProps<Input>) {
  const read = (typed: string) => {
    const number = readNumber(typed);
    if (number === null || number <= 0) throw new Error("请输入正数");
    return number;
  };
  const edit = useCellSave({ ...cell, read });
  return <CellInput {...edit} label={label} className="w-24" />;
}

interface CellInputProps {
  label: string;
  placeholder?: string;
  className?: string | undefined;
  text: string;
  setText: (text: string) => void;
  undo: () => void;
  save: () => void;
  busy: boolean;
}

function CellInput(props: CellInputProps) {
  const { label, className, text, setText, undo, save, busy, placeholder } = props;
  return (
    <Input
      aria-label={label}
      placeholder={placeholder}
      value={text}
      disabled={busy}
      onChange={({ target }) => setText(target.value)}
      onBlur={save}
      onKeyDown={(event) => {
        if (isComposing(event)) return;
        if (event.key === "Enter") event.currentTarget.blur();
        if (event.key === "Escape") undo();
      }}
      className={cn("h-8 w-20 px-2 text-sm md:h-7", className)}
    />
  );
}
