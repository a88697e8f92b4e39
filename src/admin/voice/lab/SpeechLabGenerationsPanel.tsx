/*
 * Loads the takes of the chosen sample and shows them in one of two ways: as a table, or as a
 * blind group of lettered cards to be rated. The blind entries are fetched on demand and take the
 * table's place for as long as they are kept here. The route summary stands below in both cases.
 * The parent uses the sample's id as key, so another sample starts outside blind mode.
 */
import { useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { WorkedOffRows } from "@/admin/kit/WorkedOffRows";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { blindGroup, generationsQuery, type SpeechLabBlindEntry } from "../api/speechLab";
import { BlindRatingCard } from "./BlindRatingCard";
import { SpeechLabRouteSummary } from "./SpeechLabRouteSummary";
import { TakesTable } from "./TakesTable";

/** The takes of one sample: listened to, rated and compared. */
export function SpeechLabGenerationsPanel({ sampleId }: { sampleId: string }) {
  const takes = useQuery(generationsQuery(sampleId));
  // isPending covers the time before the first answer and brings up the large spinner; isFetching
  // is true for a reload as well, so the refresh button turns busy while the old rows stay in
  // sight.
  const { data, isPending, isFetching, refetch } = takes;
  // Empty until an answer has come. The table therefore waits for isPending to end, or a list
  // still loading would pass for a sample without takes.
  const generations = data?.generations ?? [];
  // Null stands for the table. The group is held as state apart from the query, so refreshing the
  // takes neither reorders the cards nor changes their letters in the middle of a comparison.
  const [blind, setBlind] = useState<readonly SpeechLabBlindEntry[] | null>(null);
  const entering = useAction(blindGroup, {
    failed: errorFirst("加载失败"),
    onDone: (entries) => {
      // An empty array is truthy: if it were set, the table would go and no card would come in its
      // place. A notice is given instead and the table stays.
      if (entries.length > 0) setBlind(entries);
      else void say("info", "该样本还没有生成成功的音频");
    },
  });
  // Zero as long as nothing is loaded, so the badge and the notice do not show before the count is
  // known.
  const pendingBlind = data?.pendingBlind ?? 0;
  return (
    <section className="space-y-4">
      <SectionHead
        title={
          <>
            音频与评测
            {pendingBlind > 0 && <Badge variant="warning">{`${pendingBlind} 段待盲评`}</Badge>}
          </>
        }
        actions={
          <div className="flex flex-wrap justify-end gap-2">
            <Button
              variant="outline"
              size="sm"
              aria-label="刷新"
              busy={isFetching}
              onClick={() => void refetch()}
            >
              <RefreshCw aria-hidden />
            </Button>
            <Button
              variant={blind ? "default" : "outline"}
              size="sm"
              busy={entering.busy}
              onClick={() => (blind ? setBlind(null) : entering.run(sampleId))}
            >
              {blind ? "退出盲评" : "盲评模式（随机 A/B/C/D）"}
            </Button>
          </div>
        }
      />
      {pendingBlind > 0 && (
        <Alert variant="warning">
          未评分的成功音频一律以「待盲评」显示，Provider / Model / Voice / 变体 / 参数 / 耗时 / 体积
          /
          成本全部由服务端withheld——不是前端隐藏，任何客户端都读不到。先评分，该段才会揭晓。失败的段不参与盲评（没有音频可听，且排障需要知道是哪条路线）。
        </Alert>
      )}
      {blind && (
        <div className="grid gap-4 xl:grid-cols-2">
          {blind.map((entry, index) => (
            <BlindRatingCard
              key={entry.generation_id}
              entry={entry}
              letter={String.fromCharCode("A".charCodeAt(0) + index)}
            />
          ))}
        </div>
      )}
      <LoadFailure query={takes} failed={errorFirst("加载失败")} />
      {!blind && isPending && <PageSpinner className="min-h-40" />}
      {!blind && !isPending && (
        <WorkedOffRows items={generations}>
          <TakesTable takes={generations} />
        </WorkedOffRows>
      )}
      <div className="space-y-4 pt-6">
        <SectionHead title="路线汇总（仅统计已评分）" />
        <SpeechLabRouteSummary sampleId={sampleId} />
      </div>
    </section>
  );
}
