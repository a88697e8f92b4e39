/*
 * Lets an admin fill in missing learning content for a vocabulary, a batch of words at a time. The
 * chosen vocabulary and content types select a saved record, whose cursor says where the next run
 * begins. `start` hands that cursor and the settings to `runContentGeneration`, which reports back
 * through callbacks for log lines, progress and checkpoints. The settings are locked while a run
 * goes on, and stopping only raises a flag that the run looks at between its steps.
 */
import { useIsMutating, useQuery } from "@tanstack/react-query";
import { useRef, useState } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { unhurriedWrite } from "@/api/write";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { FailedLoads } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { Progress } from "@/ui/Progress";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { StatTile } from "@/ui/StatTile";
import { useIsShown } from "@/ui/useIsShown";
import { systemVocabulariesQuery } from "../api/contentGeneration";
import { JobLog } from "../libraries/JobLog";
import { EMPTY_GENERATION_STATS, runContentGeneration } from "./contentRun";
import { useGenerationRecord } from "./useGenerationRecord";

/**
 * The ids are sent as `content_types` and also form the key of the saved record, so renaming one
 * would separate it from the progress already stored.
 */
const GENERATION_CONTENT_TYPES = [
  { id: "word_audio", label: "单词朗读" },
  { id: "wordsense", label: "WordSense" },
  { id: "advanced", label: "进阶学习" },
  { id: "example_audio", label: "例句朗读" },
  { id: "script_audio", label: "语音讲解" },
];

/**
 * "auto" is a value of this page alone: `start` leaves `force_provider` out for it and sends the
 * other values as they are.
 */
const TTS_ROUTES = [
  { value: "auto", label: "自动路由" },
  { value: "base44", label: "强制 Base44" },
  { value: "direct_api", label: "强制自有 API" },
];

/**
 * The write takes the job itself as its argument, so different async work can pass through the
 * same action handling.
 */
const work = (job: () => Promise<unknown>) => job();
/**
 * Separate from `generation`, so that saving a cursor is not counted under the key that marks a
 * run and does not lock the settings.
 */
const cursorMove = unhurriedWrite(work);
/**
 * The fixed key is what `useIsMutating` counts by. It lets a freshly opened page notice a run that
 * an earlier one began.
 */
const generation = {
  /** What a word's page has read before would hide the new content for minutes. */
  ...unhurriedWrite(work, () => [["word"], ["wordSenses"]]),
  mutationKey: ["contentGeneration"],
};

/**
 * Serves both as the first state and as the reset in `start`, so figures of the last run do not
 * linger in a new one.
 */
const NO_PROGRESS = { done: 0, total: 0, stats: EMPTY_GENERATION_STATS };

export default function AdminAIGenerationPage() {
  const vocabularies = useQuery(systemVocabulariesQuery());
  const [vocabId, setVocabId] = useState("");
  // Order does not matter for the record: its key is built from a sorted copy, so choosing the
  // same types in another order finds the same cursor.
  const [types, setTypes] = useState<readonly string[]>(["word_audio"]);
  // Kept as text so that the field can be empty while someone types; `start` turns it into a
  // number.
  const [count, setCount] = useState("10");
  const [route, setRoute] = useState("auto");
  const [lines, setLines] = useState<readonly string[]>([]);
  const [progress, setProgress] = useState(NO_PROGRESS);
  const [hasRun, setHasRun] = useState(false);
  // A ref, because the run keeps the callbacks of the render it was started in. A state value
  // would stay false in there after the stop button was pressed.
  const isStopAsked = useRef(false);
  const isShown = useIsShown();
  // Empty until the list has loaded or while nothing is chosen. It is saved in the record beside
  // the id.
  const vocabName = vocabularies.data?.find(({ id }) => id === vocabId)?.name ?? "";
  const { record, load, createSaver, readCursor } = useGenerationRecord(
    { id: vocabId, name: vocabName },
    types,
  );
  // Counts the words already passed, from zero: cursor 20 means that the next run starts with word
  // 21. The field below therefore shows `cursor + 1`.
  const cursor = record?.cursor ?? 0;

  // Keeps the last 300 lines plus the new one, so a long run cannot grow the log without end. The
  // updater form matters, since a run logs from an old render and would otherwise overwrite newer
  // lines.
  const log = (line: string) =>
    setLines((current) => [...current.slice(-300), `[${new Date().toLocaleTimeString()}] ${line}`]);

  const run = useAction(generation, { failed: messageFirst("生成失败") });
  // Also one that was left behind: its last word is still being made, and would be paid for twice.
  const isRunning = useIsMutating({ mutationKey: generation.mutationKey }) > 0;
  // Leaving the field saves what was typed, often with a press of the next button: neither may be lost.
  const move = useAction(cursorMove, { failed: messageFirst("保存失败"), overlapping: true });
  // Both the number field and the reset button come through here. The record is left as "stopped",
  // since no run is at work on it.
  const moveTo = (next: number, note?: string) =>
    move.run(async () => {
      // The note is logged only after the save has succeeded; a failed save throws here and goes
      // to the action's failure message.
      await createSaver()({ cursor: next, status: "stopped" });
      if (note) log(note);
    });

  // Resets what the last run left, then starts the new one. The cursor is read inside the job,
  // through `readCursor`, because a move made by leaving the field may not have been rendered yet.
  // The limit is a whole number of at least 1: "12.9" gives 12, while an empty field gives 1.
  const start = () => {
    // Must come before the run: a flag left over from an earlier stop would end the new run at its
    // first check.
    isStopAsked.current = false;
    setLines([]);
    setProgress(NO_PROGRESS);
    setHasRun(true);
    run.run(async () => {
      try {
        const failed = await runContentGeneration(
          {
            vocab_id: vocabId,
            cursor: readCursor(),
            limit: Math.max(1, Math.floor(Number(count)) || 1),
            content_types: types,
            ...(route !== "auto" && { force_provider: route }),
          },
          {
            log,
            // Nobody could stop what goes on behind another page.
            isStopped: () => isStopAsked.current || !isShown.current,
            save: createSaver(),
            onProgress: (done, total, stats) => setProgress({ done, total, stats }),
          },
        );
        // Failed words do not make the run itself fail, so they are told as a warning here rather
        // than through the action's error message.
        if (failed > 0) void say("warning", `本轮有 ${failed} 个单词生成失败并已跳过`);
      } catch (error) {
        // Logged and then thrown again: the log keeps the reason on the page, and the action still
        // learns that the run failed.
        log((error as Error).message);
        throw error;
      }
    });
  };

  const { done, total, stats } = progress;
  // Before the queue is known `total` is 0, and dividing by it would give NaN. With 3 of 8 words
  // done, 37.5 is rounded to 38.
  const percent = total > 0 ? Math.round((done / total) * 100) : 0;
  const toggle = (id: string, isOn: boolean) =>
    setTypes(isOn ? [...types, id] : types.filter((other) => other !== id));

  return (
    <Page
      width="wide"
      title="批量AI内容生成"
      description="按词库顺序一个单词一个单词补齐缺失的AI内容；生成位置会自动接续，已有缓存会自动跳过。"
    >
      <div className="space-y-6">
        <FailedLoads queries={[vocabularies]}>
          {messageFirst("词库列表加载失败")(vocabularies.error)}
        </FailedLoads>
        <Card>
          <CardContent className="space-y-5">
            <SectionHead title="生成设置" />
            {/* What a run has begun with holds until it has really ended. */}
            <fieldset disabled={isRunning} className="min-w-0 space-y-5">
              <div className="grid gap-4 md:grid-cols-3">
                <Field label="词库">
                  <Select
                    options={[
                      { value: "", label: "选择词库" },
                      ...(vocabularies.data ?? []).map(({ id, name, cached_word_count }) => ({
                        value: id,
                        label: `${name || id}（${cached_word_count ?? 0}）`,
                      })),
                    ]}
                    value={vocabId}
                    onValueChange={setVocabId}
                  />
                </Field>
                <Field label="本次数量">
                  <Input
                    type="number"
                    min={1}
                    max={1000}
                    value={count}
                    onChange={({ target }) => setCount(target.value)}
                  />
                </Field>
                <Field label="TTS 上游路由（仅管理员批量任务）">
                  <Select options={TTS_ROUTES} value={route} onValueChange={setRoute} />
                </Field>
              </div>
              {/* Taken for "none", it would let the next run begin at the first word again. */}
              <FailedLoads queries={[load]}>系统生成记录读取失败</FailedLoads>
              {(record !== undefined || load.isFetching) && (
                <div className="space-y-1 text-sm">
                  <div className="flex flex-wrap items-center gap-2">
                    下次从第
                    <Input
                      key={`${vocabId} ${types.toSorted().join()} ${cursor}`}
                      type="number"
                      min={1}
                      aria-label="下次开始的单词"
                      disabled={record === undefined}
                      className="h-9 w-28 md:h-9"
                      defaultValue={cursor + 1}
                      onBlur={({ target }) => {
                        // Turns the shown position back into a cursor: "30" gives 29. An empty
                        // field or 0 counts as 1 and gives 0, "2.7" is cut to 2 and gives 1, and a
                        // negative number ends at 0.
                        const next = Math.max(0, Math.trunc(Number(target.value) || 1) - 1);
                        // Leaving the field without a change must not write, or merely passing
                        // through it would mark the record as stopped.
                        if (next !== cursor) moveTo(next);
                      }}
                    />
                    个单词开始
                    <Button
                      variant="outline"
                      size="sm"
                      disabled={record === undefined}
                      onClick={() => moveTo(0, "已重置系统生成记录，下次会从词库第1个单词开始")}
                    >
                      从头开始
                    </Button>
                  </div>
                  <p className="text-muted-foreground">
                    {load.isFetching
                      ? "正在读取系统生成记录…"
                      : `系统记录：已生成到第 ${cursor} 个单词${record?.status ? `，状态：${record.status}` : ""}`}
                  </p>
                </div>
              )}
              <Field label="生成内容类型">
                <div className="flex flex-wrap gap-x-6 gap-y-2">
                  {GENERATION_CONTENT_TYPES.map(({ id, label }) => (
                    <Checkbox
                      key={id}
                      label={label}
                      checked={types.includes(id)}
                      onCheckedChange={(isOn) => toggle(id, isOn)}
                    />
                  ))}
                </div>
              </Field>
            </fieldset>
            <Alert title="推荐生成策略">
              为了控制外部 Provider 调用量并降低失败重试成本，建议每批只选一种内容：先生成 WordSense
              和进阶学习，再在配置 TTS Provider 后生成朗读内容。
            </Alert>
            <div className="flex gap-2.5">
              <Button
                once
                busy={isRunning}
                disabled={isRunning || load.isFetching || record === undefined}
                onClick={start}
              >
                {isRunning ? "生成中" : "开始生成"}
              </Button>
              {run.busy && (
                <Button
                  variant="outline"
                  onClick={() => {
                    // Raises the flag only. The request in progress is not cancelled, so the
                    // button stays until the run has saved its last checkpoint and returned.
                    isStopAsked.current = true;
                    log("正在停止：当前单词完成后结束");
                  }}
                >
                  停止
                </Button>
              )}
            </div>
          </CardContent>
        </Card>
        <ul className="grid grid-cols-2 gap-4 lg:grid-cols-4">
          <StatTile label="已处理单词" value={stats.words_processed} />
          <StatTile label="LLM调用估算" value={stats.llm_calls} />
          <StatTile label="音频生成" value={stats.audio_calls} />
          <StatTile label="跳过已有内容" value={stats.skipped} />
        </ul>
        {hasRun && (
          <Card>
            <CardContent className="space-y-2 text-sm">
              <Progress value={percent} aria-label="进度" />
              <p>{`进度 ${done}/${total} · ${percent}% · LLM 调用：${stats.llm_calls}`}</p>
              <p className="text-muted-foreground">
                {[
                  `单词朗读 ${stats.word_audio_generated}`,
                  `WordSense ${stats.wordsense_generated}`,
                  `进阶学习 ${stats.advanced_generated}`,
                  `例句朗读 ${stats.example_audio_generated}`,
                  `语音讲解 ${stats.script_generated + stats.script_audio_generated}`,
                ].join(" · ")}
              </p>
            </CardContent>
          </Card>
        )}
        <JobLog lines={lines} />
      </div>
    </Page>
  );
}
