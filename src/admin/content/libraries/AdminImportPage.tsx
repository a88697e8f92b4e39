/*
 * Lets an admin fill the word table from a local file, count it, remove its duplicates or empty
 * it. The work itself is done by the functions of `wordTableJobs`, which get a `Job` with a log
 * and a stop check and report back through it. Jobs that change the table pass through `begin` and
 * exclude one another by disabling the buttons, while counting and the tag check use a second
 * action. Leaving during an import or a clearing asks first.
 */
import { useRef, useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { unhurriedWrite } from "@/api/write";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Page } from "@/ui/Page";
import { Progress } from "@/ui/Progress";
import { SectionHead } from "@/ui/SectionHead";
import { useIsShown } from "@/ui/useIsShown";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import { JobLog } from "./JobLog";
import { TagDistributionPanel } from "./TagDistributionPanel";
import {
  checkTags,
  clearWords,
  countWords,
  type ImportFigures,
  importWords,
  type Job,
  removeDuplicates,
} from "./wordTableJobs";

const CLEAR_QUESTION =
  "⚠️ 确定要清空 WordV2 表中的所有记录吗？\n\n此操作不可撤销，所有记录将被删除！";

/**
 * Shown until the first report of an import and put back before each new one.
 */
const NO_FIGURES: ImportFigures = { percent: 0, inserted: 0, failed: 0 };

/**
 * Takes the work as its argument, so that the different jobs share one write. The key names the
 * admin word list, whose earlier answer no longer fits once the table has changed.
 */
const wordTableJob = unhurriedWrite(
  (work: () => Promise<unknown>) => work(),
  () => [["words", "admin-list"]],
);

export default function AdminImportPage() {
  const [lines, setLines] = useState<readonly string[]>([]);
  const chooser = useRef<HTMLInputElement>(null);
  const [figures, setFigures] = useState(NO_FIGURES);
  const [isDone, setDone] = useState(false);
  // Null means not known, which hides the count; 0 is a real answer and is shown as an empty
  // table.
  const [wordCount, setWordCount] = useState<number | null>(null);
  const [task, setTask] = useState<"import" | "clear" | "deduplicate" | null>(null);
  // A ref, since a running job holds the `isStopped` of the render it began in and must still see
  // a later press.
  const isStopAsked = useRef(false);
  const isShown = useIsShown();

  // Made anew on each render, yet an older one keeps working: it reads refs and adds its lines
  // through an updater, so nothing in it goes stale.
  const job: Job = {
    log: (line) => setLines((current) => [...current, line]),
    // Nobody could stop what goes on behind another page.
    isStopped: () => isStopAsked.current || !isShown.current,
  };
  // Puts the reason into the log, where it stands behind the steps that led to it.
  const failed = (error: Error) => {
    job.log(`失败：${errorFirst("未知错误")(error)}`);
    return true;
  };
  const change = useAction(wordTableJob, { onFailed: failed });
  // Separate from `change`, so that a count neither disables the import nor shows up as a running
  // task.
  const reading = useAction(wordTableJob, { onFailed: failed });
  const isBusy = change.busy;

  /** One at a time of those that change the table. */
  const begin = (next: NonNullable<typeof task>, work: () => Promise<unknown>) => {
    // The flag stays raised after a stop, so without this the next job would end at its first
    // check.
    isStopAsked.current = false;
    // What was counted before is no longer true.
    setWordCount(null);
    // Not cleared when the job ends. That is why the task is compared together with `isBusy`
    // wherever it is used.
    setTask(next);
    setLines([]);
    change.run(work);
  };
  const startImport = () => {
    // Asked of the field itself: it does not tell that a file was chosen once more, after a change.
    const file = chooser.current?.files?.[0];
    // Nothing chosen: leave before `begin`, so that the old log and count stay on the page.
    if (!file) return;
    setFigures(NO_FIGURES);
    // Taken back before the import starts. If it throws, `setDone` in the job is not reached and
    // no success notice appears.
    setDone(false);
    // `importWords` sends its figures through `setFigures` as it goes, and its result decides
    // whether the import counts as done.
    begin("import", async () => setDone(await importWords(file, job, setFigures)));
  };
  const clear = () => {
    // Asked before `begin`, so declining leaves the table, the log and the count untouched.
    if (!window.confirm(CLEAR_QUESTION)) return;
    begin("clear", async () => {
      // Zero is set only when `clearWords` reports success. Otherwise the count stays unknown, as
      // `begin` has left it, and must be asked for again.
      if (await clearWords(job)) setWordCount(0);
    });
  };
  const count = () => {
    // Hides the old number while the new one is fetched, and keeps it hidden if that fails.
    setWordCount(null);
    // Uses its own stop check without `isStopAsked`: a stop pressed for an earlier import would
    // otherwise still be in force and cut the count short.
    reading.run(async () =>
      setWordCount(await countWords({ log: job.log, isStopped: () => !isShown.current })),
    );
  };
  const isImporting = isBusy && task === "import";
  const isClearing = isBusy && task === "clear";
  // The rest of a file cannot be imported by itself, and a table half cleared looks like a cleared one.
  useLeaveGuard(
    isImporting || isClearing,
    isClearing
      ? "正在清空 Word 表，离开会停止清空，剩余单词会保留。确定离开吗？"
      : "正在导入词库，离开会停止导入，并且无法接着导入。确定离开吗？",
  );
  // Renamed to `lost`, because `failed` is already the error handler above.
  const { percent, inserted, failed: lost } = figures;

  return (
    <Page width="wide" title="词库导入（WordV2）">
      <div className="space-y-5 pb-8">
        <Card>
          <CardContent className="space-y-3">
            <SectionHead
              title="📊 WordV2 数据库状态"
              actions={
                <Button variant="outline" size="sm" busy={reading.busy} onClick={count}>
                  查询单词总数
                </Button>
              }
            />
            {wordCount !== null && <p>当前数据库：{wordCount} 条单词</p>}
          </CardContent>
        </Card>
        <Card>
          <CardContent className="space-y-4">
            <SectionHead
              title="NDJSON 导入"
              description="选择本地 .ndjson 文件，每行一个 JSON 对象，前端直接读取写入数据库。"
            />
            <Field label="选择 NDJSON 文件">
              <Input
                ref={chooser}
                type="file"
                accept=".ndjson,.jsonl,.json"
                disabled={isBusy}
                className="py-2"
              />
            </Field>
            <div className="flex gap-2.5">
              <Button once disabled={isBusy} onClick={startImport}>
                {isImporting ? "导入中…" : "开始导入"}
              </Button>
              {isImporting && (
                <Button
                  variant="outline"
                  onClick={() => {
                    // The import is not cut off in the middle; it ends when the job next asks
                    // `isStopped`, and the line below tells the admin why it goes on for a while.
                    isStopAsked.current = true;
                    job.log("正在停止：本批完成后结束");
                  }}
                >
                  停止
                </Button>
              )}
            </div>
            {isImporting && (
              <div className="space-y-2 text-sm tabular-nums">
                <Progress aria-label="导入进度" value={percent} />
                <p>{`${percent}% · 导入 ${inserted} · 跳过 0 · 失败 ${lost}`}</p>
              </div>
            )}
            {isDone && !isImporting && (
              <Alert
                variant={lost > 0 || inserted === 0 ? "warning" : "success"}
                action={
                  <Button
                    variant="outline"
                    size="sm"
                    disabled={reading.busy}
                    onClick={() => reading.run(() => checkTags(job))}
                  >
                    验证 tag 字段
                  </Button>
                }
              >
                {`✅ 导入完成！导入 ${inserted} 词，跳过 0 词，失败 ${lost} 词。`}
              </Alert>
            )}
          </CardContent>
        </Card>
        <JobLog lines={lines} />
        <TagDistributionPanel />
        <section className="space-y-3 rounded-2xl border border-destructive/30 bg-destructive/5 p-5 md:p-6">
          <SectionHead
            title="⚠️ 危险操作"
            description="清空或去重 WordV2 表。旧 Word 表保留不动。操作前会弹出二次确认。"
          />
          <div className="flex flex-wrap gap-2.5">
            <Button
              variant="outline"
              disabled={isBusy}
              onClick={() => begin("deduplicate", () => removeDuplicates(job))}
            >
              {isBusy && task === "deduplicate" ? "处理中…" : "删除重复单词"}
            </Button>
            <Button variant="destructive" disabled={isBusy} onClick={clear}>
              {isClearing ? "清空中…" : "清空 Word 表"}
            </Button>
          </div>
          {wordCount !== null && <p className="text-sm">当前 Word 表记录数：{wordCount}</p>}
        </section>
      </div>
    </Page>
  );
}
