import type { MessageKey } from "@/i18n/translate";

/** A cheer on its way across the screen. */
export interface FlyingText {
  key: MessageKey;
  /** In percent of the screen's height. */
  top: number;
  delayMs: number;
  travelMs: number;
}

const DANMAKU_KEYS = Array.from(
  { length: 18 },
  (_, index) => `chat.celebration.danmaku.${index + 1}` as MessageKey,
);
const DANMAKU_MIN_COUNT = 4;
const DANMAKU_SPACING_MS = 1500;

const clamp = (value: number, least: number, most: number) =>
  Math.min(most, Math.max(least, value));

function shuffled<T>(items: readonly T[], random: () => number): T[] {
  const cards = [...items];
  for (let last = cards.length - 1; last > 0; last -= 1) {
    const other = Math.floor(random() * (last + 1));
    [cards[last], cards[other]] = [cards[other]!, cards[last]!];
  }
  return cards;
}

/** As many different cheers as fit into the sound, the last one arriving as it ends. */
export function planFlyingTexts(soundMs: number, random = Math.random): FlyingText[] {
  const travelMs = clamp(soundMs * 0.35, 3500, 7000);
  const spanMs = Math.max(0, soundMs - travelMs);
  const fitting = Math.round(spanMs / DANMAKU_SPACING_MS) + 1;
  const count = clamp(fitting, DANMAKU_MIN_COUNT, DANMAKU_KEYS.length);
  return shuffled(DANMAKU_KEYS, random)
    .slice(0, count)
    .map((key, index) => ({
      key,
      top: 12 + (index % 5) * 13.6 + random() * 5,
      delayMs: (index * spanMs) / (count - 1),
      travelMs,
    }));
}
