/*
 * Shows and edits how speech audio is routed: a row for each use of audio, then a row for each
 * voice profile and a form for new ones. The tab loads the routing data and hands it to Routing,
 * which holds the two drafts; the row components keep no state. A row reports just the fields that
 * changed. They are merged into the draft, laid over the stored record and passed back down, and a
 * save sends that merged record. A draft is dropped on the reread after its save, if nothing in it
 * has changed since the press.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import {
  ttsRouteWrite,
  ttsRoutingQuery,
  voiceProfileWrite,
  type TtsRouteSetting,
  type TtsRoutingData,
  type VoiceProfileFields,
} from "../api/ttsRouting";
import { NewVoiceProfileForm } from "./NewVoiceProfileForm";
import { DEFAULT_TTS_PROVIDER_CHAIN, TTS_PROVIDERS } from "./routes";
import { TtsScopeRow } from "./TtsScopeRow";
import { VoiceProfileRow } from "./VoiceProfileRow";

/**
 * The rows come from this list and not from the stored settings, so a use without a setting still
 * gets a row, and a stored scope that is missing here is not shown.
 */
const TTS_ROUTE_SCOPES = [
  { scope: "default", label: "全局默认" },
  { scope: "word", label: "单词发音" },
  { scope: "sentence", label: "例句朗读" },
  { scope: "script", label: "讲解稿" },
];

/**
 * Serves both places where a failure may show: Loaded, which wraps the content, and the
 * LoadFailure inside it.
 */
const loadFailed = (error: Error) =>
  `TTS 路由加载失败：${errorFirst("")(error)}。若提示表不存在，请先应用 20260811 TTS 迁移。`;

/** Whether a save has sent all of a draft; what was changed after the press stays one. */
const isSent = (draft: object, sent: object) =>
  Object.entries(draft).every(([field, value]) => sent[field as keyof typeof sent] === value);

export function TtsRoutingTab() {
  // SAVED_WHOLE is spread last, so its options win over those of the same name in
  // ttsRoutingQuery().
  const query = useQuery({ ...ttsRoutingQuery(), ...SAVED_WHOLE });
  return (
    <Loaded query={query} failed={loadFailed}>
      {(routing) => (
        <div className="space-y-5">
          <LoadFailure query={query} failed={loadFailed} />
          <Routing routing={routing} />
        </div>
      )}
    </Loaded>
  );
}

function Routing({ routing }: { routing: TtsRoutingData }) {
  const { settings, voice_profiles: profiles, providers, circuits, recent } = routing;
  // At most one route and one profile are being edited; another edit drops the earlier one. Only the
  // changes are held: the version of a profile, sent back as it was, would bring back its old audio.
  const [route, setRoute] = useState<Partial<TtsRouteSetting> | null>(null);
  // Carries its profile_key with the changes, by which the rows tell whose draft it is.
  const [profile, setProfile] = useState<Partial<VoiceProfileFields> | null>(null);
  const routeSaving = useAction(ttsRouteWrite, {
    done: "TTS 路由已保存",
    failed: errorFirst("无法保存 TTS 路由设置"),
    // Values are compared with ===. A provider_chain edited after the press is a new array, so the
    // draft stays; one begun meanwhile on another row differs in scope and stays too.
    onReread: (_saved, sent) => setRoute((now) => (now && isSent(now, sent) ? null : now)),
  });
  const profileSaving = useAction(voiceProfileWrite, {
    done: ({ version, isRaised }) =>
      isRaised
        ? `声音配置已保存，版本已自动升至 ${version}（该档案的存量音频将在下次请求时重新生成）`
        : "声音配置已保存",
    failed: errorFirst("无法保存声音配置"),
    // The fields of the profile being saved are locked, but another row can be edited meanwhile.
    // That draft has a different profile_key, so it is kept.
    onReread: (_saved, sent) => setProfile((now) => (now && isSent(now, sent) ? null : now)),
  });
  // The flags are named after the provider, such as azure_tts_configured; a missing one counts as
  // not configured.
  const isConfigured = (provider: string) => providers?.[`${provider}_configured`] === true;
  // A provider for which no circuit state is reported reads as CLOSED.
  const circuitTexts = TTS_PROVIDERS.map(
    ({ value, label }) => `${label} ${circuits?.[value]?.state ?? "CLOSED"}`,
  );
  const fallback = recent?.fallback_from
    ? `（从 ${recent.fallback_from} 切换：${recent.fallback_reason || "未知原因"}）`
    : "";

  return (
    <div className="space-y-8">
      <section className="space-y-4">
        <SectionHead
          title="路由与声音"
          description="每个用途独立配置一条按顺序尝试的供应商链——第一个失败（额度耗尽/限流/不可用）就自动试下一个；公共音频保存到内容寻址资产库，永不公开 Provider 临时 URL 或密钥。"
        />
        <div className="flex flex-wrap gap-2">
          {TTS_PROVIDERS.map(({ value, label }) => (
            <Badge key={value} variant={isConfigured(value) ? "success" : "warning"}>
              {`${label}：${isConfigured(value) ? "已配置" : "未配置"}`}
            </Badge>
          ))}
          <Badge variant="muted" className="shrink whitespace-normal">
            {`熔断：${circuitTexts.join(" / ")}`}
          </Badge>
        </div>
        <p className="text-sm text-muted-foreground">
          {`最近成功：${recent?.actual_provider || "暂无"}${fallback}`}
        </p>
        {TTS_ROUTE_SCOPES.map(({ scope, label }) => {
          // After an edit of "word", one of "script" starts afresh: isEdited is false there,
          // spreading false adds nothing, and the changes to "word" are gone. In onChange the
          // scope comes last, so that the draft stays with this row.
          const isEdited = route?.scope === scope;
          // Without a stored setting the row starts from the default chain and the first profile,
          // or from "" when there are no profiles.
          const stored = settings.find((setting) => setting.scope === scope) ?? {
            scope,
            provider_chain: DEFAULT_TTS_PROVIDER_CHAIN,
            voice_profile: profiles[0]?.profile_key ?? "",
          };
          // Fields that were not edited follow each reread. The save sends this merged setting,
          // not the changes alone.
          const shown = isEdited ? { ...stored, ...route } : stored;
          return (
            <TtsScopeRow
              key={scope}
              label={label}
              route={shown}
              routing={routing}
              isConfigured={isConfigured}
              isEdited={isEdited}
              isSaving={routeSaving.busy}
              onChange={(changes) => setRoute({ ...(isEdited && route), ...changes, scope })}
              onSave={() => routeSaving.run(shown)}
            />
          );
        })}
      </section>
      <section className="space-y-4">
        <SectionHead
          title="声音配置"
          description="语速和各供应商的音色都设在声音档案上，上面每个用途选用其中一个档案。改动音色、语速或钉住的供应商后，保存会自动升高 generation_version，该档案的存量音频将在下次请求时重新生成；需要一次性批量替换时，请用维护脚本 scripts/retire-non-openai-headword-audio。"
        />
        {profiles.map((stored) => {
          const { profile_key } = stored;
          const isEdited = profile?.profile_key === profile_key;
          // As long as nobody types a generation_version, the one shown and sent is that of the
          // latest stored profile.
          const shown = isEdited ? { ...stored, ...profile } : stored;
          return (
            <VoiceProfileRow
              key={profile_key}
              profile={shown}
              voiceProviders={routing.voice_providers}
              isEdited={isEdited}
              isSaving={profileSaving.busy}
              onChange={(changes) =>
                setProfile({ ...(isEdited && profile), ...changes, profile_key })
              }
              onSave={() => profileSaving.run(shown)}
            />
          );
        })}
        <NewVoiceProfileForm
          taken={profiles.map(({ profile_key }) => profile_key)}
          voiceProviders={routing.voice_providers}
        />
      </section>
    </div>
  );
}
