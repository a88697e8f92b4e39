/*
 * Shows an administrator how voice assessment is billed and which provider serves it, and lets
 * them switch the billing mode. What is displayed comes from the `overview` prop; local state
 * holds only the typed email and phrase, the last refusal and the last connection test. The
 * buttons that change the mode share one `change` action, so a write in progress disables them
 * all, and the values it was sent with tell which one shows as busy. The admission check and the
 * connection test are actions of their own: they report a result but neither unlocks nor blocks a
 * switch.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { TextField } from "@/admin/kit/TextField";
import { errorBody } from "@/api/serviceError";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import {
  assessConnectionTest,
  billingModeWrite,
  enforcedPreflight,
  type AssessConnectionTestResult,
  type VoiceBillingOverview,
} from "../api/voiceBilling";
import { blockerLabels } from "./billingTexts";
import { SettingsRow } from "./SettingsRow";

/**
 * A mode that is not a key here, `disabled` among them, gets `DISABLED_BADGE` through the `??` in
 * the card. `as const` keeps each variant a literal type, which `Badge` can then check.
 */
const BILLING_MODE_BADGES = new Map([
  ["shadow", { text: "影子计费（shadow · 不扣点）", variant: "info" } as const],
  ["enforced", { text: "强制计费（enforced）", variant: "success" } as const],
]);
const DISABLED_BADGE = { text: "已停用（disabled）", variant: "muted" } as const;

/**
 * `disabled` is left out on purpose of the lookup: the success message falls back to 停用 for a mode
 * without an entry.
 */
const MODE_NAMES = new Map([
  ["shadow", "影子计费"],
  ["enforced", "强制计费"],
]);

/** What has to be typed to bill everyone. */
const GLOBAL_ENFORCE_PHRASE = "ENFORCE GLOBAL BILLING";

/**
 * A refused switch can carry a list of `reasons` in its error body, and those labels say more than
 * a general failure text, so they come first. An absent, malformed or empty list falls through to
 * `errorFirst`. The entries are turned into strings because the body's content is not checked
 * beyond being an array.
 */
function refusalText(error: Error): string {
  const { reasons } = errorBody(error);
  return Array.isArray(reasons) && reasons.length > 0
    ? blockerLabels(reasons.map(String))
    : errorFirst("切换失败")(error);
}

/**
 * With no `assess` at all, the `?? {}` leaves each field undefined, so the row still renders: it
 * names Azure Speech and `azure_speech`, then shows 未配置, 未就绪（unknown） and 未设置.
 */
function AssessProvider({ assess }: Pick<VoiceBillingOverview, "assess">) {
  const { source, available, reason, key_present, region } = assess ?? {};
  // Without a source this stays falsy and `filter(Boolean)` drops it, separator included. A source
  // other than `env_override` reads as 后台配置.
  const origin = source && (source === "env_override" ? "环境变量" : "后台配置");
  const facts = [
    assess?.provider_key || assess?.provider || "Azure Speech",
    `adapter ${assess?.adapter || "azure_speech"}`,
    `区域 ${region || "未配置"}`,
    origin,
  ];
  return (
    <>
      <p>{facts.filter(Boolean).join(" · ")}</p>
      <Badge variant={available ? "success" : "warning"}>
        {available ? "已就绪" : `未就绪（${reason || "unknown"}）`}
      </Badge>
      <p className="text-muted-foreground">{`密钥：${key_present ? "已设置" : "未设置"}`}</p>
    </>
  );
}

/**
 * Unlike `AssessProvider`, this looks the source up by exact key, so an unfamiliar or missing one
 * reads as 未配置 instead of 后台配置.
 */
function TestOutcome({ result }: { result: AssessConnectionTestResult }) {
  const { ok, error_code, source, region, endpoint_kind } = result;
  const routes = new Map([
    ["env_override", "环境变量"],
    ["registry", "后台配置"],
  ]);
  // Region and endpoint kind vanish when empty, while the first two parts always have text. For
  // example, `ok: true`, source `registry`, region `eastus` and no endpoint kind give "连接正常 · 路由
  // 后台配置 · eastus".
  const facts = [
    ok ? "连接正常" : error_code || "失败",
    `路由 ${routes.get(source ?? "") ?? "未配置"}`,
    region,
    endpoint_kind,
  ];
  return (
    <span className={cn("text-sm", ok ? "text-success" : "text-destructive")}>
      {facts.filter(Boolean).join(" · ")}
    </span>
  );
}

export function BillingModeCard({ overview }: { overview: VoiceBillingOverview }) {
  // A missing or empty mode counts as disabled, which also makes 停用模式 the highlighted button that
  // cannot be pressed.
  const mode = overview.billing_execution_mode || "disabled";
  const canary = overview.billing_enforced_canary_email;
  // When the environment sets the mode, a write from here could not take effect, so each button
  // that changes the mode is disabled. The admission check and connection test stay usable.
  const isFixed = overview.billing_mode_source === "env_override";
  // True only for enforcement chosen in the admin settings. It controls the scope line and the
  // hint on how to leave, neither of which applies while the environment decides.
  const isEnforced = mode === "enforced" && !isFixed;
  const badge = BILLING_MODE_BADGES.get(mode) ?? DISABLED_BADGE;
  const [email, setEmail] = useState("");
  const [phrase, setPhrase] = useState("");
  const [refusal, setRefusal] = useState("");

  // Takes three fields on each call: a mode, a canary email and a global confirmation phrase. The
  // callers set the ones they do not use to null, and the busy indicators depend on that.
  const change = useAction(billingModeWrite, {
    // The wording follows the server's reply, not the button pressed. An enforced reply with a
    // canary email names the account; otherwise the mode name alone is given.
    done: (result) =>
      result.mode === "enforced" && result.canary_email
        ? `已开启强制计费（canary：${result.canary_email}）`
        : `已切换计费模式：${MODE_NAMES.get(result.mode ?? "") ?? "停用"}`,
    failed: refusalText,
    // Keeps the reasons readable inside the card. They stay there until a later switch succeeds or
    // another failure replaces them; typing does not clear them.
    onFailed: (error) => {
      setRefusal(refusalText(error));
      return false;
    },
    onDone: (result) => {
      setRefusal("");
      if (result.mode !== "enforced" || result.canary_email) setPhrase("");
    },
  });
  // A check that did not pass is still a completed request, with `ok` false, so it is handled in
  // `done` and not in `failed`. It reports the blockers itself and returns null in place of a
  // success text. The same result is shown again under the heading once the request is no longer
  // busy.
  const preflight = useAction(enforcedPreflight, {
    done: ({ ok, reasons }) => {
      if (ok) return "强制计费准入检查通过";
      void say("error", `准入检查未通过：${blockerLabels(reasons ?? [])}`);
      return null;
    },
    failed: errorFirst("准入检查失败"),
  });
  // Set only by a test that completed, whether the connection was good or bad. If the request
  // itself fails, the previous outcome stays on screen.
  const [testResult, setTestResult] = useState<AssessConnectionTestResult | null>(null);
  const test = useAction(assessConnectionTest, {
    done: ({ ok, error_code }) => {
      if (ok) return "连接测试通过";
      void say("error", `连接测试失败：${error_code || "未知错误"}`);
      return null;
    },
    failed: errorFirst("连接测试失败"),
    onDone: setTestResult,
  });

  // Builds the two buttons that need no extra input. `busyWith` holds the values being sent, so
  // while `shadow` is on its way only the shadow button is busy, though both are disabled. The
  // current mode is filled and cannot be sent again.
  const plainMode = (wanted: "disabled" | "shadow", label: string) => (
    <Button
      variant={mode === wanted ? "default" : "outline"}
      busy={change.busyWith?.mode === wanted}
      disabled={isFixed || change.busy || mode === wanted}
      onClick={() => change.run({ mode: wanted, canary_email: null, confirm_global_phrase: null })}
    >
      {label}
    </Button>
  );

  // The two enforced buttons tell their writes apart by which field is filled: a canary email for
  // one, the phrase for the other. The email only has to be non-blank and is trimmed before
  // sending. The phrase must match `GLOBAL_ENFORCE_PHRASE` exactly, case and spaces included, and
  // is sent along with the request.
  return (
    <SettingsCard title="语音 AI API 设置（发音评估）">
      <div>
        <SettingsRow label="计费执行模式">
          <Badge variant={badge.variant}>{badge.text}</Badge>
          <p className="text-muted-foreground">
            {`来源：${isFixed ? "环境变量覆盖（VOICE_BILLING_MODE）" : "后台设置"}`}
          </p>
          {isEnforced && (
            <p>
              {canary
                ? `范围：仅 canary 账户 ${canary}（其余用户实际按影子计费）`
                : "范围：全部用户（global）"}
            </p>
          )}
        </SettingsRow>
        <SettingsRow label="评估 Provider">
          <AssessProvider assess={overview.assess} />
        </SettingsRow>
      </div>

      <section className="space-y-3 rounded-xl border border-border p-4">
        <SectionHead
          title="切换计费模式"
          description={isFixed && "环境变量覆盖生效，无法在此修改；请先移除 VOICE_BILLING_MODE。"}
        />
        <div className="flex flex-wrap gap-2.5">
          {plainMode("disabled", "停用模式")}
          {plainMode("shadow", "影子计费模式")}
        </div>
        <p className="text-xs text-muted-foreground">
          影子模式需通过完整 pre-flight（价格、策略、shadow schema、评估 Provider
          就绪）；停用可随时切换且不删除历史。
        </p>
        {refusal && (
          <p role="alert" className="text-sm text-destructive">
            {refusal}
          </p>
        )}
      </section>

      <section className="space-y-4 rounded-xl border border-destructive/40 p-4">
        <SectionHead
          title="强制计费（enforced · 真实扣点）"
          actions={
            <Button
              variant="outline"
              size="sm"
              busy={preflight.busy}
              onClick={() => preflight.run()}
            >
              {preflight.busy ? "检查中…" : "检查准入"}
            </Button>
          }
        />
        {preflight.result && !preflight.busy && (
          <p className={cn("text-sm", preflight.result.ok ? "text-success" : "text-destructive")}>
            {preflight.result.ok
              ? "准入检查通过，可以开启强制计费。"
              : blockerLabels(preflight.result.reasons ?? [])}
          </p>
        )}
        <div className="flex flex-wrap items-end gap-2.5">
          <TextField
            label="Canary 账户邮箱（限定单账户真实扣点）"
            className="min-w-60 flex-1"
            type="email"
            placeholder="canary@example.com"
            value={email}
            onText={setEmail}
          />
          <Button
            variant="outline"
            busy={Boolean(change.busyWith?.canary_email)}
            disabled={isFixed || change.busy || !email.trim()}
            onClick={() =>
              change.run({
                mode: "enforced",
                canary_email: email.trim(),
                confirm_global_phrase: null,
              })
            }
          >
            开启 Canary 强制计费
          </Button>
        </div>
        <div className="flex flex-wrap items-end gap-2.5">
          <TextField
            label={
              <span>
                输入 <code>{GLOBAL_ENFORCE_PHRASE}</code> 以开启全局强制计费（对所有用户真实扣点）
              </span>
            }
            className="min-w-60 flex-1"
            placeholder={GLOBAL_ENFORCE_PHRASE}
            value={phrase}
            onText={setPhrase}
          />
          <Button
            variant="destructive"
            busy={Boolean(change.busyWith?.confirm_global_phrase)}
            disabled={isFixed || change.busy || phrase !== GLOBAL_ENFORCE_PHRASE}
            onClick={() =>
              change.run({ mode: "enforced", canary_email: null, confirm_global_phrase: phrase })
            }
          >
            开启全局强制计费
          </Button>
        </div>
        {isEnforced && (
          <p className="text-sm text-muted-foreground">
            要离开强制计费，请使用上方的「停用模式」或「影子计费模式」。离开后 canary 设置会被清空。
          </p>
        )}
      </section>

      <div className="flex flex-wrap items-center gap-3">
        <Button variant="outline" busy={test.busy} onClick={() => test.run()}>
          {test.busy ? "测试中…" : "测试连接"}
        </Button>
        {testResult && <TestOutcome result={testResult} />}
      </div>
    </SettingsCard>
  );
}
