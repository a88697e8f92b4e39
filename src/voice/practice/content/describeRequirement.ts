/*
 * Formats a requirement as chat text: a heading, then one labelled line for each field that has a
 * value.
 */
import type { Translate } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import type { ContentRequirement } from "../api/customContent";

const CONTENT_MODE_LABEL_KEYS: Record<string, MessageKey> = {
  dialogue: "chat.custom.mode.dialogue",
  passage: "chat.custom.mode.passage",
};

/** What the backend has understood, a line for each thing that it knows. */
export function describeRequirement(
  { requirement_json }: ContentRequirement,
  t: Translate,
): string {
  const { topic, content_mode, situation, conversation_roles } = requirement_json ?? {};
  const mode = content_mode ?? "";
  // Object.hasOwn keeps a mode such as "toString" from matching an inherited member. For an
  // unknown mode modeKey is false and the raw mode is shown; an empty mode loses its line below.
  const modeKey = Object.hasOwn(CONTENT_MODE_LABEL_KEYS, mode) && CONTENT_MODE_LABEL_KEYS[mode];
  const lines: [MessageKey, string | null | undefined][] = [
    ["chat.custom.field.topic", topic],
    ["chat.custom.field.mode", modeKey ? t(modeKey) : mode],
    ["chat.custom.field.situation", situation],
    ["chat.custom.field.roles", conversation_roles?.filter(Boolean).join("、")],
  ];
  const known = lines.flatMap(([label, value]) => (value ? [`${t(label)}：${value}`] : []));
  return [t("chat.custom.understood"), ...known].join("\n");
}
