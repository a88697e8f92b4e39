/*
 * Lets the user have a chosen persona forget their past conversations. Personas lists what the
 * memory query returns, and each row asks for two presses: the first only marks the persona as
 * chosen, the second runs the write that clears it. The texts are written here in Chinese and do
 * not go through the translations.
 */
import { useQuery } from "@tanstack/react-query";
import { ShieldCheck } from "lucide-react";
import { useState } from "react";
import { formatDay } from "@/i18n/dates";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Disclosure } from "@/ui/Disclosure";
import { Loaded } from "@/ui/Loaded";
import { Spinner } from "@/ui/Spinner";
import {
  personaMemoriesQuery,
  personaMemoryClearWrite,
  type PersonaMemory,
} from "../api/voiceMemory";

/**
 * The language is set on the content because its texts stay Chinese whatever language the
 * interface has; screen readers and font selection depend on it.
 */
export function PrivacyDataCard() {
  return (
    <Card className="py-2 md:py-3">
      <CardContent lang="zh-CN">
        <Disclosure
          className="[&>button>svg]:-rotate-90 data-[state=open]:[&>button>svg]:rotate-0"
          title={
            <span className="flex items-center gap-2 text-lg font-semibold">
              <ShieldCheck aria-hidden className="size-5 text-primary" />
              隐私与数据
            </span>
          }
        >
          <h3 className="font-medium">与角色重新认识</h3>
          <p className="mt-1 text-sm text-muted-foreground">
            选择一位角色重新开始——TA 会忘记你们的过去，像初次见面那样和你打招呼。
          </p>
          <Personas />
          <p className="mt-4 text-sm text-muted-foreground">
            重新认识会删除该角色为你保留的对话内容；学习记录与消费记录不受影响。
          </p>
        </Disclosure>
      </CardContent>
    </Card>
  );
}

function Personas() {
  // One key serves the whole list, so at most one persona is awaiting confirmation, and null means
  // none is. The row whose persona_key equals it shows the warning with its two buttons, the
  // others the plain button.
  const [chosenKey, setChosenKey] = useState<string | null>(null);
  // The rows share this one action. While it runs, the buttons that would choose another persona
  // or cancel are disabled, so the confirmation on screen stays with the persona being cleared.
  const clearing = useAction(personaMemoryClearWrite, {
    done: "好了，你们将重新认识。",
    failed: "操作失败",
    // Closes the confirmation once the persona has been cleared. The failure case does not touch
    // the key, so the row stays open for another try.
    onDone: () => setChosenKey(null),
  });
  return (
    <div className="mt-4">
      <Loaded
        query={useQuery(personaMemoriesQuery())}
        waiting={<Spinner className="mx-auto my-4 size-5 text-muted-foreground" />}
        failed="加载失败，稍后再试"
        empty={<p className="text-muted-foreground">你还没有和任何角色聊过。</p>}
      >
        {(personas) => (
          <ul className="divide-y divide-border rounded-xl border border-border">
            {personas.map((persona) => (
              <li
                key={persona.persona_key}
                className="flex flex-wrap items-center gap-x-4 gap-y-2.5 px-4 py-3"
              >
                <PersonaText persona={persona} />
                {persona.persona_key === chosenKey ? (
                  <div className="flex flex-wrap items-center gap-2.5">
                    <p className="text-sm text-destructive">TA 将忘记你们的过去，不可恢复。</p>
                    <Button
                      variant="destructive"
                      size="sm"
                      once
                      busy={clearing.busy}
                      onClick={() => clearing.run(persona.persona_key)}
                    >
                      重新认识
                    </Button>
                    <Button
                      variant="ghost"
                      size="sm"
                      disabled={clearing.busy}
                      onClick={() => setChosenKey(null)}
                    >
                      取消
                    </Button>
                  </div>
                ) : (
                  <Button
                    variant="outline"
                    size="sm"
                    disabled={clearing.busy}
                    onClick={() => setChosenKey(persona.persona_key)}
                  >
                    重新认识
                  </Button>
                )}
              </li>
            ))}
          </ul>
        )}
      </Loaded>
    </div>
  );
}

function PersonaText({ persona }: { persona: PersonaMemory }) {
  const { persona_key, display_names, session_count, last_session_at } = persona;
  // Without a last session this is an empty value, which React draws as nothing, so the line ends
  // after the count.
  const last = last_session_at && ` · 最近 ${formatDay(last_session_at, "zh-CN")}`;
  // Two display names "A" and "B" read "A / B". An empty list joins to an empty string, which is
  // why || and not ?? leads on to the key.
  return (
    <div className="min-w-0 flex-1 basis-40">
      <p className="font-medium break-words">{display_names?.join(" / ") || persona_key}</p>
      <p className="text-sm text-muted-foreground">
        你们聊过 {session_count ?? 0} 次{last}
      </p>
    </div>
  );
}
