/*
 * Loads one role and lays out everything that can be set on it: basic fields, persona memory,
 * pipeline stages and prompt, along with a cost estimate and a warning about missing stages. Each
 * part saves on its own, so there is no common save button. The mode key decides which parts
 * appear, since realtime translation has neither persona memory nor a prompt. The prompt editor
 * reports unsaved text upwards, and this component then asks before leaving.
 */
import { useQuery } from "@tanstack/react-query";
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { Textarea } from "@/ui/Textarea";
import { useDraft } from "@/ui/useDraft";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import {
  personaSettingsWrite,
  roleProfileQuery,
  roleWrite,
  type VoiceRoleProfile,
} from "../api/voiceRoles";
import { CostEstimatePanel } from "./CostEstimatePanel";
import { RolePromptEditor } from "./RolePromptEditor";
import { RoleStageEditor } from "./RoleStageEditor";
import { stageLabel } from "./voiceStages";

/**
 * Shared by the leave guard and the back button, so both ways out ask the same question.
 */
const LEAVE_QUESTION = "Prompt 有未保存修改，确认离开吗？";

interface RoleProfileEditorProps {
  profileId: string;
  onClose: () => void;
}

export function RoleProfileEditor({ profileId, onClose }: RoleProfileEditorProps) {
  // Nor must what an earlier visit has left in the cache come back with a save.
  const query = useQuery({ ...roleProfileQuery(profileId), ...SAVED_WHOLE, gcTime: 0 });
  // An error does not rule out data: when a role is already there, the page stays up and
  // LoadFailure is placed above its content.
  const { data, error, isPending } = query;
  // Covers the prompt text alone, as reported by RolePromptEditor through onDirty. For translation
  // roles that editor is not rendered, so this stays false.
  const [isPromptDirty, setPromptDirty] = useState(false);
  useLeaveGuard(isPromptDirty, LEAVE_QUESTION);
  // The back button does not navigate, it just calls onClose, so it has to put the question
  // itself. Declining keeps the editor open with the text intact.
  const leave = () => {
    if (!isPromptDirty || window.confirm(LEAVE_QUESTION)) onClose();
  };
  // Built before the early returns because the page without a role needs it too; otherwise there
  // would be no button back to the list.
  const back = (
    <Button variant="outline" onClick={leave}>
      返回列表
    </Button>
  );
  if (isPending) return <PageSpinner />;
  // Two cases end here: the load failed, or it succeeded with a reply that holds no profile. Just
  // the second one says that the role was not found.
  if (!data?.profile) {
    return (
      <Page>
        {error ? (
          <LoadFailure query={query} failed={errorFirst("加载失败")} />
        ) : (
          <Alert variant="destructive">找不到这个角色</Alert>
        )}
        <div>{back}</div>
      </Page>
    );
  }
  const { display_name, profile_key, mode_key } = data.profile;
  // A role without a mode gets "", which matches no special mode, so it is laid out like a
  // composed role with memory and prompt.
  const modeKey = mode_key ?? "";
  const isTranslation = modeKey === "realtime_translation";
  // An empty list makes the role runnable: it hides the warning and lets RoleFields offer the
  // enabled box.
  const missing = data.missing_required_stages ?? [];
  // The schema, not this list, decides which editors appear. If stt and tts are required and only
  // stt is stored, both get an editor, and the one for tts receives undefined as stored.
  const stages = data.stages ?? [];
  return (
    <Page
      title={display_name ?? ""}
      description={
        <span className="font-mono text-xs">
          {[profile_key, modeKey].filter(Boolean).join(" · ")}
        </span>
      }
      actions={back}
    >
      <div className="space-y-6">
        <LoadFailure query={query} failed={errorFirst("加载失败")} />
        {missing.length > 0 && (
          <Alert variant="warning">
            还缺必需阶段：<strong>{missing.map(stageLabel).join("、")}</strong>。
            配齐之前这个角色无法运行，请勿启用。
          </Alert>
        )}
        <CostEstimatePanel estimate={data.cost_estimate} modeKey={modeKey} />
        <RoleFields profileId={profileId} role={data} isRunnable={missing.length === 0} />
        {!isTranslation && <PersonaMemory profileId={profileId} role={data} />}
        <section className="space-y-3">
          <SectionHead
            title="管线阶段"
            description="每个阶段独立保存。只列出该模式需要的阶段，供应商也只列出声明了对应能力的那些。"
          />
          {(data.stage_schema?.required ?? []).map((stageKey) => (
            <RoleStageEditor
              key={stageKey}
              profileId={profileId}
              stageKey={stageKey}
              stored={stages.find((stage) => stage.stage_key === stageKey)}
            />
          ))}
        </section>
        {isTranslation ? (
          <SectionHead
            title="Provider 原生翻译"
            description="此模式不使用聊天 Prompt。Provider 通过独立的翻译协议持续处理音频，源语言和目标语言由翻译阶段配置。"
          />
        ) : (
          <section className="space-y-3">
            <SectionHead
              title="Prompt"
              description="与模型设置相互独立：换模型不动措辞，改措辞不动模型。"
            />
            <RolePromptEditor
              profileId={profileId}
              promptType="system"
              prompts={data.prompts ?? []}
              onDirty={setPromptDirty}
            />
          </section>
        )}
      </div>
    </Page>
  );
}

interface RoleSectionProps {
  profileId: string;
  role: VoiceRoleProfile;
}

/**
 * isRunnable limits the enabled box alone; name, description and persona key can be saved while
 * stages are still missing.
 */
function RoleFields({ profileId, role, isRunnable }: RoleSectionProps & { isRunnable: boolean }) {
  const { profile } = role;
  // Null and missing values become "" or false, which keeps the inputs controlled from the first
  // render.
  const draft = useDraft({
    displayName: profile?.display_name ?? "",
    description: profile?.description ?? "",
    enabled: profile?.enabled === true,
    personaKey: profile?.persona_key ?? "",
  });
  const form = draft.value;
  const saving = useAction(roleWrite, {
    done: "角色信息已保存",
    failed: errorFirst("保存失败"),
    // Marks the values that were sent, not the form as it stands now, so that what is typed while
    // the request runs is not taken for saved.
    onDone: (_reply, sent) => draft.markSaved(sent),
  });
  const save = (event: FormEvent) => {
    event.preventDefault();
    // Sends all four fields each time, including those that were not touched.
    saving.run({ profileId, ...form });
  };
  return (
    <Card>
      <CardContent>
        <form onSubmit={save} className="space-y-4">
          <SectionHead title="角色信息" />
          <TextField
            label="名称（用户可见）"
            value={form.displayName}
            onText={(text) => draft.change({ displayName: text })}
          />
          <Field label="简介">
            <Textarea
              value={form.description}
              onChange={({ target }) => draft.change({ description: target.value })}
            />
          </Field>
          <TextField
            label="persona_key（同一人格）"
            hint="小写字母、数字与下划线。让两个 profile（例如一个外教模式 + 一个老外聊天）填同一个 persona_key，就是把它们标记成同一个人格：跨模式共享 persona 记忆，且启动页会把它们合并成一张卡片、按模式出徽章。同一 persona_key 下不能有两个同模式的角色（无法区分该记哪一个的记忆），保存时会被拒绝。"
            placeholder={profile?.profile_key ?? ""}
            value={form.personaKey}
            onText={(text) => draft.change({ personaKey: text })}
          />
          <Checkbox
            label={form.enabled ? "已启用" : "已停用"}
            description={!isRunnable && "（缺必需阶段，暂不能启用）"}
            // Switching off what cannot run stays possible.
            disabled={!isRunnable && !form.enabled}
            checked={form.enabled}
            onCheckedChange={(enabled) => draft.change({ enabled })}
          />
          <Button type="submit" busy={saving.busy}>
            保存
          </Button>
        </form>
      </CardContent>
    </Card>
  );
}

/**
 * Edits how many tokens of earlier conversation may go into the prompt. As the setting is shared
 * by roles with the same persona_key, a save here can affect other roles too.
 */
function PersonaMemory({ profileId, role }: RoleSectionProps) {
  const settings = role.persona_settings;
  // Held as text, so that the field can be blank while someone types. A stored 0 is kept, because
  // ?? puts in 1500 only for null or undefined.
  const draft = useDraft({ budget: String(settings?.previous_conversation_token_budget ?? 1500) });
  const { budget } = draft.value;
  const saving = useAction(personaSettingsWrite, {
    done: "Persona 记忆设置已保存",
    failed: errorFirst("保存失败"),
    // The number sent is turned back into text, since that is what the draft holds. Typing "0500"
    // sends 500, and "500" is marked as saved.
    onDone: (_reply, { previousConversationTokenBudget }) =>
      draft.markSaved({ budget: String(previousConversationTokenBudget) }),
  });
  const save = (event: FormEvent) => {
    event.preventDefault();
    // Number("") would be 0, which stands for no history at all, so the save button is disabled
    // while the field is blank.
    saving.run({ profileId, previousConversationTokenBudget: Number(budget) });
  };
  return (
    <Card>
      <CardContent>
        {/* The range only guides: the backend judges it. */}
        <form noValidate onSubmit={save} className="space-y-4">
          <SectionHead
            title="Persona 记忆"
            description="控制 {{previous_conversation}} 最多注入多少历史 token。同一 persona_key 的 VTT 与 Live Chat 角色共享此设置；0 表示不注入历史。"
          />
          <Field label="此前对话 token 上限">
            <Input
              type="number"
              min={0}
              max={settings?.previous_conversation_token_budget_max ?? 32_000}
              step={100}
              value={budget}
              onChange={({ target }) => draft.change({ budget: target.value })}
            />
          </Field>
          <Button type="submit" busy={saving.busy} disabled={!budget.trim()}>
            保存记忆设置
          </Button>
        </form>
      </CardContent>
    </Card>
  );
}
