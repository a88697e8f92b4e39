/*
 * Lays out what compiling a route gave back: badges for version, length, cost and state, then how
 * far each control is supported, then warnings, then the bodies as text or JSON. The preview
 * component reads the response and decides what applies, while the chips and code boxes draw what
 * they are handed. Blocks that concern one provider need no switch, since an empty one draws
 * nothing.
 */
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { cn } from "@/ui/cn";
import type { SpeechLabCapability, SpeechLabCompiledPreview } from "../api/speechLab";
import { labDollars } from "./route";

/**
 * A feature without an entry is shown under its own key, so one that is new in the response still
 * appears.
 */
const CAPABILITY_FEATURE_LABELS = new Map([
  ["emotion", "情绪"],
  ["style", "Style"],
  ["pace", "语速"],
  ["pitch", "音高"],
  ["pause", "停顿"],
  ["emphasis", "重音"],
  ["role", "Role"],
]);

/**
 * Stands in for each support level that the map below does not name, so an unknown level is shown
 * as unsupported rather than passed off as working.
 */
const UNSUPPORTED = { label: "不支持", variant: "destructive" } as const;
const CAPABILITY_SUPPORT_LEVELS = new Map([
  ["native", { label: "原生", variant: "success" } as const],
  ["approximated", { label: "近似", variant: "warning" } as const],
]);

/** How far a route can do what the delivery profile asks for. */
function CapabilitySupportChips({
  capabilities,
}: {
  capabilities: readonly SpeechLabCapability[];
}) {
  return (
    <div className="flex flex-wrap gap-2">
      {capabilities.map(({ feature, support, method, warning }) => {
        // A pace that is approximated and has a warning reads “语速·近似 ⚠”; the tooltip then tells
        // the warning, and the method only where there is no warning.
        const { label, variant } = CAPABILITY_SUPPORT_LEVELS.get(support) ?? UNSUPPORTED;
        return (
          <Badge key={feature} variant={variant} title={warning || method || undefined}>
            {`${CAPABILITY_FEATURE_LABELS.get(feature) ?? feature}·${label}${warning ? " ⚠" : ""}`}
          </Badge>
        );
      })}
    </div>
  );
}

interface CodeBoxProps {
  title: string;
  /** Text as it is, anything else as JSON. */
  content: unknown;
  /**
   * For content that is on show for comparison and has no part in the request.
   */
  dimmed?: boolean;
}

function CodeBox({ title, content, dimmed = false }: CodeBoxProps) {
  // Null, a missing value and empty text draw no box, not even the title. An empty object is
  // truthy and would still get one, showing {}.
  if (!content) return null;
  return (
    <figure className={cn("min-w-0", dimmed && "opacity-60")}>
      <figcaption className="mb-1 text-sm font-medium">{title}</figcaption>
      <pre className="max-h-80 overflow-auto rounded-lg bg-muted p-3 text-xs whitespace-pre-wrap">
        {typeof content === "string" ? content : JSON.stringify(content, null, 2)}
      </pre>
    </figure>
  );
}

export function CompiledRequestPreview({ preview }: { preview: SpeechLabCompiledPreview }) {
  const { estimated_cost, capabilities, warnings, api_version } = preview;
  // Zero is a real cost and is kept apart from null: 0 is formatted by labDollars, while a missing
  // estimate reads “unknown” with its pricing basis, or “unverified” where that is empty too.
  const cost = estimated_cost?.estimated_cost_microusd ?? null;
  // Only an explicit false counts as not consumed; a response without the field leaves the profile
  // undimmed.
  const isConsumed = preview.profile_consumed !== false;
  return (
    <div className="space-y-4">
      <div className="flex flex-wrap gap-2">
        <Badge variant="outline">{`generationVersion: ${preview.generation_version ?? ""}`}</Badge>
        <Badge variant="outline">{`字符数: ${preview.character_count ?? 0}`}</Badge>
        <Badge variant="outline">
          {`预计成本: ${cost === null ? `unknown（${estimated_cost?.pricing_basis || "unverified"}）` : labDollars(cost)}`}
        </Badge>
        {api_version && <Badge variant="outline">{`API: ${api_version}`}</Badge>}
        {preview.model_status?.model_status === "deprecated" && (
          <Badge variant="warning">模型已被官方标记 deprecated（当前生产基线）</Badge>
        )}
        {preview.degraded && <Badge variant="destructive">部分降级</Badge>}
      </div>
      {capabilities && capabilities.length > 0 && (
        <CapabilitySupportChips capabilities={capabilities} />
      )}
      {warnings && warnings.length > 0 && (
        <Alert variant="destructive">{warnings.join("；")}</Alert>
      )}
      <div className="grid gap-4 lg:grid-cols-2">
        <CodeBox
          title={`统一 Delivery Profile${isConsumed ? "" : "（Baseline 不消费此 Profile，仅作参照显示）"}`}
          content={preview.delivery_profile}
          dimmed={!isConsumed}
        />
        <CodeBox title="实际请求（已脱敏）" content={preview.request} />
      </div>
      <CodeBox title="OpenAI instructions" content={preview.instructions} />
      <CodeBox title="SSML" content={preview.ssml} />
      <CodeBox title="Chirp markup" content={preview.markup} />
      <CodeBox
        title="Azure Voice capability（实时查询）"
        content={preview.azure_voice_capability}
      />
    </div>
  );
}
