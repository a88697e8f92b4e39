import { Check, X } from "lucide-react";
import type { ReactNode } from "react";
import { CAPABILITY_VALUE_LABELS, type CapabilityMatrix } from "@/session/capabilities";
import { cn } from "@/ui/cn";

type Capability = CapabilityMatrix["capabilities"][number];

const VOICE_POINTS_NAME = "语音点赠送数量/频率";

/** "10" of "daily_10" and its like: the points come by the day. */
function pointsADay(label: string): string {
  if (["不发放", "none", "0"].includes(label)) return "0";
  const points = /\d+/.exec(label);
  return points ? `${points[0]}/天` : label;
}

export function renderCapabilityCell(capability: Capability, value: unknown): ReactNode {
  if (capability.value_type === "boolean") {
    const [Icon, label, look] =
      value === true ? [Check, "有", "text-success"] : [X, "无", "text-muted-foreground/60"];
    return (
      <>
        <Icon aria-hidden className={cn("size-5", look)} />
        <span className="sr-only">{label}</span>
      </>
    );
  }
  if (value === null || value === undefined || value === "") return "—";
  const text = typeof value === "string" ? value : JSON.stringify(value);
  const labels = CAPABILITY_VALUE_LABELS[capability.code] ?? {};
  const label = (Object.hasOwn(labels, text) && labels[text]) || text;
  return capability.name === VOICE_POINTS_NAME ? pointsADay(label) : label;
}
