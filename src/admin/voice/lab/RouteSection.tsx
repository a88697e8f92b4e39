/*
 * Turns the chosen sample and the route that is set up into a plan item, which is either compiled
 * for a preview or handed to the parent's plan. The form only edits: it sends partial changes,
 * which are merged into the route kept here. Errors in loading the Google or Azure voices are told
 * above the form, which is drawn all the same.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { SectionHead } from "@/ui/SectionHead";
import {
  routePreview,
  type SpeechLabCompiledPreview,
  type SpeechLabPlanItem,
  type SpeechLabSample,
  type SpeechLabVoiceCatalog,
} from "../api/speechLab";
import { buildSpeechLabPlanItem, SPEECH_LAB_ROUTE_DEFAULTS } from "./route";
import { SpeechLabRouteForm } from "./SpeechLabRouteForm";

interface RouteSectionProps {
  /** Without one nothing shows, but the route stays as it was set up. */
  sample: SpeechLabSample | undefined;
  catalogue: SpeechLabVoiceCatalog | undefined;
  onCompiled: (preview: SpeechLabCompiledPreview) => void;
  onAdd: (item: SpeechLabPlanItem) => void;
}

/** Holds what is typed, so that the tables around it are not drawn for each letter. */
export function RouteSection({ sample, catalogue, onCompiled, onAdd }: RouteSectionProps) {
  const [route, setRoute] = useState(SPEECH_LAB_ROUTE_DEFAULTS);
  const compilation = useAction(routePreview, {
    failed: errorFirst("预览失败"),
    onDone: (compiled, { sample_id }) => {
      // An answer for a sample other than the chosen one is dropped, or it would be shown under
      // the wrong line.
      if (sample_id === sample?.id) onCompiled(compiled);
    },
  });
  // Must stay below the hooks, which React needs to run in the same order at each render.
  if (!sample) return null;
  // Built at the press, so both buttons use the route as it stands then. For the plan the sample's
  // text is added, as its list names the items by it.
  const item = () => buildSpeechLabPlanItem(sample.id, route, catalogue);

  return (
    <section className="space-y-4">
      <SectionHead title="B · Provider 与参数" description={`当前样本：“${sample.text ?? ""}”`} />
      {catalogue?.google?.error && (
        <Alert variant="destructive">
          {`Google voice 列表加载失败：${catalogue.google.error}`}
        </Alert>
      )}
      {catalogue?.azure?.error && (
        <Alert variant="destructive">{`Azure voice 列表加载失败：${catalogue.azure.error}`}</Alert>
      )}
      <SpeechLabRouteForm
        catalogue={catalogue}
        route={route}
        onChange={(changes) => setRoute((current) => ({ ...current, ...changes }))}
        isPreviewing={compilation.busy}
        onPreview={() => compilation.run(item())}
        onAdd={() => onAdd({ ...item(), _sample_text: sample.text ?? "" })}
      />
    </section>
  );
}
