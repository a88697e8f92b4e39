/*
 * Keeps a world's text-to-speech routing: settings by scope and voice profiles by profile_key,
 * both written through put. list returns that state together with which providers have a key.
 * Saving a profile compares it with the record it replaces and gives it a new generation version
 * when the sound changed under the old one.
 */
import { type Fields, text } from "../../readers";
import { worldState } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { hasKey } from "./aiProviders";
import { forAdministrators } from "./pointsAdmin";

const routing = worldState(() => ({
  settings: [] as Fields[],
  voice_profiles: [
    {
      profile_key: "warm_female",
      speed: 1,
      generation_version: "v1",
      voices: { direct_openai: "coral", azure_tts: "en-US-AvaNeural" },
    },
    {
      profile_key: "calm_male",
      speed: 0.95,
      generation_version: "v1",
      voices: { direct_openai: "ash", azure_tts: "en-US-AndrewNeural" },
    },
  ] as Fields[],
  voice_providers: [
    { id: "direct_openai", label: "OpenAI" },
    { id: "azure_tts", label: "Azure" },
  ],
  model_fallback: "gpt-4o-mini-tts",
}));

/** Replaces the record with the same key, or adds it. */
function put(list: Fields[], key: string, record: Fields): Fields | undefined {
  // Without a match the index is -1 and list[-1] is undefined, so the splice works at the end of
  // the list, removes nothing and appends. With a match it replaces that one entry in place.
  const index = list.findIndex((entry) => entry[key] === record[key]);
  const old = list[index];
  list.splice(old ? index : list.length, 1, record);
  return old;
}

export const ttsRoutingFunctions: FunctionTable = {
  manageTtsRouting: forAdministrators(
    byAction({
      list: (_payload, { world }) => ({
        ...routing(world),
        providers: {
          azure_tts_configured: hasKey(world, "azure_speech"),
          google_tts_configured: hasKey(world, "google_tts"),
        },
      }),
      save: ({ action: _action, ...setting }, { world }) => {
        put(routing(world).settings, "scope", setting);
        return { setting };
      },
      save_voice_profile: ({ action: _action, ...profile }, { world }) => {
        // put stores the profile object itself and hands back the replaced record, so the version
        // set further down also reaches the stored profile.
        const old = put(routing(world).voice_profiles, "profile_key", profile);
        // Covers what counts as a change of sound. Speed is compared as a number, so "1" equals 1,
        // and a missing pinned_provider equals null.
        const sound = ({ speed, voices, pinned_provider }: Fields) =>
          JSON.stringify([Number(speed), voices, pinned_provider || null]);
        // A new profile is not bumped, nor is one that already arrives with another version.
        // Changing the speed from 1 to 1.1 under "v1" stores "v1+1".
        const auto_bumped =
          old !== undefined &&
          sound(old) !== sound(profile) &&
          old.generation_version === profile.generation_version;
        if (auto_bumped) profile.generation_version = `${text(profile.generation_version)}+1`;
        return { profile, auto_bumped };
      },
    }),
  ),
};
