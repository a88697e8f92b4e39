/*
 * Shows a scrolling group of checkboxes for picking several values. It keeps no state: each click
 * hands a complete new list to onChange, and the parent passes it back as chosen.
 */
import { Checkbox } from "@/ui/Checkbox";
import { cn } from "@/ui/cn";

interface CheckListProps {
  label: string;
  hint: string;
  /** Stands in place of options. */
  empty?: string;
  /**
   * Values serve as keys and as identity, so they must be unique within the list.
   */
  options: readonly { value: string; label: string }[];
  chosen: readonly string[];
  /**
   * A newly ticked value is added at the end, so the list follows the order of clicks and not that
   * of the options.
   */
  onChange: (chosen: readonly string[]) => void;
  /** Short options stand side by side. */
  inline?: boolean;
  /** Offers to choose all at once. */
  canTakeAll?: boolean;
}

/** Several choices out of many. */
export function CheckList(props: CheckListProps) {
  const { label, hint, empty, options, chosen, onChange, inline = false, canTakeAll } = props;
  // Compares counts only, so chosen must hold no duplicates and no values from outside the
  // options. With 3 of 5 chosen the box for all is half ticked and a click takes all 5; with 5 of
  // 5 a click clears them.
  const hasAll = options.length > 0 && chosen.length === options.length;
  return (
    <fieldset className="min-w-0 space-y-1.5">
      <legend className="text-sm font-medium">{label}</legend>
      <div
        className={cn(
          "max-h-60 overflow-y-auto rounded-lg border border-border px-3 py-1",
          inline && "grid grid-cols-[repeat(auto-fill,minmax(5.5rem,1fr))]",
        )}
      >
        {options.length === 0 && <p className="py-2 text-sm text-muted-foreground">{empty}</p>}
        {canTakeAll && options.length > 1 && (
          <Checkbox
            label="全选"
            checked={hasAll || (chosen.length > 0 && "indeterminate")}
            onCheckedChange={() => onChange(hasAll ? [] : options.map(({ value }) => value))}
          />
        )}
        {options.map(({ value, label: text }) => (
          <Checkbox
            key={value}
            label={text}
            checked={chosen.includes(value)}
            onCheckedChange={(checked) =>
              onChange(checked ? [...chosen, value] : chosen.filter((other) => other !== value))
            }
          />
        ))}
      </div>
      <p className="text-sm text-muted-foreground tabular-nums">{hint}</p>
    </fieldset>
  );
}
