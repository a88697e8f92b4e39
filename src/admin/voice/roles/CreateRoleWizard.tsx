/*
 * Creates a role in two steps: first the mode, then the visible name and the permanent key. Both
 * steps sit in one form with one submit handler, and the current step decides whether submitting
 * moves on or sends the request. The entries live in the wizard itself, not in the steps, so going
 * back loses nothing. On success the parent takes over through onCreated.
 */
import { useState, type FormEvent } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { TextField } from "@/admin/kit/TextField";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { IMPATIENT_PRESS_MS, ignoreDoublePress, singly } from "@/ui/doublePress";
import { RadioGroup } from "@/ui/RadioGroup";
import { SectionHead } from "@/ui/SectionHead";
import { roleCreation, type VoiceRoleMode } from "../api/voiceRoles";
import { stageLabel } from "./voiceStages";

/**
 * The description lists the mode's required stages in the order given, joined by arrows, and is
 * empty when the mode declares none. The value is mode_key rather than the id, and that key is
 * also what gets sent on creation.
 */
const modeOption = ({ mode_key, display_name, stages }: VoiceRoleMode) => ({
  value: mode_key,
  label: (
    <>
      {display_name}{" "}
      <span className="font-mono text-xs font-normal text-muted-foreground">{mode_key}</span>
    </>
  ),
  description: (stages?.required ?? []).map(stageLabel).join(" → "),
});

interface CreateRoleWizardProps {
  modes: readonly VoiceRoleMode[];
  onCancel: () => void;
  onCreated: (profileId: string) => void;
}

export function CreateRoleWizard({ modes, onCancel, onCreated }: CreateRoleWizardProps) {
  // Either 1 or 2. Step 2 is reached by submitting step 1, whose button stays disabled until a
  // mode is chosen.
  const [step, setStep] = useState(1);
  // Empty until a mode is picked. There is no preselection, as the choice is final once the role
  // exists.
  const [modeKey, setModeKey] = useState("");
  const [profileKey, setProfileKey] = useState("");
  const [displayName, setDisplayName] = useState("");
  // AdminVoiceRolesPage answers onCreated by closing the wizard and opening the editor for the new
  // role, which is where the stages named in the success text are set up.
  const creation = useAction(roleCreation, {
    done: "已创建，接下来配置各阶段",
    failed: errorFirst("创建失败"),
    onDone: onCreated,
  });
  const submit = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page, losing the step
    // and the entries.
    event.preventDefault();
    // Step 1 sends nothing to the backend, so cancelling or going back before the last button
    // leaves no half-made role behind.
    if (step === 1) setStep(2);
    else creation.run({ modeKey, profileKey, displayName });
  };
  // Undefined while no mode is chosen, so the warning appears just for a chosen mode that is not
  // enabled. It does not block the next step.
  const chosen = modes.find(({ mode_key }) => mode_key === modeKey);

  return (
    <Card>
      <CardContent>
        <form onSubmit={submit} className="space-y-4">
          <SectionHead title={`新建角色 · 第 ${step} / 2 步`} />
          {step === 1 ? (
            <>
              <p className="text-sm text-muted-foreground">
                选择模式。
                <strong className="text-foreground">模式决定管线形态，创建后不可更改</strong>
                ——它的阶段集合定义了这个角色怎么运行， 事后换模式会留下一堆合法却跑不起来的配置。
              </p>
              <RadioGroup
                variant="card"
                aria-label="选择模式"
                options={modes.map(modeOption)}
                value={modeKey}
                onValueChange={setModeKey}
              />
              {chosen && !chosen.enabled && (
                <Alert variant="warning">
                  该模式尚未启用，角色可以先建好，但用户还看不到。管线跑通后再由运营开启。
                </Alert>
              )}
              <div className="flex justify-end gap-2.5">
                <Button variant="outline" onClick={singly(onCancel, IMPATIENT_PRESS_MS)}>
                  取消
                </Button>
                <Button
                  type="submit"
                  disabled={!modeKey}
                  onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
                >
                  下一步
                </Button>
              </div>
            </>
          ) : (
            <>
              <TextField
                // oxlint-disable-next-line jsx-a11y/no-autofocus -- the button that had the focus is gone
                autoFocus
                label="角色名称（用户可见）"
                placeholder="日常陪练"
                value={displayName}
                onText={setDisplayName}
              />
              <TextField
                label="角色标识（永久，仅内部使用）"
                hint="小写字母、数字与下划线。建后不可改，代码与数据都靠它引用这个角色。"
                placeholder="daily_partner"
                value={profileKey}
                onText={setProfileKey}
              />
              <div className="flex justify-end gap-2.5">
                <Button variant="outline" onClick={singly(() => setStep(1), IMPATIENT_PRESS_MS)}>
                  上一步
                </Button>
                <Button
                  type="submit"
                  busy={creation.busy}
                  disabled={!profileKey.trim() || !displayName.trim()}
                >
                  创建
                </Button>
              </div>
            </>
          )}
        </form>
      </CardContent>
    </Card>
  );
}
