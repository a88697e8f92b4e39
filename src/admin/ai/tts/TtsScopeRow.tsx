/*
 * Draws one use of audio as a row of selects: the provider chain place by place, then the voice
 * profile, the profile to alternate with and the model. The row keeps no state. What it shows
 * comes from route, each choice goes up through onChange as the one field that changed, and the
 * parent returns the merged setting. Chain edits pass through setChainSlot, which keeps a provider
 * from standing in two places.
 */
import { Button } from "@/ui/Button";
import { Select } from "@/ui/Select";
import type { TtsRouteSetting, TtsRoutingData } from "../api/ttsRouting";
import {
  DEFAULT_TTS_PROVIDER_CHAIN,
  MAX_TTS_PROVIDER_CHAIN,
  providerLabel,
  setChainSlot,
  TTS_PROVIDERS,
} from "./routes";

/**
 * The select puts an option with the value "" before these, which stands for following the default
 * model.
 */
const OPENAI_TTS_MODELS = [
  { value: "gpt-4o-mini-tts", label: "gpt-4o-mini-tts（当前默认，性价比高）" },
  { value: "tts-1", label: "tts-1（延迟低）" },
  { value: "tts-1-hd", label: "tts-1-hd（音质优先，单价更高）" },
];

interface TtsScopeRowProps {
  label: string;
  /**
   * The stored setting with the unsaved changes already laid over it.
   */
  route: TtsRouteSetting;
  routing: TtsRoutingData;
  isConfigured: (provider: string) => boolean;
  isEdited: boolean;
  /**
   * True in all rows while any route is being saved; together with isEdited it picks the row that
   * shows itself busy.
   */
  isSaving: boolean;
  /**
   * Takes just the changed fields. The parent adds the scope and merges them into the draft.
   */
  onChange: (changes: Partial<TtsRouteSetting>) => void;
  onSave: () => void;
}

/** Which providers speak for one use of audio, in which order and with which voice. */
export function TtsScopeRow(props: TtsScopeRowProps) {
  const {
    label,
    route,
    routing,
    isConfigured,
    isEdited,
    isSaving,
    onChange: change,
    onSave,
  } = props;
  const { voice_profiles: profiles, voice_providers } = routing;
  // An empty chain is treated like a missing one. The default is for display and as the start of
  // an edit: route itself keeps its empty chain until a provider is chosen.
  const chain = route.provider_chain?.length ? route.provider_chain : DEFAULT_TTS_PROVIDER_CHAIN;
  // The model matters to direct_api alone, so its select is disabled while the chain lacks that
  // provider; the chosen value is kept.
  const hasModel = chain.includes("direct_api");

  // A provider used elsewhere in the chain stays selectable, as choosing it moves it here. In the
  // chain azure_tts, google_tts, direct_api the first select marks direct_api as now in place 3;
  // choosing it gives direct_api, azure_tts, google_tts.
  const providerOption = (provider: (typeof TTS_PROVIDERS)[number], slot: number) => {
    // Counts from 0, and is -1 for a provider outside the chain, which then gets no place mark.
    const place = chain.indexOf(provider.value);
    const marks = [
      !isConfigured(provider.value) && "（未配置）",
      place >= 0 && place !== slot && `（现在第 ${place + 1} 位）`,
    ];
    return {
      value: provider.value,
      label: [provider.label, ...marks].filter(Boolean).join(""),
    };
  };
  // The label lists the voice for each provider, so that a gap shows before the profile is chosen.
  // An empty voice reads as not configured, like a missing one.
  const profileOptions = profiles.map(({ profile_key, voices }) => {
    const names = voice_providers.map(
      (provider) => `${provider.label}: ${voices?.[provider.id] || "未配置"}`,
    );
    return { value: profile_key, label: `${profile_key}（${names.join("、")}）` };
  });
  // The next place opens when the one before it is taken.
  const slots = Math.min(chain.length + 1, MAX_TTS_PROVIDER_CHAIN);

  return (
    <div className="space-y-3 rounded-xl border border-border bg-card p-4">
      <p className="font-semibold">
        {label}{" "}
        <span className="font-mono text-xs font-normal text-muted-foreground">{route.scope}</span>
      </p>
      <div className="grid gap-3 md:grid-cols-2 xl:grid-cols-4">
        {Array.from({ length: slots }, (_, slot) => {
          // Place 0 offers no empty choice: clearing it would leave an empty chain, which is shown
          // as the default one. Clearing a later place also drops those behind it, so the chain
          // has no gaps.
          const title = slot === 0 ? "首选供应商" : `第 ${slot + 1} 备选（前面全部失败才会用到）`;
          return (
            <Select
              key={slot}
              size="sm"
              title={title}
              aria-label={`${label}：${title}`}
              options={[
                ...(slot > 0 ? [{ value: "", label: "不使用" }] : []),
                ...TTS_PROVIDERS.map((provider) => providerOption(provider, slot)),
              ]}
              value={chain[slot] ?? ""}
              onValueChange={(provider) =>
                change({ provider_chain: [...setChainSlot(chain, slot, provider)] })
              }
            />
          );
        })}
      </div>
      <div className="grid gap-3 md:grid-cols-[1fr_1fr_1fr_auto]">
        <Select
          size="sm"
          aria-label={`${label}：声音档案`}
          placeholder="未设置"
          options={profileOptions}
          value={route.voice_profile ?? ""}
          onValueChange={(voice_profile) => change({ voice_profile })}
        />
        <Select
          size="sm"
          aria-label={`${label}：轮换`}
          title="设置后，本用途在两个档案之间按文本哈希轮换：整体语料两种声音各半，但同一句话永远是同一个声音（缓存与幂等不受影响）。"
          options={[
            { value: "", label: "不轮换" },
            ...profileOptions
              .filter(({ value }) => value !== route.voice_profile)
              .map((option) => ({ ...option, label: `轮换：${option.label}` })),
          ]}
          value={route.voice_profile_alt ?? ""}
          onValueChange={(voice_profile_alt) => change({ voice_profile_alt })}
        />
        <Select
          size="sm"
          aria-label={`${label}：模型`}
          title={hasModel ? "自有 API 合成使用的模型" : "该链路未包含自有 API，模型设置不生效"}
          disabled={!hasModel}
          options={[
            { value: "", label: `跟随默认（${routing.model_fallback || "gpt-4o-mini-tts"}）` },
            ...OPENAI_TTS_MODELS,
          ]}
          value={route.openai_model ?? ""}
          onValueChange={(openai_model) => change({ openai_model })}
        />
        <Button
          size="sm"
          variant={isEdited ? "default" : "outline"}
          busy={isEdited && isSaving}
          disabled={!isEdited || isSaving}
          onClick={onSave}
        >
          保存
        </Button>
      </div>
      {isEdited && (
        <p className="text-sm text-muted-foreground">
          {`链路：${chain.map(providerLabel).join(" → ")}`}
        </p>
      )}
    </div>
  );
}
