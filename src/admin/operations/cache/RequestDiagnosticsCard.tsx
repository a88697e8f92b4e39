import { useEffect, useState } from "react";
import {
  clearRequestDiagnostics,
  getRequestDiagnosticsSummary,
  logRequestDiagnostics,
  REQUEST_DIAGNOSTICS_CHANGE_EVENT,
} from "@/api/requestDiagnostics";
import { Button } from "@/ui/Button";
import { DiagnosticCard, JsonListCard, MetricGrid, type Metric } from "./DiagnosticCards";

/** Follows what this tab asks for. */
export function RequestDiagnosticsCard() {
  const [summary, setSummary] = useState(getRequestDiagnosticsSummary);
  const read = () => setSummary(getRequestDiagnosticsSummary());
  useEffect(() => {
    window.addEventListener(REQUEST_DIAGNOSTICS_CHANGE_EVENT, read);
    return () => window.removeEventListener(REQUEST_DIAGNOSTICS_CHANGE_EVENT, read);
  }, []);

  const metrics: Metric[] = [
    ["当前会话请求总数", summary.total],
    ["WordV2 请求数", summary.wordV2Requests],
    ["WordSense 请求数", summary.wordSenseRequests],
    ["Advanced fetch", summary.advancedFetch],
    ["Advanced cache hit", summary.advancedCacheHit],
    ["Advanced cache miss", summary.advancedCacheMiss],
    ["UserProgress 请求数", summary.userProgressRequests],
    ["Audio file cache hit", summary.audioFileCacheHit],
    ["Audio file cache miss", summary.audioFileCacheMiss],
    ["AI generateWordSenses", summary.generateWordSensesCalls],
    ["Advanced generate", summary.generateAdvancedContentCalls],
    ["OpenAI TTS / ttsCache", summary.ttsCacheCalls],
    ["音频下载次数", summary.audioDownloads],
    ["高成本请求总数", summary.highCostRequests],
  ];
  return (
    <>
      <DiagnosticCard
        title="请求诊断 / Request Diagnostics"
        description="统计当前浏览器会话中的数据读取、缓存命中和高成本触发。"
        actions={
          <span className="flex flex-wrap justify-end gap-2">
            <Button
              variant="outline"
              size="sm"
              onClick={() => {
                logRequestDiagnostics();
                read();
              }}
            >
              Console
            </Button>
            <Button variant="outline" size="sm" onClick={read}>
              刷新
            </Button>
            <Button variant="destructive" size="sm" onClick={clearRequestDiagnostics}>
              清空请求统计
            </Button>
          </span>
        }
      >
        <MetricGrid metrics={metrics} />
      </DiagnosticCard>
      <JsonListCard title="Recent request events" items={summary.recentEvents} />
    </>
  );
}
