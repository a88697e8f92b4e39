import { Slider as SliderPrimitive } from "radix-ui";
import { useFieldGroup } from "./fieldContext";

interface SliderProps {
  value: number;
  onValueChange: (value: number) => void;
  onPointerDown?: () => void;
  /** The finger scrolls the page instead. What it has changed since it came down is not meant. */
  onPointerCancel?: () => void;
  min?: number;
  max?: number;
  /** False where the value is no amount, such as one from -5 to 5. */
  filled?: boolean;
  "aria-label"?: string;
}

export function Slider({
  value,
  onValueChange,
  filled = true,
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
      className="relative flex h-11 w-full items-center select-none md:h-8"
    >
      <SliderPrimitive.Track className="relative h-1.5 grow overflow-hidden rounded-full bg-input/60">
        {filled && <SliderPrimitive.Range className="absolute h-full bg-primary" />}
      </SliderPrimitive.Track>
      <SliderPrimitive.Thumb
        id={id}
        {...aria}
        aria-label={label}
        className="block size-5.5 rounded-full border-2 border-primary bg-card shadow-sm transition-shadow hover:ring-6 hover:ring-primary/12"
      />
    </SliderPrimitive.Root>
  );
}
