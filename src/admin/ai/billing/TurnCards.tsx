/*
 * Holds the cards for two settings that decide when a learner's turn is over: the length of the
 * silence and the model-based check. Both read the same practice settings query and show its
 * value, while saves go through separate writes. The silence card also keeps the typed text as
 * local state; the other card has nothing to type and simply sends the opposite of the current
 * value.
 */
import { useQuery } from "@tanstack/react-query";
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { readNumber } from "@/admin/kit/readNumber";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import {
  endSilenceWrite,
  practiceSettingsQuery,
  turnDetectionWrite,
} from "../api/practiceSettings";

/**
 * Compares with null only, so a setting of 0 reads "0ms" and not as a dash.
 */
const inMs = (value: number | null | undefined) => (value == null ? "—" : `${value}ms`);

/** What a card says while its setting is not known. */
export const loadText = (error: Error | null) => (error ? "设置加载失败" : "加载中……");

export function TurnSilenceCard() {
  const { data, error } = useQuery(practiceSettingsQuery());
  const [typed, setTyped] = useState("");
  // Null while loading as well as when no custom value is set. In both cases there is nothing to
  // reset, so 恢复默认 is disabled.
  const custom = data?.vad_end_silence_ms ?? null;
  const usual = data?.vad_end_silence_default_ms;
  // A number sets a custom pause and null returns to the default. After a success the box is
  // emptied on a reset, or if it still reads as the number sent: with 800 sent and 900 typed
  // since, 900 stays. The updater form is needed to compare with the text as it is now, not as it
  // was at the press.
  const saving = useAction(endSilenceWrite, {
    done: ({ vad_end_silence_ms, vad_end_silence_default_ms }) =>
      vad_end_silence_ms == null
        ? `已恢复默认（${inMs(vad_end_silence_default_ms)}）`
        : `已设置停顿判定：${vad_end_silence_ms}ms`,
    failed: errorFirst("保存失败"),
    // What has been typed since the press stays.
    onDone: (_settings, sent) =>
      setTyped((now) => (sent === null || readNumber(now) === sent ? "" : now)),
  });
  // `preventDefault` stops the browser from submitting the form and reloading the page. Text that
  // is no number must not reach the write, where null has a meaning of its own.
  const save = (event: FormEvent) => {
    event.preventDefault();
    const value = readNumber(typed);
    // Nothing would take the setting back to its default.
    if (value === null) void say("error", "请输入数字");
    else saving.run(value);
  };
  // A custom value is shown next to the default, so it is clear what a reset would bring back: 800
  // over a default of 1200 reads "当前生效：800ms（自定义；默认 1200ms）".
  const state =
    custom === null
      ? `当前生效：${inMs(usual)}（默认值）`
      : `当前生效：${custom}ms（自定义；默认 ${inMs(usual)}）`;
  // Because of `noValidate`, the minimum and maximum guide the number field's stepper but do not
  // hold back a submit. The default appears as the placeholder, so an empty box still shows what
  // applies without a custom value.
  return (
    <SettingsCard
      title="对话停顿判定"
      description="沉浸式对话中，学习者停顿多久被判定为一句话讲完。判早了会把思考中的半句话送去评分并扣点；判晚了只是收尾多等一会儿。"
    >
      <p className="text-sm font-medium">{data ? state : loadText(error)}</p>
      <form noValidate onSubmit={save} className="flex flex-wrap items-center gap-2.5 text-sm">
        <Input
          type="number"
          step={100}
          min={data?.vad_end_silence_min_ms ?? undefined}
          max={data?.vad_end_silence_max_ms ?? undefined}
          aria-label="停顿（毫秒）"
          className="w-32"
          placeholder={String(usual ?? "")}
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        {data && `ms（${data.vad_end_silence_min_ms ?? ""}–${data.vad_end_silence_max_ms ?? ""}）`}
        <Button type="submit" busy={saving.busy} disabled={!typed.trim()}>
          保存
        </Button>
        <Button
          variant="outline"
          disabled={saving.busy || custom === null}
          onClick={() => saving.run(null)}
        >
          恢复默认
        </Button>
      </form>
      <p className="text-xs text-muted-foreground">
        保存后学习者下次进入语音页（或刷新）生效；正在进行中的对话不受影响。
      </p>
    </SettingsCard>
  );
}

export function TurnDetectionCard() {
  const { data, error } = useQuery(practiceSettingsQuery());
  // Anything but true counts as off, including a setting that is absent or not loaded yet.
  const isOn = data?.turn_detection_enabled === true;
  // The message is taken from the returned settings, so it states what was stored.
  const change = useAction(turnDetectionWrite, {
    done: (settings) =>
      settings.turn_detection_enabled ? "语义换手判定已启用" : "语义换手判定已停用",
    failed: errorFirst("保存失败"),
  });
  // The button stays disabled until the settings load: before that `isOn` is false whatever is
  // stored, and a press would send true.
  return (
    <SettingsCard title="语义换手判定">
      <div className="space-y-2 text-sm text-muted-foreground">
        <p>
          停顿到点后，先用学习者设备上的模型判断这句话听起来是不是真的说完了：听起来说完了就立刻交接；
          <strong>听起来没说完就继续等</strong>，最长 3
          秒，其间反复重判，一出声就重新计时。停用时只按停顿时长判定。
        </p>
        <p>
          启用后，上面那个「对话停顿判定」的含义变成<strong>基础等待</strong>
          而不是最长等待——听起来没说完的人会被多给最多 3
          秒。这正是这个功能的主要作用：不是让交接更快，是不把还在想词的人从句子中间切断。
        </p>
        <p>
          启用后每台设备会下载约 8.7MB 模型并在本地推理（开发机实测一轮
          67ms，真机待测）。判错「说完了」会把学习者从句子中间切断，所以只在模型很有把握时才提前交接。
        </p>
      </div>
      <p className="text-sm font-medium">
        {data ? `当前：${isOn ? "已启用" : "已停用"}` : loadText(error)}
      </p>
      <Button
        variant={isOn ? "outline" : "default"}
        once
        busy={change.busy}
        disabled={!data}
        onClick={() => change.run(!isOn)}
      >
        {isOn ? "改为已停用" : "改为已启用"}
      </Button>
      <p className="text-xs text-muted-foreground">
        同样是下次进入语音页生效；正在进行中的对话不受影响。
      </p>
    </SettingsCard>
  );
}
