/*
 * Lays out the admin page for voice billing. One overview query supplies the billing mode,
 * pipeline usage, provider, shadow and reconcile cards. Loaded hands the overview to its child
 * function, so VoiceSettings works with data that is there. The feedback table and the turn,
 * probe, factor and tier cards get no props, so a change to the overview does not reach them
 * through this page.
 */
import { useQuery } from "@tanstack/react-query";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { Loaded } from "@/ui/Loaded";
import { voiceOverviewQuery, type VoiceBillingOverview } from "../api/voiceBilling";
import { BillingFactorCard } from "./BillingFactorCard";
import { BillingModeCard } from "./BillingModeCard";
import { ConsumptionTiersCard } from "./ConsumptionTiersCard";
import { PipelineUsageCard } from "./PipelineUsageCard";
import { AudioImpressionProbe, InteractionObservationProbe } from "./ProbeEditors";
import { ReconcileCard } from "./ReconcileCard";
import { TurnDetectionCard, TurnSilenceCard } from "./TurnCards";
import { TutorSessionFeedbackTable } from "./TutorSessionFeedbackTable";
import { ProviderStatsCard, ShadowStatsCard } from "./UsageStats";

/**
 * Loaded and LoadFailure share this function, so both word a failure alike.
 */
const failed = (error: Error) => `语音 AI 概览加载失败：${errorFirst("未知错误")(error)}`;

export function VoiceBillingTab() {
  const query = useQuery(voiceOverviewQuery());
  return (
    <Loaded query={query} failed={failed}>
      {(overview) => (
        <div className="space-y-6">
          <LoadFailure query={query} failed={failed} />
          <VoiceSettings overview={overview} />
        </div>
      )}
    </Loaded>
  );
}

/**
 * Missing statistics become an empty list, an empty object or 0 here, so the cards that take them
 * need no null case. BillingModeCard and ProviderStatsCard get the overview as it came and handle
 * its gaps themselves.
 */
function VoiceSettings({ overview }: { overview: VoiceBillingOverview }) {
  return (
    <>
      <BillingModeCard overview={overview} />
      <PipelineUsageCard
        pipeline={overview.pipeline_stats ?? []}
        charged={overview.charged_stats ?? []}
      />
      <div className="grid items-start gap-6 xl:grid-cols-2">
        <ProviderStatsCard overview={overview} />
        <ShadowStatsCard stats={overview.user_theoretical_stats ?? {}} />
      </div>
      <TutorSessionFeedbackTable />
      <ReconcileCard pending={overview.pending_reconcile ?? 0} />
      <TurnSilenceCard />
      <TurnDetectionCard />
      <AudioImpressionProbe />
      <InteractionObservationProbe />
      <BillingFactorCard />
      <ConsumptionTiersCard />
    </>
  );
}
