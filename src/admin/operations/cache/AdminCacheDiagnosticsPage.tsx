import { useQuery, useQueryClient, type QueryClient } from "@tanstack/react-query";
import { messageFirst } from "@/admin/kit/errorText";
import { write } from "@/api/write";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Page } from "@/ui/Page";
import { clearAudioCache, getAudioCacheStats } from "@/words/audio/audioFileCache";
import {
  clearPersistedQueryCache,
  inspectMemoryQueryCache,
  logCacheDiagnostics,
  readPersistedQueryCache,
} from "./cacheDiagnostics";
import { DiagnosticCard, FactList, JsonListCard, MetricGrid, type Metric } from "./DiagnosticCards";
import { RequestDiagnosticsCard } from "./RequestDiagnosticsCard";

const RELOAD_DELAY_MS = 500;

const localCacheClearing = write((_input: void, client) => clearPersistedQueryCache(client));
const audioCacheClearing = write(async () => {
  const { success, error } = await clearAudioCache();
  if (!success) throw new Error(error);
});

async function readCaches({ client }: { client: QueryClient }) {
  // The line that says so has to be drawn before megabytes are turned into text.
  await new Promise((resolve) => setTimeout(resolve));
  const persisted = await readPersistedQueryCache();
  const audio = await getAudioCacheStats();
  return { persisted, audio, memory: inspectMemoryQueryCache(client) };
}

type Caches = Awaited<ReturnType<typeof readCaches>>;

export default function AdminCacheDiagnosticsPage() {
  const client = useQueryClient();
  const { data, isFetching, refetch } = useQuery({
    queryKey: ["cache-diagnostics"],
    queryFn: readCaches,
    gcTime: 0,
  });

  const local = useAction(localCacheClearing, {
    done: "本地缓存已清空，正在重新加载。",
    failed: messageFirst("清空失败"),
    onDone: () => setTimeout(() => window.location.reload(), RELOAD_DELAY_MS),
  });
  const clearLocal = () => {
    const question = "这只会清空当前浏览器本地缓存，不会删除服务器数据。";
    if (window.confirm(question)) local.run();
  };

  if (!data || isFetching) {
    return (
      <Page width="full" title="缓存诊断">
        <p className="text-muted-foreground">正在读取缓存诊断信息…</p>
      </Page>
    );
  }
  const { persisted, memory, audio } = data;
  return (
    <Page
      width="full"
      title="缓存诊断"
      description="检查当前浏览器的 IndexedDB 与查询缓存状态。"
      actions={
        <>
          <Button variant="outline" onClick={() => void logCacheDiagnostics(client)}>
            Console
          </Button>
          <Button variant="outline" onClick={() => void refetch()}>
            刷新
          </Button>
          <Button variant="destructive" busy={local.busy} onClick={clearLocal}>
            清空本地缓存
          </Button>
        </>
      }
    >
      <div className="space-y-5">
        <MetricGrid metrics={cacheMetrics(data)} />
        <RequestDiagnosticsCard />
        <DiagnosticCard title="IndexedDB 概要">
          <FactList
            facts={[
              ["Available", persisted.available ? "yes" : "no"],
              ["Estimated size", `${persisted.estimatedSizeBytes} bytes`],
              ["Expected buster", persisted.buster],
              ["Stored buster", persisted.storedBuster ?? "-"],
            ]}
          />
          {persisted.error && <p className="text-sm text-destructive">{persisted.error}</p>}
        </DiagnosticCard>
        <AudioCacheCard audio={audio} onCleared={() => void refetch()} />
        <JsonListCard title="Persisted unexpected keys" items={persisted.unexpectedKeys} />
        <JsonListCard title="Forbidden persisted content" items={persisted.forbiddenContent} />
        <JsonListCard title="Advanced content violations" items={persisted.advanced.violations} />
        <JsonListCard title="Audio cache unexpected errors" items={audio.unexpectedErrors} />
        <JsonListCard title="Memory unexpected keys" items={memory.unexpectedKeys} />
      </div>
    </Page>
  );
}

function cacheMetrics({ persisted, memory }: Caches): Metric[] {
  const { advanced, countsByType } = persisted;
  const countOf = (head: string) => countsByType[head] ?? 0;
  return [
    ["Persisted cache exists", persisted.exists ? "yes" : "no"],
    ["Persisted query count", persisted.queryCount],
    ["Memory query count", memory.queryCount],
    ["Unexpected keys count", persisted.unexpectedKeys.length + persisted.forbiddenContent.length],
    ["word cache count", countOf("word")],
    ["advanced cache count", advanced.count],
    ["advanced persisted size", `${advanced.sizeBytes} bytes`],
    ["advanced stale count", advanced.staleCount],
    ["wordSenses cache count", countOf("wordSenses")],
    ["userProgress cache count", countOf("userWordProgress")],
    ["dueReviewQueue cache count", countOf("dueReviewQueue")],
    ["vocabularyWords cache count", countOf("vocabularyWords")],
    ["unexpected advanced in words list", advanced.misplaced.words],
    ["unexpected advanced in review queue", advanced.misplaced.dueReviewQueue],
    ["unexpected advanced in vocab words", advanced.misplaced.vocabularyWords],
    ["buster", persisted.storedBuster ?? persisted.buster],
    ["last updated", persisted.lastUpdated ?? "-"],
  ];
}

interface AudioCacheCardProps {
  audio: Caches["audio"];
  onCleared: () => void;
}

function AudioCacheCard({ audio, onCleared }: AudioCacheCardProps) {
  const clearing = useAction(audioCacheClearing, {
    done: "本地音频文件缓存已清空。",
    failed: messageFirst("清空失败"),
    onDone: onCleared,
    onFailed: () => {
      onCleared();
      return false;
    },
  });
  const clear = () => {
    const question =
      "这只会清空当前浏览器本地音频文件缓存，不会删除服务器音频，也不会删除学习数据。";
    if (window.confirm(question)) clearing.run();
  };
  return (
    <DiagnosticCard
      title="音频文件缓存"
      description="这只管理当前浏览器本地音频文件缓存，不影响服务器音频或学习数据。"
      actions={
        <Button variant="destructive" size="sm" busy={clearing.busy} onClick={clear}>
          清空音频文件缓存
        </Button>
      }
    >
      <FactList
        facts={[
          ["Audio file cache available", audio.available ? "yes" : "no"],
          ["Audio cache name", audio.cacheName || "-"],
          ["Audio cached item count", audio.itemCount],
          ["Estimated audio cache size", `${audio.estimatedSizeBytes} bytes`],
          ["Oldest accessed", audio.oldestAccessedAt ?? "-"],
          ["Newest accessed", audio.newestAccessedAt ?? "-"],
          ["Max audio items", audio.maxAudioItems],
          ["Max audio size", `${audio.maxAudioSizeMB} MB`],
          ["Audio cache unexpected errors", audio.unexpectedErrors.length],
        ]}
      />
    </DiagnosticCard>
  );
}
