import { maybe, readLike } from "@/api/readLike";
import type { Direction } from "../api/realtime";
import { normalizeLanguageCode } from "./translationLanguages";

/** What the relay says between the frames of sound. */
export type RelayMessage =
  | { type: "session.config"; inputRate: number | null; isEcho: boolean; supportsVideo: boolean }
  | { type: "speech.started" }
  | { type: "transcript.delta"; delta: string }
  /** Null when it does not name both languages. */
  | { type: "translation.direction.updated"; direction: Direction | null }
  | { type: "translation.direction.error" };

const relayFields = {
  type: "",
  ...maybe({
    audio_input_rate: 0,
    /** "echo" gives back what it gets; anything else is a partner who talks. */
    transport: "",
    source_language: "",
    target_language: "",
  }),
};

function parse(frame: string): unknown {
  try {
    return JSON.parse(frame);
  } catch {
    return null;
  }
}

/** Null for what means nothing to this application. */
export function readRelayMessage(frame: string): RelayMessage | null {
  const sent = parse(frame) as { delta?: unknown; supports_video?: unknown } | null;
  const fields = (readLike(sent, relayFields) ?? {}) as typeof relayFields;
  switch (fields.type) {
    case "session.config":
      return {
        type: fields.type,
        inputRate: fields.audio_input_rate ?? null,
        isEcho: fields.transport === "echo",
        supportsVideo: sent?.supports_video === true,
      };
    case "speech.started":
    case "translation.direction.error":
      return { type: fields.type };
    case "transcript.delta":
      return typeof sent?.delta === "string" ? { type: fields.type, delta: sent.delta } : null;
    case "translation.direction.updated": {
      const source = normalizeLanguageCode(fields.source_language);
      const target = normalizeLanguageCode(fields.target_language);
      return { type: fields.type, direction: source && target ? { source, target } : null };
    }
    default:
      return null;
  }
}
