/*
 * Creates an empty pack for a draft whose pack does not exist yet. The form is prefilled from the
 * draft: its key is fixed, and each speaker found in it gets a role to complete. Nothing is stored
 * until the first edit, when the whole form goes up to the page through onEdit and comes back as
 * "edited". Validation runs on each render and blocks the button until no problem is left.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus, Trash2 } from "lucide-react";
import { ttsRoutingQuery } from "@/admin/ai/api/ttsRouting";
import { TextField } from "@/admin/kit/TextField";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { singly } from "@/ui/doublePress";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Select, type SelectOption } from "@/ui/Select";
import type { NewScenePackFields, ParsedDraft, ScenePackRole } from "../api/scenePacks";
import { collectDraftSpeakerRoles, validateNewScenePack } from "./sceneDraft";

/**
 * formFor passes this straight to map, which also hands over the index and the array. It must
 * therefore keep to one parameter: a second one would receive the index.
 */
const emptyScenePackRole = (role_key = ""): ScenePackRole => ({
  role_key,
  label_zh: "",
  voice_profile: "",
});

export interface NewScenePackForm {
  /** The pack that the form was filled for: another draft begins anew. */
  packKey: string | null;
  titleZh: string;
  titleEn: string;
  roles: readonly ScenePackRole[];
}

/**
 * The form as the draft alone suggests it. A draft that could not be read or that names no
 * speakers still gets one blank role, so that there is a row to fill in. Two speakers give two
 * rows with their role_key set and the label and voice empty.
 */
function formFor({ packKey, draft }: ParsedDraft): NewScenePackForm {
  const speakers = draft ? collectDraftSpeakerRoles(draft) : [];
  return {
    packKey,
    titleZh: "",
    titleEn: "",
    roles: (speakers.length > 0 ? speakers : [""]).map(emptyScenePackRole),
  };
}

interface RoleFieldsProps {
  role: ScenePackRole;
  voices: readonly SelectOption[];
  onChange: (role: ScenePackRole) => void;
  /** Missing for the only role. */
  onRemove: (() => void) | undefined;
  disabled: boolean;
}

/**
 * One row of the role list. It keeps no state: each edit hands back a complete copy of the role
 * with one field replaced. The voice is marked invalid as long as none is chosen. Without onRemove
 * the button is disabled; otherwise singly wraps the handler, since a repeated press could act on
 * a row that is already gone.
 */
function RoleFields({ role, voices, onChange, onRemove, disabled }: RoleFieldsProps) {
  return (
    <li className="space-y-2 rounded-xl border border-dashed border-input p-3">
      <div className="flex gap-2">
        <Input
          aria-label="role_key"
          placeholder="role_key"
          autoComplete="off"
          className="font-mono"
          disabled={disabled}
          value={role.role_key}
          onChange={({ target }) => onChange({ ...role, role_key: target.value })}
        />
        <Input
          aria-label="中文标签"
          placeholder="中文标签"
          autoComplete="off"
          disabled={disabled}
          value={role.label_zh}
          onChange={({ target }) => onChange({ ...role, label_zh: target.value })}
        />
      </div>
      <div className="flex gap-2">
        <Select
          aria-label="音色"
          aria-invalid={!role.voice_profile}
          options={voices}
          disabled={disabled}
          value={role.voice_profile}
          onValueChange={(voice_profile) => onChange({ ...role, voice_profile })}
        />
        <Button
          variant="outline"
          disabled={disabled || !onRemove}
          onClick={onRemove && singly(onRemove)}
        >
          <Trash2 aria-hidden />
          删除
        </Button>
      </div>
    </li>
  );
}

interface NewScenePackProps {
  parsed: ParsedDraft;
  /** What was typed; null as long as the draft says it all. */
  edited: NewScenePackForm | null;
  /**
   * Receives the complete form, not only the changed field.
   */
  onEdit: (form: NewScenePackForm) => void;
  isCreating: boolean;
  disabled: boolean;
  onCreate: (pack: NewScenePackFields) => void;
}

export function NewScenePack(props: NewScenePackProps) {
  const { parsed, edited, onEdit, isCreating, disabled, onCreate } = props;
  const { packKey } = parsed;
  // A minute is enough: the profiles change on another page.
  const routing = useQuery({ ...ttsRoutingQuery(), staleTime: 60_000 });
  // Empty while the profiles load and after a failed load, so that only the blank choice is
  // offered; FailedLoads reports the failure.
  const profiles = routing.data?.voice_profiles ?? [];
  const voices = [
    { value: "", label: "暂不指定音色" },
    ...profiles.map(({ profile_key }) => ({ value: profile_key, label: profile_key })),
  ];
  // What was typed counts only for the pack it was typed for. If the form was filled for "a" and
  // the draft now declares "b", it starts again from the draft. An edit to the draft that keeps
  // the key keeps the typed form as well, including its roles.
  const form = edited && edited.packKey === packKey ? edited : formFor(parsed);
  // The first change copies the prefilled form, packKey included, into the page's state; from then
  // on the typed form is used.
  const change = (changes: Partial<NewScenePackForm>) => onEdit({ ...form, ...changes });
  // Roles are told apart by object identity when a row is changed or removed, so two blank rows do
  // not get mixed up. That works even while formFor builds new objects on each render, because the
  // handlers of a render close over its own array. The rows are keyed by index: a role_key changes
  // with each keystroke, and as a key it would remount the input and lose the focus.
  const { titleZh, titleEn, roles } = form;
  // A problem without an index concerns the whole form. With an index it belongs to a role,
  // counted from zero, so index 0 is shown as role 1.
  const problems = validateNewScenePack(titleZh, roles);
  // The button is disabled without a key; the test here also narrows the type, as packKey may be
  // null. An empty English title is sent as null, while the Chinese title and the roles go as
  // typed.
  const create = () =>
    packKey && onCreate({ pack_key: packKey, title_zh: titleZh, title_en: titleEn || null, roles });

  return (
    <Card className="border-primary/50">
      <CardContent className="space-y-4">
        <SectionHead
          title="新建空白草稿包"
          description="只创建一个空包（status=draft、version=1、draft_rev=0），不写入任何微场景或句子。内容仍然只能通过下方的提交流程写入。"
        />
        <Field label="pack_key（取自草稿，不可修改）">
          <Input readOnly className="font-mono" value={packKey ?? ""} />
        </Field>
        <TextField
          label="中文标题（必填）"
          placeholder="例如：听不懂 / 澄清确认"
          disabled={disabled}
          value={titleZh}
          onText={(text) => change({ titleZh: text })}
        />
        <TextField
          label="英文标题（可选）"
          disabled={disabled}
          value={titleEn}
          onText={(text) => change({ titleEn: text })}
        />
        <div className="space-y-2">
          <p className="text-sm font-medium">
            角色（已按草稿中出现的 speaker_role 预填，需逐个确认）
          </p>
          <FailedLoads queries={[routing]}>音色列表加载失败</FailedLoads>
          <ul className="space-y-2">
            {roles.map((role, index) => (
              <RoleFields
                key={index}
                role={role}
                voices={voices}
                disabled={disabled}
                onChange={(next) =>
                  change({ roles: roles.map((old) => (old === role ? next : old)) })
                }
                onRemove={
                  roles.length > 1
                    ? () => change({ roles: roles.filter((other) => other !== role) })
                    : undefined
                }
              />
            ))}
          </ul>
          <Button
            variant="outline"
            size="sm"
            disabled={disabled}
            onClick={() => change({ roles: [...roles, emptyScenePackRole()] })}
          >
            <Plus aria-hidden />
            添加角色
          </Button>
        </div>
        {problems.length > 0 && (
          <ul className="space-y-1 text-sm text-destructive">
            {problems.map(({ index, field, message }) => (
              <li key={`${index} ${field}`}>
                {index === undefined ? message : `角色 ${index + 1}：${message}`}
              </li>
            ))}
          </ul>
        )}
        <Button
          busy={isCreating}
          disabled={disabled || !packKey || problems.length > 0}
          onClick={create}
        >
          {isCreating ? "创建中…" : "创建并重新预检"}
        </Button>
      </CardContent>
    </Card>
  );
}
