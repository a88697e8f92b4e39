import { Slider as SliderPrimitive } from "radix-ui";
import { cn } from "./cn";
import { useFieldGroup } from "./fieldContext";

interface SliderProps {
  value: number;
  onValueChange: (value: number) => void;
  onPointerDown?: () => void;
  /** The finger scrolls the page instead. What it has changed since it came down is not meant. */
  onPointerCancel?: () => void;
  /** Called once at the end of a drag or key press. */
  onValueCommit?: (value: number) => void;
  min?: number;
  max?: number;
  step?: number;
  disabled?: boolean;
  /** False where the value is no amount, such as one from -5 to 5. */
  filled?: boolean;
  /** What assistive technology reads for the value, such as "1.5×". */
  valueText?: string;
  "aria-label"?: string;
  className?: string;
}

export function Slider({
  value,
  onValueChange,
  onValueCommit,
  valueText,
  filled = true,
  className,
  "aria-label": label,
  ...props
}: SliderProps) {
  const { id, ...aria } = useFieldGroup({ "aria-label": label });
  return (
    <SliderPrimitive.Root
      {...props}
      // Swipes up and down scroll the page.
      style={{ touchAction: "pan-y" }}
      value={[value]}
      onValueChange={([next]) => next !== undefined && onValueChange(next)}
      onValueCommit={([next]) => next !== undefined && onValueCommit?.(next)}
      className={cn(
        "relative flex h-11 w-full items-center select-none data-disabled:opacity-50 md:h-8",
        className,
      )}
    >
      <SliderPrimitive.Track className="relative h-1.5 grow overflow-hidden rounded-full bg-input/60">
        {filled && <SliderPrimitive.Range className="absolute h-full bg-primary" />}
      </SliderPrimitive.Track>
      <SliderPrimitive.Thumb
        id={id}
        {...aria}
        aria-label={label}
        aria-valuetext={valueText}
        className="block size-5.5 rounded-full border-2 border-primary bg-card shadow-sm transition-shadow hover:ring-6 hover:ring-primary/12"
      />
    </SliderPrimitive.Root>
  );
}
