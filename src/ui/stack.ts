/**
 * Which surface lies over which. "raised" is for a question that a dialog or sheet asks, "top" for what may open
 * above everything, such as the offer to upgrade. Lists and tips lie above all of them (`z-80`).
 */
export type StackLevel = "base" | "raised" | "top";

export const STACK_CLASSES: Record<StackLevel, string> = {
  base: "z-50",
  raised: "z-60",
  top: "z-70",
};

export const OVERLAY_CLASSES =
  "fixed inset-0 bg-overlay backdrop-blur-[2px] data-[state=closed]:animate-fade-out data-[state=open]:animate-fade-in";
