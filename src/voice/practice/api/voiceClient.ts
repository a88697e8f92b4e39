import { createRequest } from "@/api/request";
import { getCurrentLocale } from "@/i18n/locale";
import { resolvePlayableAudioUrl } from "@/platform/resolvePlayableAudioUrl";

const service = {
  base: "/api/local/voice",
  failure: (status: number) => `Voice API ${status}`,
  code: { field: "code", fallback: "VOICE_REQUEST_FAILED" },
};

/**
 * The one way to the voice service. Failures are `RequestError`s: screens go by their `code`, and
 * `data` is the reply's body, which may hold the balance.
 */
export const voiceApiFetch = createRequest({
  ...service,
  headers: () => ({ "X-QuillMere-Locale": getCurrentLocale() }),
});

/** Without the language, which the wallet does not know. */
export const voiceApiFetchPlain = createRequest(service);

/** A reply whose sound this page can play; the address is empty where the backend gave none. */
export const withPlayableAudio = <Reply extends { audio_url?: string | null }>(
  reply: Reply | null | undefined,
) =>
  ({ ...reply, audio_url: resolvePlayableAudioUrl(reply?.audio_url) }) as Reply & {
    audio_url: string;
  };
