/*
 * Lists the voice detection values from the state together with the capture reason, and marks
 * those that are exactly `true`.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { Disclosure } from "@/ui/Disclosure";
import type { ImmersivePlayerState } from "./immersiveState";

/** How the last line was heard, for whoever tries out a scene. */
export function VadDiagnosticsList({ state }: { state: ImmersivePlayerState }) {
  const { t } = useI18n();
  const { vadDiagnostics, captureReason } = state;
  // Without this check the spread of an empty value would still leave `captureReason`, and a list
  // of that one row would appear.
  if (!vadDiagnostics) return null;
  return (
    <Disclosure title={t("scene.immersive.diagnostics")}>
      <dl className="font-mono text-xs">
        {Object.entries({ ...vadDiagnostics, captureReason }).map(([name, value]) => (
          <div key={name} className={cn("flex justify-between", value === true && "text-warning")}>
            <dt>{name}</dt>
            <dd>{String(value)}</dd>
          </div>
        ))}
      </dl>
    </Disclosure>
  );
}
