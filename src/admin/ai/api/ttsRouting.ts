/*
 * Loads the routing of speech synthesis together with its voice profiles, and saves one route or
 * one profile at a time through the same service. Both writes name the routing query as stale, so
 * that the whole state is read again after either.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const routeSetting = {
  scope: "",
  ...maybe({
    provider_chain: [""],
    voice_profile: "",
    voice_profile_alt: "",
    openai_model: "",
  }),
};
/** Further fields that the backend sends are kept, and go back with a save. */
export type TtsRouteSetting = typeof routeSetting;

const voiceProfile = {
  profile_key: "",
  ...maybe({ speed: 1, generation_version: "", pinned_provider: "" }),
};
export type VoiceProfile = typeof voiceProfile & {
  /** Voice names by voice provider. */
  voices?: Record<string, string | null> | null;
};

const routing = {
  settings: [routeSetting],
  voice_profiles: [voiceProfile],
  voice_providers: [{ id: "", label: "" }],
  model_fallback: "",
  recent: maybe({ actual_provider: "", fallback_from: "", fallback_reason: "" }),
};
/**
 * The three lists are certain, because the query fills them in. The remaining fields can be
 * missing or null.
 */
export type TtsRoutingData = Omit<
  typeof routing,
  "voice_profiles" | "model_fallback" | "recent"
> & {
  voice_profiles: VoiceProfile[];
  model_fallback?: string | null;
  recent?: typeof routing.recent | null;
  providers?: Record<string, unknown> | null;
  circuits?: Record<string, { state?: string | null } | null> | null;
};

const callTtsRouting = <T extends object>(action: string, fields: object = {}, example?: T) =>
  callService("manageTtsRouting", { ...fields, action }, example);

export const ttsRoutingQuery = () =>
  queryOptions({
    queryKey: ["tts-routing"],
    queryFn: async (): Promise<TtsRoutingData> => {
      const sent = await callTtsRouting("list", {}, routing);
      // The spread comes first, so that the defaults after it replace a missing or null list.
      // Other fields pass through unchanged.
      return {
        ...sent,
        settings: sent.settings ?? [],
        voice_profiles: sent.voice_profiles ?? [],
        voice_providers: sent.voice_providers ?? [],
      };
    },
  });

const stale = () => [["tts-routing"]];

export const ttsRouteWrite = write(
  (route: TtsRouteSetting) => callTtsRouting("save", route),
  stale,
);

/** Profiles whose speed was typed go out with the typed text. */
export type VoiceProfileFields = Omit<VoiceProfile, "speed"> & {
  speed?: number | string | null | undefined;
};
export const voiceProfileWrite = write(
  async (profile: VoiceProfileFields): Promise<{ version: string; isRaised: boolean }> => {
    // No example goes with this call, so the type of the reply rests on this annotation alone.
    const saved = await callTtsRouting<{ profile: VoiceProfile | null; auto_bumped: boolean }>(
      "save_voice_profile",
      profile,
    );
    // A version that comes as the number 7 becomes "7". Without a profile or a version the text is
    // empty, and a missing `auto_bumped` counts as not raised.
    return {
      version: String(saved.profile?.generation_version ?? ""),
      isRaised: saved.auto_bumped === true,
    };
  },
  stale,
);
