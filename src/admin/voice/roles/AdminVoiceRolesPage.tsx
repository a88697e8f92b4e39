/*
 * Lists voice modes with the roles that belong to each, and lets an administrator switch modes on
 * or off, create a role or open one. Two queries feed the list, and roles are matched to modes by
 * mode_key. Two pieces of state decide what is on screen: an edited id replaces the whole page
 * with the editor, while creating puts the wizard above the list. Closing the editor leads back
 * here.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { PillButton } from "@/admin/kit/TogglePill";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { FailedLoads } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import {
  roleProfilesQuery,
  voiceModesQuery,
  voiceModeWrite,
  type VoiceRoleMode,
  type VoiceRoleProfileSummary,
} from "../api/voiceRoles";
import { CreateRoleWizard } from "./CreateRoleWizard";
import { RoleProfileEditor } from "./RoleProfileEditor";

const stateText = (isOn: boolean) => (isOn ? "已启用" : "已停用");

interface ModeSectionProps {
  mode: VoiceRoleMode;
  /** Undefined when they could not be loaded. */
  profiles: readonly VoiceRoleProfileSummary[] | undefined;
  onOpen: (profileId: string) => void;
}

/**
 * An empty array and undefined look different on purpose: the "no roles yet" text needs a list
 * that was loaded and is empty, so a failed load is not passed off as a mode without roles.
 */
function ModeSection({ mode, profiles, onOpen }: ModeSectionProps) {
  const { id, mode_key } = mode;
  // An empty display name falls back to the key as well, since || also replaces "".
  const name = mode.display_name || mode_key;
  // Null or a missing flag counts as off, so the first press on such a mode sends enabled: true.
  const isOn = mode.enabled === true;
  const change = useAction(voiceModeWrite, { failed: errorFirst("保存失败"), overlapping: true });
  return (
    <section className="space-y-3">
      <h2 className="flex flex-wrap items-center gap-2.5 text-lg font-semibold">
        {name}
        <PillButton
          on={isOn}
          aria-label={`${name}：${stateText(isOn)}`}
          onClick={() => change.run({ mode_id: id, enabled: !isOn })}
        >
          {stateText(isOn)}
        </PillButton>
        <span className="font-mono text-xs font-normal text-muted-foreground">{mode_key}</span>
      </h2>
      {profiles?.length === 0 && <p className="text-sm text-muted-foreground">还没有角色</p>}
      <ul className="space-y-2">
        {profiles?.map((profile) => (
          <li key={profile.id}>
            <button
              type="button"
              onClick={() => onOpen(profile.id)}
              className="flex w-full items-center gap-3 rounded-xl border border-border bg-card px-4 py-3 text-left hover:bg-accent/50"
            >
              <span className="min-w-0 flex-1">
                <span className="block font-medium">{profile.display_name}</span>
                <span className="block font-mono text-xs text-muted-foreground">
                  {profile.profile_key}
                </span>
              </span>
              <Badge variant={profile.enabled ? "default" : "outline"}>
                {stateText(profile.enabled === true)}
              </Badge>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}

export default function AdminVoiceRolesPage() {
  // Null means that the list is shown; an id means that the editor for that role is shown.
  const [editedId, setEditedId] = useState<string | null>(null);
  const [isCreating, setCreating] = useState(false);
  const modesQuery = useQuery(voiceModesQuery());
  const profilesQuery = useQuery(roleProfilesQuery());
  const { data: modes = [] } = modesQuery;
  // Without a default, unlike modes: ModeSection has to tell a failed load from an empty list.
  const { data: profiles } = profilesQuery;

  // This return has to stay below the hooks, since React needs them called in the same order on
  // each render. The key on the editor gives every role a fresh instance, so drafts do not carry
  // over from one to another.
  if (editedId !== null) {
    return (
      <RoleProfileEditor
        key={editedId}
        profileId={editedId}
        onClose={() => {
          // The editor can change a role's name and enabled state, both of which the list shows,
          // so the list is fetched again on the way back.
          setEditedId(null);
          void profilesQuery.refetch();
        }}
      />
    );
  }
  return (
    <Page
      title="Voice 角色配置"
      description="用户选择的是角色，不是模型。换供应商只需改这里的一行配置。"
      actions={
        !isCreating && (
          <Button onClick={() => setCreating(true)}>
            <Plus aria-hidden />
            新建角色
          </Button>
        )
      }
    >
      <div className="space-y-8">
        {isCreating && (
          <CreateRoleWizard
            modes={modes}
            onCancel={() => setCreating(false)}
            onCreated={(profileId) => {
              // The wizard is closed first, so that it is not open again when the editor is left.
              // A reply without an id just leads back to the list.
              setCreating(false);
              // The list has it in any case.
              if (profileId) setEditedId(profileId);
            }}
          />
        )}
        <FailedLoads queries={[modesQuery, profilesQuery]}>加载失败</FailedLoads>
        {modesQuery.isPending || profilesQuery.isPending ? (
          <PageSpinner className="min-h-60" />
        ) : (
          modes.map((mode) => (
            <ModeSection
              key={mode.id}
              mode={mode}
              profiles={profiles?.filter(({ mode_key }) => mode_key === mode.mode_key)}
              onOpen={setEditedId}
            />
          ))
        )}
      </div>
    </Page>
  );
}
